/*
 * Show takes the kind of lock and lets the camera ignore the UI until Hide; a tap on the button or
 * the film starts a rewarded film, whose callback unlocks the active room.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// Lies over a room that opens after a short film. The child can look around in it, or go back.
[NeedsChild("panel/lockBtn"), NeedsChild("panel/film"), NeedsChild("backBtn")]
public sealed class UI_RoomLock : UIBase
{
    RoomLockType roomLockType;
    Button lockBtn = null!;

    [Names(AssetKind.Picture)] public string lockAds_spr = "";

    public override void InitAll()
    {
        base.InitAll();
        lockBtn = FindButton("lockBtn", LockClick);
        FindButton("film", LockClick);
        FindButton("backBtn", CancelClick);
        lockBtn.Node.ScaleTo(1.2f, 1.5f).Sway();
    }

    public override void Show(object[] args)
    {
        base.Show(args);
        // Without a kind as first argument, the one from the last showing stays.
        if (args is [RoomLockType kind, ..]) roomLockType = kind;
        if (roomLockType == RoomLockType.ads) lockBtn.Node.GetBelow<Sprite>()!.Picture = lockAds_spr;
        MoveCam.Instance.ignoreUI = true;
    }

    void LockClick()
    {
        // With any other kind of lock a tap does nothing. The panel is not closed from here.
        if (roomLockType == RoomLockType.ads) RewardedAds.Instance.ShowAds(MyGlobal.Instance.UnlockActiveRoom);
    }

    void CancelClick()
    {
        DontDestory.Instance.LoadScene(RoomNameType.None, false);
        CloseThis();
    }

    public override void Hide()
    {
        // Must undo what Show set, or the camera would go on ignoring the UI.
        MoveCam.Instance.ignoreUI = false;
        base.Hide();
    }
}
