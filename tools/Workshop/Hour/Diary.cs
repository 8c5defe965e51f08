using System.Globalization;
using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// What came by itself while a family played: when, where, and whether that is as often as it may.
sealed class Diary
{
    sealed record Entry(string What, float Time, int Stay);

    /// Comes so often in an hour at least, and so often in one stay and over all launches at most; the first not before so many seconds in a room, the next not before so many after it.
    sealed record Limit(string What, int Least, int MostAStay, float First, float Apart, int Most = 999);

    static readonly Limit[] _limits =
    [
        new("other games", 1, 1, 0, 0),
        new("rating", 2, 1, 0, 0, Most: 2),
        new("advertisement", 3, 4, 0, 0),
        new("UI_RoomLockPanel", 1, 1, 0, 0),
        new("UI_DailyLogin", 2, 1, 0, 0),
        new("UI_AdsRewardChara", 1, 1, 0, 0),
        new("balloon", 3, 9, 120, 299),
        new("fairy", 3, 9, 119, 119),
        new("wish", 10, 99, 0, 9.9f),
        new("present", 6, 9, 0, 0),
        new("UI_GiftDimond", 3, 99, 0, 0),
        new("UI_JumpTarRoom", 2, 99, 0, 0),
        new("UI_RewardClothesDiamond", 2, 99, 0, 0),
        new("UI_DiamondBuySth", 1, 9, 0, 0),
        new("UI_DiamondNotEnough", 1, 1, 0, 0),
        new("UI_AdsRewardDiamond", 1, 1, 0, 0),
        new("UI_HandBook", 1, 9, 0, 0),
        new("UI_ResetRoom", 1, 1, 0, 0),
        new("film", 5, 99, 0, 0),
    ];

    readonly List<Entry> _entries = [];
    readonly StreamWriter _log;
    float _before, _entered;
    int _stay;

    public Diary(StreamWriter log) => _log = log;

    public List<string> Faults { get; } = [];

    /// Game time over all launches.
    public float Now => _before + Clock.Now;

    /// The clock begins anew.
    public void Launch(float before) => _before = before;

    /// The next stay begins behind the loading screen.
    public void Leave()
    {
        Tell("leaves", "");
        _entered = Now;
        _stay++;
    }

    public bool Knows(string what) => _entries.Exists(entry => entry.What == what);

    public void Came(string what)
    {
        var earlier = _entries.FindAll(entry => entry.What == what && entry.Stay == _stay);
        _entries.Add(new(what, Now, _stay));
        Tell("comes", what);
        if (Array.Find(_limits, limit => limit.What == what) is not { } limit) return;
        var wait = Now - (earlier.Count > 0 ? earlier[^1].Time : _entered);
        if (wait < (earlier.Count > 0 ? limit.Apart : limit.First)) Fault($"{what} comes after {wait:0.0} s already");
        if (earlier.Count >= limit.MostAStay) Fault($"{what} comes too often");
    }

    public void Fault(string what)
    {
        Faults.Add($"{Place} {what}");
        Tell("FAULT", what);
    }

    public void Tell(string how, string what) => _log.WriteLine($"{Place,-26} {how,-8} {what}");

    string Place => string.Create(CultureInfo.InvariantCulture, $"{(int)Now / 60:00}:{Now % 60:00.0} {MyGlobal.Instance.activeRoomType}");

    /// What should have come and did not.
    public void Close()
    {
        foreach (var limit in _limits)
        {
            var times = _entries.Count(entry => entry.What == limit.What);
            _log.WriteLine($"{limit.What,-26} {times} times");
            if (times < limit.Least) Faults.Add($"{limit.What} came {times} times, not {limit.Least}");
            if (times > limit.Most) Faults.Add($"{limit.What} came {times} times, not {limit.Most}");
        }
    }
}
