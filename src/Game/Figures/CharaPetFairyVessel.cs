using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The place beside a person where one pet fairy floats along.
public sealed class CharaPetFairyVessel : CharaInsideVessel
{
    const string SeatName = "petFairyVessel";

    /// The target's own seat, made when it has none.
    public static CharaPetFairyVessel AddFairyVessel(Goods target)
    {
        if (target.Node.FindChild(SeatName)?.Get<CharaPetFairyVessel>() is { } known) return known;
        var seat = new Node(SeatName, target.Node) { Layer = target.Node.Layer };
        seat.Add(new BoxCollider { Offset = new(0, 1.34f), Size = new(2, 2.68f) });
        seat.Add<SortGroup>().Order = (int)Character.InsideOrder.petFairyVessel;
        return (CharaPetFairyVessel)seat.Add(new CharaPetFairyVessel { onlyInclude = true, Mytitle = _MyTitleEnum.petFairy, maxCount = 1, canOverride = false });
    }

    public override bool CanInVessel(Goods goods) => goods.hitTitles.Contains(Mytitle) && HasRoomFor(goods);

    /// At its own place, or a little beside, above or below that where it would hide a face among many.
    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        const float farthest = 2.6f, lowest = 0.2f, highest = 2.9f;
        var place = (goods as PetFairy)?.followCharaLPos ?? default;
        place = HitSth.BesideFaces(goods, place, -farthest, farthest, there => there.Y is >= lowest and <= highest ? there : null, isLine: false).Place;
        goods.move_Tween = goods.Node.LocalMoveTo(place.At(0), 0.5f).OnComplete(() => onChildAddedFin.Raise(goods));
    }
}
