using Mossmere.Stage;

namespace Mossmere.Game;

/// Asks whether all rooms shall be as they were at first.
[NeedsChild("cancelBtn"), NeedsChild("confirmBtn")]
public sealed class UI_ResetRoom : UIBase
{
    public override void InitAll()
    {
        base.InitAll();
        FindButton("cancelBtn", CloseThis);
        FindButton("confirmBtn", ConfirmClick);
    }

    /// Wild taps must not undo what a child has built: only a grown-up can.
    void ConfirmClick() => CPManager.Instance.ShowParentVerify(isGrownUp =>
    {
        if (isGrownUp) SaveManager.Instance.ResetRoomData();
        CloseThis();
    }, sums: 3);
}
