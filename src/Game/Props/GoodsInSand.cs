using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Lies half buried until it is touched. Who was carried elsewhere is not buried again, and on a board there is no sand.
[NeedsComponent(typeof(Goods))]
public sealed class GoodsInSand : Component
{
    public Color maskColor = Color.From(0xE8D4A1);
    /// The height of the sand in the world; the thing's middle when not given.
    public float? maskY_W;
    public float distortionMagnitude = 0.09f, distortionInverseWaveLength = 3.53f;

    protected override void OnFirstFrame()
    {
        var goods = Node.Get<Goods>()!;
        goods.MyOnTouchDown += () => WaterVessel.SetDefMat(goods);
        EventManager.Instance.Register(EventID.Init_Done, Init_Done);
    }

    void Init_Done()
    {
        if (Node.Get<Goods>() is { parentVessel: null } goods && goods.LiesAsAtFirst(SaveManager.Instance.GetInitData(SaveManager.RoomKey(MyGlobal.Instance.activeRoomType)))) Bury(goods);
    }

    void Bury(Goods goods) =>
        WaterVessel.SetWaterMat(goods, maskColor, 1, maskY_W ?? goods.this_Coll2D!.Bounds.Centre.Y, false, distortionMagnitude, 0, distortionInverseWaveLength);
}
