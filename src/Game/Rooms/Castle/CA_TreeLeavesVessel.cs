using Mossmere.Stage;

namespace Mossmere.Game;

/// A leaf on the water to sit on. What hangs into the water cannot be seen.
[NeedsChild("waterSurface")]
public sealed class CA_TreeLeavesVessel : Chair, IVessel_LoadScene
{
    public override void InitAll()
    {
        base.InitAll();
        onChildAdded += BackScene;
        onChildRemoved += WaterVessel.SetDefMat;
    }

    public void BackBan(Goods goods) => WaterVessel.SetDefMat(goods);

    public void BackScene(Goods goods) =>
        WaterVessel.SetWaterMat(goods, Color.White, 0, Node.Child("waterSurface")!.Position.Y, isUnderCut: true, 0, 0, 0);
}
