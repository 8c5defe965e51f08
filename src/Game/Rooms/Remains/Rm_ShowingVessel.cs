/*
 * Plays particles while goods are on the stand, and places wings differently from other goods. For
 * a CharaWing with a "Point" child it works out the position and the move itself; the rest goes to
 * Vessel.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A stand that glitters while it shows something. Wings hang on it by their "Point".
[NeedsChild("ps")]
public sealed class Rm_ShowingVessel : Vessel
{
    Particles ps = null!;

    public Rm_ShowingVessel() => (Mytitle, maxCount, pointCount, putInEase) = (_MyTitleEnum.shelf, 1, 1, Ease.OutSine);

    public override void InitAll()
    {
        base.InitAll();
        ps = Node.Part<Particles>("ps");
        onChildAdded += _ => ps.Play();
        onChildRemoved += _ => ps.StopEmitting();
        EventManager.Instance.Register(EventID.Init_Done, Init_Done);
    }

    /// <summary>
    /// Covers goods that are already on the stand when the room is ready.
    /// </summary>
    void Init_Done()
    {
        if (childGoodss.Count > 0) ps.Play();
    }

    /// <summary>
    /// Shifts the wing so that its Point meets the stand's first child: with that child at Y 2 and
    /// Point at Y 0.3, the wing goes to Y 1.7.
    /// </summary>
    public override Vector3 GetEndPosInVessel(Goods goods, Vector3 dropPos) =>
        PointOf(goods) is { } point ? Node.Children[0].LocalPosition - point.LocalPosition : base.GetEndPosInVessel(goods, dropPos);

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        if (PointOf(goods) is null)
        {
            base.HowDoInVessel(goods, dropPos);
            return;
        }
        var end = HitSth.SortingGoods(this, GetEndPosInVessel(goods, dropPos), goods);
        // This branch skips the base method, so it must raise onChildAddedFin itself.
        goods.move_Tween = goods.Node.LocalMoveTo(end, 0.3f).With(Ease.OutSine).OnComplete(() => onChildAddedFin.Raise(goods));
    }

    static Node? PointOf(Goods goods) => goods is CharaWing ? goods.Node.Child("Point") : null;
}
