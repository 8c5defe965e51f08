/*
 * Touches places in rooms that do something without looking like it: one leads to another room,
 * others are counted. The counting is read from the log, which is listened to only while the areas
 * are being tapped.
 */
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// Places of a room that are more than they look.
public sealed class AreaTests : IDisposable
{
    readonly Visit _visit = new();

    public void Dispose() => _visit.Dispose();

    [Fact]
    public void The_tower_in_the_hollow_s_window_leads_to_the_castle()
    {
        _visit.Start("HiddenRoom");
        RoomFinger.TapAt(RoomBase.Instance!.Node.FindChild("tower")!);
        Rooms.Await("Castle");
    }

    [Theory]
    [InlineData("Home", "小人游戏板区域的点击次数")]
    [InlineData("MagicLane", "魔法阵区域的点击次数", "奶茶摊区域的点击次数")]
    public void Each_touch_of_a_place_worth_counting_is_counted_once(string room, params string[] names)
    {
        var told = new List<string>();
        void Note(LogEntry entry) => told.Add(entry.Text);
        _visit.Start(room);
        MyAnalytics.Instance.InitAnalytics();
        var areas = RoomBase.Instance!.Node.GetAllBelow<AnalyticsAreaClick>();
        Log.Written += Note;
        foreach (var area in areas)
        {
            MoveCam.Instance.GoTo(MoveCam.Fit(area.Node.Position.X));
            Theatre.Step();
            RoomFinger.Tap(Camera.Main.WorldToScreen(area.Node.Get<Collider>()!.Bounds.Centre));
        }
        Log.Written -= Note;
        // Both sides are sorted, so the order of the areas does not matter, while a place counted
        // twice or not at all makes the lists differ.
        Assert.Equal(names.Order(), told.Where(names.Contains).Order());
    }
}
