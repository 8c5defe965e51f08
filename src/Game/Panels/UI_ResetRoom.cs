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

    void ConfirmClick()
    {
        SaveManager.Instance.ResetRoomData();
        CloseThis();
    }
}
