using System.Globalization;
using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// Counts the family's diamonds along: a button gives or takes what is written on it, a wish gives one.
sealed class Purse(Diary diary)
{
    int _owned = Seen;

    static int Seen => SaveManager.Instance.DataInfo_Room.diamond;

    public void Expect(string what, int diamonds)
    {
        _owned += diamonds;
        diary.Tell("diamonds", $"{diamonds:+0;-0} {what}, so {_owned}");
    }

    /// Only while nothing is being handed over.
    public void Check(string when)
    {
        diary.Tell("diamonds", $"{_owned} expected, {Seen} seen {when}");
        if (Seen != _owned) diary.Fault($"{Seen} diamonds, not {_owned}, {when}");
        if (Seen < 0) diary.Fault($"{Seen} diamonds");
        _owned = Seen;
    }

    /// What a button promises.
    public static int On(Node button) =>
        button.GetAllBelow<Text>(inactiveToo: true).Select(text => int.TryParse(text.Words, CultureInfo.InvariantCulture, out var count) ? count : 0).DefaultIfEmpty().Max();
}
