using System.Numerics;
using static Mossmere.Game._MyTitleEnum;

namespace Mossmere.Game;

/// Opens the lock that has its word. It rings as it falls.
public sealed class PropKey : BagBanGoods
{
    public PropKey() => hitTitles = [ground, groundVessel, rock, chair, shelf, bagBan, propKey];

    protected override bool IsCounted => true;

    public override void DropInGroundLine(Vector2 rayOrigin)
    {
        base.DropInGroundLine(rayOrigin);
        AudioManager.Instance.PlaySound(SoundType.holdKey, 0.3f * (moveY_Tween?.Length ?? 0), false);
    }
}
