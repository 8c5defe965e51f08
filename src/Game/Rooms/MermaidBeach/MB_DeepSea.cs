using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The deep sea. Things float, or hang in the water as deep as they are heavy; people and big fairies swim.
public sealed class MB_DeepSea : WaterVessel
{
    /// Whoever of the first few is let go here goes down at once, so that the mermaids are met soon.
    const int SureToSink = 5;

    readonly Dictionary<Goods, MB_Swimmer> swimmers = [];

    public override float DipInWaterDeep(Goods inGoods) =>
        inGoods is IHumanSize ? waterDeep
        : inGoods.Node.Child("waterPos") is null ? 0.6f * inGoods.size.Y
        : base.DipInWaterDeep(inGoods);

    public override void InWaterGoodsMove(Goods inGoods, Vector3 endLocalPos, bool isInit)
    {
        base.InWaterGoodsMove(inGoods, endLocalPos, isInit);
        if (inGoods is LimbFigure figure) figure.moveY_Tween!.OnComplete(() => swimmers[figure] = new(this, figure, isTired: !isInit && IsSureToSink()));
        if (!isInit) ClearFaces();
    }

    /// The waves carry a toy aside that floats before somebody's face.
    void ClearFaces()
    {
        foreach (var bather in childGoodss.Where(goods => goods is IBasicAnim))
            foreach (var toy in childGoodss.Where(goods => goods is not IBasicAnim && DipInWaterDeep(goods) < goods.size.Y))
            {
                var (way, room) = (toy.pos.X - bather.pos.X, (toy.size.X + bather.size.X) / 2);
                if (MathF.Abs(way) < room) toy.moveX_Tween = toy.Node.LocalMoveXTo(toy.localPos.X + (way < 0 ? -room : room) - way, 1.5f);
            }
    }

    static bool IsSureToSink() => RoomBase.Instance is MermaidBeachCtrl beach && ++beach.putInDeepSeaTimes <= SureToSink;

    /// The height of a swimmer, in the sea's own units.
    public float HeightOf(Goods swimmer) => waterSurfaceYDic[swimmer] - waterDeep;

    /// Somebody who comes up again swims beside the others, not behind them.
    public void MakeRoom(Goods swimmer)
    {
        var (place, left, right) = (new Vector2(swimmer.localPos.X, HeightOf(swimmer)), Node.Child("l")!.LocalPosition.X, Node.Child("r")!.LocalPosition.X);
        var x = HitSth.Beside(swimmer, place, childGoodss, left, right);
        HitSth.LayInFront(swimmer, x);
        swimmer.moveX_Tween = swimmer.Node.LocalMoveXTo(x, 0.5f);
    }

    public override void ChildRemove(Goods outGoods)
    {
        if (swimmers.Remove(outGoods, out var swimmer)) swimmer.GetOut();
        base.ChildRemove(outGoods);
    }
}
