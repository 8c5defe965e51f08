using Mossmere.Stage;

namespace Mossmere.Game;

/// A message for grown-ups over everything else, with one button or two.
[NeedsChild("panel/title"), NeedsChild("panel/message"), NeedsChild("panel/buttons")]
public sealed class MyAlert : Component
{
    /// Title, message and the words on the buttons; the call hears which of them was tapped.
    public static void ShowAlertDialog(string[] strings, Action<int>? callBack)
    {
        if (strings.Length < 3) Log.Error("AlertView requires at least 3 strings");
        else Assets.Load<Node>("templates/panels/alert")?.Copy(GameUI.Instance.Node, GameUI.Instance.Node.Position).Get<MyAlert>()?.Show(strings, callBack);
    }

    void Show(string[] strings, Action<int>? callBack)
    {
        Node.SetLayerOfAll(Node.Parent!.Layer);
        Node.Child("panel/title")!.Get<Text>()!.Words = strings[0];
        Node.Child("panel/message")!.Get<Text>()!.Words = strings[1];
        foreach (var (place, button) in Node.Child("panel/buttons")!.Children.ToArray().Index())
        {
            button.IsOn = place + 2 < strings.Length;
            if (!button.IsOn) continue;
            button.GetBelow<Text>()!.Words = strings[place + 2];
            button.Get<Button>()!.Clicked += () =>
            {
                Node.Remove();
                callBack.Raise(place);
            };
        }
        if (strings.Length == 3) Node.Child("panel/buttons")!.Children[0].SetLocalPosX(0);
    }
}
