using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A figure that can sit.
public interface ISitChair
{
    /// Added to the height of the seat.
    float sitOffsetY { get; }
    void SitDown();
    void StandUp();
}

/// A seat for one. Whoever is put on it sits down, and stands up when it leaves.
public class Chair : Vessel
{
    public Chair() => (Mytitle, pointCount, onlyInclude, maxCount) = (_MyTitleEnum.chair, 1, true, 1);

    public override void InitAll()
    {
        base.InitAll();
        onChildAdded += goods => CharacterSitDown(goods, true);
        onChildRemoved_B += goods => CharacterSitDown(goods, false);
    }

    /// No thing takes the seat of somebody, be it that it slips out of the sitter's hand.
    public override bool CanInVessel(Goods goods) => base.CanInVessel(goods) && IsFreeFor(goods);

    bool IsFreeFor(Goods goods) => IsSomebody(goods) || !childGoodss.Exists(sitter => IsSomebody(sitter) || sitter.HasFace && !goods.HasFace);

    static bool IsSomebody(Goods goods) => goods is ISitChair or FacedFigure or ML_ShapeAvatar;

    /// Where it is taken already, a free seat beside it is meant, or one where only a thing lies. No thing vanishes behind the table before it.
    public override void InVessel(Goods goods, Vector3 dropPos)
    {
        if (!IsSomebody(goods) && IsHiddenHere(goods))
        {
            goods.wasInVessels.Add(this);
            goods.HitVessel(dropPos.Flat());
            return;
        }
        var best = !IsFull() || Node.Parent is not { } bench ? this : bench.GetOfChildren<Chair>()
            .Where(seat => seat == this || seat.IsActive && seat.CanInVessel(goods) && !goods.wasInVessels.Contains(seat))
            .MinBy(seat => (seat.Sitters, Vector3.Distance(seat.pos, pos)))!;
        if (best == this) base.InVessel(goods, dropPos);
        else best.InVessel(goods, dropPos);
    }

    bool IsHiddenHere(Goods goods) => Sight.CoverOf(goods, Node.ToWorld(GetEndPosInVessel(goods, pos)).Flat(), pos.Z) is { } cover && !Node.IsInside(cover);

    /// Nobody, a thing, somebody.
    int Sitters => !IsFull() ? 0 : childGoodss.Exists(IsSomebody) ? 2 : 1;

    public virtual void CharacterSitDown(Goods item, bool isSitDown)
    {
        if (item is not ISitChair figure) return;
        if (isSitDown) figure.SitDown();
        else figure.StandUp();
    }

    /// With everything that coming in brings, so that the figure sits again. A thing that comes back falls beside whoever sits there now.
    public override bool InitInVessel(Goods goods)
    {
        if (IsFull() && !IsFreeFor(goods)) return false;
        InVessel_Rebuild(goods);
        return true;
    }
}
