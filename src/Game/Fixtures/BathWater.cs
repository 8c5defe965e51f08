using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Toys float in it, before the foam; whoever has a face has a seat. As long as somebody bathes they lie so low that they hide no face.
public sealed class BathWater : Vessel
{
    /// How far up a toy reaches before a bather. What is deeper than the tub is not seen.
    public float chest, bottom;

    List<BathSeat> _seats = [];

    public override void InitAll()
    {
        base.InitAll();
        _seats = [.. Node.Parent!.GetOfChildren<BathSeat>()];
        foreach (var seat in _seats)
        {
            seat.onChildAdded += _ => Settle();
            seat.onChildRemoved += _ => Settle();
        }
        onChildRemoved_B += WaterVessel.SetDefMat;
        EventManager.Instance.Register(EventID.Init_Done, Settle);
    }

    public override bool CanInVessel(Goods goods) => !goods.HasFace && base.CanInVessel(goods);

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        var end = HitSth.SortingGoods(this, GetEndPosInVessel(goods, dropPos), goods);
        NarrowInFront(goods);
        HitSth.Instance.DropAnim_Nomal(goods, end with { Y = HeightOf(goods) }, this);
    }

    void Settle()
    {
        foreach (var goods in childGoodss)
        {
            NarrowInFront(goods);
            goods.moveY_Tween = goods.Node.LocalMoveYTo(HeightOf(goods), 0.3f);
        }
    }

    /// Before a bather all look out as far.
    static void NarrowInFront(Goods goods) => goods.SetLocalPosZ(-0.01f / goods.size.X);

    float HeightOf(Goods goods)
    {
        if (!_seats.Exists(seat => seat.childGoodss.Count > 0)) return 0;
        WaterVessel.HideBelow(goods, pos.Y + bottom);
        return MathF.Min(0, chest - (goods.SeenBox.Max.Y - goods.pos.Y));
    }
}
