/*
 * Runs the settings menu: `menuObj` being on or off is the only record of whether it is unfolded.
 * The first frame finds the menu, wires the buttons and turns the menu to its side, so
 * `IsUnfolded` and `ChangeDirection` need that frame to have run. Each button reports its event
 * through `Wire` before it acts.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// The grown-ups' settings: a menu that folds out from its button, towards any side.
[NeedsChild("btnSetting"), NeedsChild("menuObj/btnContact"), NeedsChild("menuObj/btnPrivacy"), NeedsChild("menuObj/btnOption")]
public sealed class SettingUI : Component
{
    public enum ExpandDirection { Up, Down, Left, Right }

    const string Product = "Mossmere";
    /// Where the makers say what becomes of a family's data.
    const string PrivacyPage = ShippedAnswers.Host + "/privacy/vimo-privacy.html";

    public ExpandDirection expandDirection = ExpandDirection.Down;

    Node menuObj = null!;
    ForParents? contactView;

    public bool IsUnfolded => menuObj.IsOn;

    protected override void OnFirstFrame()
    {
        Log.Info(Product);
        menuObj = Node.Child("menuObj")!;
        Wire("btnSetting", "设置按钮的点击次数", Toggle);
        Wire("btnContact", "联系我们按钮的点击次数", ShowContact);
        Wire("btnPrivacy", "隐私政策按钮的点击次数", () => DontDestory.OpenMarket_Link($"{PrivacyPage}#app={Uri.EscapeDataString(Product)}"));
        Wire("btnOption", "隐私选项按钮的点击次数", ConsentController.Instance.ShowPrivacyOptionsForm);
        ChangeDirection(expandDirection);
    }

    void Wire(string button, string eventName, Action clicked) => Node.FindButton(button, () =>
    {
        CPNSData.OnLogEvent.Raise(eventName);
        clicked();
    });

    void Toggle()
    {
        // Whether consent options are required is asked anew at each unfolding, while the menu is
        // still off. The grid is arranged afterwards, when it is known which entries are on.
        if (!menuObj.IsOn) menuObj.Child("btnOption")!.IsOn = ConsentController.Instance.PrivacyOptionRequired;
        menuObj.IsOn = !menuObj.IsOn;
        menuObj.Get<Grid>()!.Arrange();
    }

    void ShowContact()
    {
        // The page is made at the first press and kept for later ones. If none could be made, the
        // field stays null and the next press tries again.
        contactView ??= CPManager.MakePage<ForParents>("forParents", Node.Parent!);
        contactView?.Show();
    }

    /// The key that goes back folds the menu in, and so does a press anywhere else.
    protected override void OnFrame()
    {
        // A press on the menu or on its own button is inside `Node` and does not count. Otherwise
        // a press on the button would fold the menu in here, and `Toggle` would unfold it again.
        bool IsBeside(Finger finger) => finger.Phase == FingerPhase.Began && !Interface.At(finger.Point).Exists(hit => hit.IsInside(Node));
        if (menuObj.IsOn && (Fingers.BackPressed || Fingers.All.Any(IsBeside))) menuObj.IsOn = false;
    }

    /// The entries stay upright.
    public void ChangeDirection(ExpandDirection direction)
    {
        expandDirection = direction;
        menuObj.LocalTurn = direction switch
        {
            ExpandDirection.Up => 180,
            ExpandDirection.Left => -90,
            ExpandDirection.Right => 90,
            _ => 0,
        };
        // Each entry is turned back by as much as the menu is turned: for Left the menu has -90
        // and the entries 90, which adds up to 0.
        foreach (var entry in menuObj.Children) entry.LocalTurn = -menuObj.LocalTurn;
    }
}
