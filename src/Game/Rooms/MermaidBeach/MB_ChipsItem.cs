/*
 * Letting go of the chips may call a gull, kept in tarSeaGull; touching or collecting them sends
 * it away.
 */
namespace Mossmere.Game;

/// Chips that lie about on the beach call a seagull.
public sealed class MB_ChipsItem : Food
{
    MB_SeaGull? tarSeaGull;

    public override void TouchDown()
    {
        base.TouchDown();
        SendGullAway();
    }

    public override void TouchUp()
    {
        base.TouchUp();
        if (RoomBase.Instance is MermaidBeachCtrl && !IsGone && Node.IsActive && parentVessel is not IMouth && Node.GetAbove<BagBanVessel>() is null) tarSeaGull = MB_SeaGull.ToGrabChips(this);
    }

    public override void OnCollect()
    {
        base.OnCollect();
        SetCanTouch(true);
        SendGullAway();
    }

    void SendGullAway()
    {
        // Clearing the field after this makes a second call harmless, as when chips are touched
        // and then collected.
        tarSeaGull?.RemoveChips();
        tarSeaGull = null;
    }
}
