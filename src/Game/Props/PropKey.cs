using System.Numerics;
using Mossmere.Stage;
using static Mossmere.Game._MyTitleEnum;

namespace Mossmere.Game;

/// Opens the lock that has its word. It rings as it falls.
public sealed class PropKey : BagBanGoods
{
    public PropKey() => hitTitles = [ground, groundVessel, rock, chair, shelf, bagBan, propKey];

    protected override bool IsCounted => true;

    /// On its keyhole it opens the lock, whoever stands before it with free hands.
    protected override void ToHitAllVessel()
    {
        var hole = IsTapped ? null : Hits.At(this_Coll2D!.Bounds.Centre).Select(hit => hit.Node.Get<KeyVessel>()).FirstOrDefault(hole => hole?.CanInVessel(this) == true);
        if (hole is null) base.ToHitAllVessel();
        else hole.InVessel(this);
    }

    public override void DropInGroundLine(Vector2 rayOrigin)
    {
        base.DropInGroundLine(rayOrigin);
        AudioManager.Instance.PlaySound(SoundType.holdKey, 0.3f * (moveY_Tween?.Length ?? 0), false);
    }
}
