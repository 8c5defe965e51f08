using Mossmere.Stage;

namespace Mossmere.Game;

/// Asks whether all rooms shall be as they were at first.
[NeedsChild("cancelBtn"), NeedsChild("confirmBtn")]
public sealed class UI_ResetRoom : UIBase
{
    public override void InitAll()
    {
        base.InitAll();
        foreach (var (name, clicked) in new[] { ("cancelBtn", (Action)CloseThis), ("confirmBtn", ConfirmClick) })
            Node.FindInChild<Button>(name)!.Clicked += DontDestory.Instance.PlayClickSound + clicked;
    }

    void ConfirmClick()
    {
        SaveManager.Instance.ResetRoomData();
        CloseThis();
    }
}
