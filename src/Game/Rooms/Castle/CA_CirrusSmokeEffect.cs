using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Smoke and leaves of a vine that falls. They start all over the vine.
public sealed class CA_CirrusSmokeEffect : Effect
{
    /// The vine is gone.
    public static void Instead(Node vine)
    {
        if (SpawnManager.Instance.CreateObject_Temp(MyConst.CA_cirrusSmoke, MyGlobal.Instance.activeRoom_Tf, vine.Position - new Vector3(0, 0, 0.1f))?.entityBase is CA_CirrusSmokeEffect smoke)
            smoke.SetShapeSR(vine.GetBelow<Sprite>()!);
        vine.IsOn = false;
    }

    public void SetShapeSR(Sprite sprite) => Particles.StartAllFrom(sprite, Node);

    public override void OnCollect()
    {
        base.OnCollect();
        Particles.StartAllFrom(null, Node);
    }
}
