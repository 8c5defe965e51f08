using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The deep sea. Things float, or hang in the water as deep as they are heavy; people and big fairies swim.
public sealed class MB_DeepSea : WaterVessel
{
    /// Whoever of the first few is let go here goes down at once, so that the mermaids are met soon.
    const int SureToSink = 5;

    readonly Dictionary<Goods, MB_Swimmer> swimmers = [];

    /// Only here a thing may hang below the surface: one can look into it from the side.
    public override float DipInWaterDeep(Goods inGoods) => inGoods is IHumanSize ? waterDeep : Mark(inGoods) ?? Deepest(inGoods);

    public override void InWaterGoodsMove(Goods inGoods, Vector3 endLocalPos, bool isInit)
    {
        base.InWaterGoodsMove(inGoods, endLocalPos, isInit);
        if (inGoods is LimbFigure figure) figure.moveY_Tween!.OnComplete(() => swimmers[figure] = new(this, figure, isTired: !isInit && IsSureToSink()));
        if (!isInit) ClearFaces();
    }

    /// The waves carry a toy aside that floats before somebody's face: to the nearest place where no face is, rather not onto another toy.
    void ClearFaces()
    {
        var (left, right) = Shores;
        var (bathers, toys) = (childGoodss.FindAll(goods => goods.HasFace), childGoodss.FindAll(goods => !goods.HasFace && DipInWaterDeep(goods) < goods.size.Y));
        foreach (var toy in toys)
        {
            bool IsFree(float x, Goods other) => other == toy || MathF.Abs(other.endlocalPos.X - x) > Room(toy, other) - 0.01f;
            var here = toy.endlocalPos.X;
            if (bathers.TrueForAll(bather => IsFree(here, bather))) continue;
            var places = from bather in bathers
                         from side in new[] { -1, 1 }
                         let x = bather.endlocalPos.X + side * Room(toy, bather)
                         where x >= left && x <= right && bathers.TrueForAll(other => IsFree(x, other))
                         orderby toys.Count(other => !IsFree(x, other)), MathF.Abs(x - here)
                         select x;
            toy.moveX_Tween = toy.Node.LocalMoveXTo(places.FirstOrDefault(here), 1.5f);
        }
    }

    static float Room(Goods one, Goods other) => (one.size.X + other.size.X) / 2;

    (float Left, float Right) Shores => (Node.Child("l")!.LocalPosition.X, Node.Child("r")!.LocalPosition.X);

    static bool IsSureToSink() => RoomBase.Instance is MermaidBeachCtrl beach && ++beach.putInDeepSeaTimes <= SureToSink;

    /// The height of a swimmer, in the sea's own units.
    public float HeightOf(Goods swimmer) => waterSurfaceYDic[swimmer] - waterDeep;

    /// Somebody who comes up again swims beside the others, not behind them.
    public void MakeRoom(Goods swimmer)
    {
        var (left, right) = Shores;
        var x = HitSth.BesideFaces(swimmer, new(swimmer.localPos.X, HeightOf(swimmer)), left, right, there => there, isLine: true).Place.X;
        HitSth.LayInFront(swimmer, x);
        swimmer.moveX_Tween = swimmer.Node.LocalMoveXTo(x, 0.5f);
        ClearFaces();
    }

    public override void ChildRemove(Goods outGoods)
    {
        if (swimmers.Remove(outGoods, out var swimmer)) swimmer.GetOut();
        base.ChildRemove(outGoods);
    }
}
