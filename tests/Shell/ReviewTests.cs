/*
 * Counts how often parents are asked for a review over three runs of the game. Visits sends the
 * map's DoneLoading event and notes the running count after each one; NextRun closes and reopens
 * the theatre but carries over what the save data knows.
 */
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

public sealed class ReviewTests
{
    /// Each visit of the map: is the question asked now?
    [Fact]
    public void Parents_are_asked_twice_and_never_twice_in_a_run()
    {
        using var room = new Playroom();
        var asked = 0;
        void Note(LogEntry entry) => asked += entry.Text.StartsWith("InAppReview", StringComparison.Ordinal) ? 1 : 0;
        Log.Written += Note;
        var info = SaveManager.Instance.DataInfo;
        info.openGameTimes = 1;
        int[] Visits(int count) => [.. Enumerable.Range(0, count).Select(_ =>
        {
            EventManager.Instance.Send(EventID.DoneLoading, RoomNameType.SelectRoom);
            return asked;
        })];
        // The numbers are running totals: the second visit asks, the third and fourth do not. In
        // the next run the first visit asks again, and from then on the total stays at 2.
        Assert.Equal([0, 1, 1, 1], Visits(4));
        NextRun(info);
        Assert.Equal([2, 2], Visits(2));
        NextRun(info);
        Assert.Equal([2, 2], Visits(2));
        Log.Written -= Note;
    }

    static void NextRun(MyDataInfo info)
    {
        // Taken before the theatre closes and put back after the new one's first step, so that
        // closing and starting cannot change them. Only the count of launches goes up by one.
        var (asked, visits, times) = (info.getInAppReviewList, info.GetInRoom, info.openGameTimes);
        Theatre.Close();
        Theatre.Open(Theatre.Settings);
        new Node("Main Camera").Add<Camera>();
        _ = MyGlobal.Instance;
        Theatre.Step();
        (info.getInAppReviewList, info.GetInRoom, info.openGameTimes) = (asked, visits, times + 1);
        SaveManager.Instance.DataInfo = info;
    }
}
