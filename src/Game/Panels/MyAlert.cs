using Mossmere.Stage;

namespace Mossmere.Game;

/// A message for grown-ups, with one button or two.
public static class MyAlert
{
    public const int android_cancel = -3, android_confirm = -2;

    /// Title, message, the word on the button that leaves it be and the one on the button that agrees; with one button it is the first.
    /// The call hears which of them was tapped.
    public static void ShowAlertDialog(string[] strings, Action<int>? callBack)
    {
        if (strings.Length < 3) Log.Error("AlertView requires at least 3 strings");
        else Notes.Instance.Ask(strings[0], strings[1], strings[2..Math.Min(strings.Length, 4)], place => Answer(callBack, place == 0 ? android_cancel : android_confirm));
    }

    static void Answer(Action<int>? callBack, int button)
    {
        Log.Info($"Button tapped: {button}");
        callBack.Raise(button);
    }
}
