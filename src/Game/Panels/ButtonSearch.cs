using Mossmere.Stage;

namespace Mossmere.Game;

public static class ButtonSearch
{
    /// The button on the object of a name below, which clicks and then does something.
    public static Button FindButton(this Node page, string name, Action clicked) => page.FindChild(name)!.Get<Button>()!.Does(clicked);

    public static Button Does(this Button button, Action clicked)
    {
        button.Clicked += DontDestory.Instance.PlayClickSound;
        button.Clicked += clicked;
        return button;
    }
}
