/*
 * Checks the change between rooms: where back leads, which requests count while a change is under
 * way, and that touch and pages are in order on arrival. Ask turns a short step into a call on
 * DontDestory, and Settle plays until that change is over. Tests that ask again midway leave out
 * Settle on purpose or step the theatre themselves.
 */
using System.Numerics;
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

public sealed class SwitchTests : IDisposable
{
    readonly Visit _visit = new();

    public void Dispose() => _visit.Dispose();

    /// "Castle" goes in, "&lt;Castle" back to it, "&lt;" back to where the child came from, "^Castle" jumps; "+" asks for the next one at once.
    [Theory]
    [InlineData("SelectRoom", "Home <", "SelectRoom")]
    [InlineData("SelectRoom", "Home Castle <", "Home")]
    [InlineData("SelectRoom", "Home <Castle <", "SelectRoom")]
    [InlineData("SelectRoom", "Home ^Castle ^MagicLane <", "SelectRoom")]
    [InlineData("SelectRoom", "<", "StartRoom")]
    [InlineData("Home", "<", "SelectRoom")]
    [InlineData("SelectRoom", "Home + Castle", "Castle")]
    [InlineData("SelectRoom", "Home + Castle <", "SelectRoom")]
    public void Back_leads_to_where_the_child_came_from(string start, string way, string end)
    {
        _visit.Start(start);
        foreach (var step in way.Split(' '))
        {
            if (step != "+") Ask(step);
            // A step followed by "+" is not waited for: in "Home + Castle <" Castle is asked for
            // while Home is still on its way. Back then leads to SelectRoom, so Home, never
            // reached, must not count as a place the child came from.
            if (step != "+" && !way.Contains($"{step} +")) Settle();
        }
        Assert.Equal(end, MyGlobal.Instance.activeRoomType.ToString());
        Assert.Equal(end, MyGlobal.Instance.activeRoom_Tf!.Name);
    }

    static void Ask(string step)
    {
        // "<Castle" gives Castle, while "<" leaves an empty name and gives None, which asks for
        // the room before.
        var room = step.TrimStart('<', '^') is { Length: > 0 } name ? Enum.Parse<RoomNameType>(name) : RoomNameType.None;
        // "^" goes through ReInRoom, which leaves no step to come back to: after "Home ^Castle
        // ^MagicLane" back leads to SelectRoom, not Home. For LoadScene the second argument is
        // true on the way in and false on the way back.
        if (step[0] == '^') DontDestory.Instance.ReInRoom(room, true);
        else DontDestory.Instance.LoadScene(room, step[0] != '<');
    }

    static void Settle()
    {
        for (var left = 3000; left > 0 && DontDestory.Instance.IsSwitching; left--)
        {
            Theatre.Step();
            // Every fourth step really sleeps, which gives the reading beside the game time to
            // finish within the 3000 steps; the others only yield.
            Thread.Sleep(left % 4 == 0 ? 1 : 0);
        }
        Assert.False(DontDestory.Instance.IsSwitching);
    }

    [Fact]
    public void Who_asks_too_late_is_not_heard_and_the_room_announced_is_the_one_built()
    {
        _visit.Start("SelectRoom");
        Ask("Home");
        Settle();
        // Registered once Home has settled, so only the change to Castle is noted: once for
        // DoneLoading and once for CloseLoading.
        var told = new List<object>();
        EventManager.Instance.Register(EventID.DoneLoading, args => told.Add(args[0]));
        EventManager.Instance.Register(EventID.CloseLoading, args => told.Add(args[0]));
        // Faults of others change nothing.
        EventManager.Instance.Register(EventID.StartLoading, () => throw new InvalidOperationException("a fault on purpose"));
        Ask("Castle");
        while (SaveManager.Instance.statesType != SaveManager.StatesType.reading) Theatre.Step();
        // Once the save data is being read the target is fixed, and both of these requests must be
        // dropped. They must not touch the way back either: "<" at the end still leads Home, not
        // to Remains or MagicLane.
        Ask("Remains");
        Ask("^MagicLane");
        Settle();
        Assert.Equal([RoomNameType.Castle, RoomNameType.Castle], told);
        Ask("<");
        Settle();
        Assert.Equal(RoomNameType.Home, MyGlobal.Instance.activeRoomType);
    }

    /// In every single frame, from the first to some after the loading screen has closed.
    [Fact]
    public void Whenever_the_child_asks_again_it_arrives_somewhere_and_can_play()
    {
        _visit.Start("StartRoom");
        var wasAtRest = 0;
        // Each round waits one step longer before it asks again, so every moment of a change is
        // met in turn. It ends after three rounds in which the first change had already come to
        // rest by itself.
        for (var frame = 0; wasAtRest < 3; frame++)
        {
            Ask(frame % 2 == 0 ? "SelectRoom" : "StartRoom");
            for (var left = frame; left > 0; left--) Theatre.Step();
            if (IsAtRest) wasAtRest++;
            Ask(frame % 2 == 0 ? "StartRoom" : "SelectRoom");
            for (var left = 3000; left > 0 && !IsAtRest; left--)
            {
                Theatre.Step();
                Thread.Sleep(left % 4 == 0 ? 1 : 0);
            }
            Assert.True(IsAtRest, $"asked again in frame {frame}");
            // Which of the two rooms it is does not matter here, only that the announced one is
            // also the one built.
            Assert.Equal(MyGlobal.Instance.activeRoomType.ToString(), MyGlobal.Instance.activeRoom_Tf!.Name);
        }
        Assert.Empty(_visit.Errors);
    }

    /// <summary>
    /// All three are needed: the change can be over while the loading screen still lies there or
    /// touch is still held back.
    /// </summary>
    static bool IsAtRest => !DontDestory.Instance.IsSwitching && !Loading.Instance.IsShown && TouchFrame.Instance.allTouchCanUse;

    /// Children play with both hands. The second finger lets go a little after the one that leads out: as the last room closes, and behind the loading screen.
    [Theory]
    [InlineData("Home", "backBtn", "addDiamondBtn")]
    [InlineData("StartRoom", "startBtn", "parentBtn")]
    public void What_a_second_finger_opens_on_the_way_out_does_not_come_along(string room, string wayOut, string other)
    {
        _visit.Start(room);
        SaveManager.Instance.DataInfo.watchedOPAnim = true;
        CPManager.Instance.DoInit();
        // The second finger lifts 0, 3 or 5 steps after the first. The first round uses the room
        // from Start; the later ones have to go back to it, as the round before led out.
        foreach (var frames in new[] { 0, 3, 5 })
        {
            if (frames > 0) _visit.Go(room);
            Theatre.Play(1.5f);
            // Pages left from the round before would otherwise cover the buttons or be counted at
            // the end.
            CPManager.Instance.HideAll();
            Fingers.Press(0, PlaceOf(wayOut));
            Fingers.Press(1, PlaceOf(other));
            Theatre.Play(0.1f);
            Fingers.Release(0);
            for (var left = frames; left > 0; left--) Theatre.Step();
            Fingers.Release(1);
            Theatre.Step();
            Settle();
            Theatre.Play(1);
            Assert.NotEqual(room, MyGlobal.Instance.activeRoomType.ToString());
            Assert.False(GameUI.Instance.IsAnyUIShowed, $"{frames} frames later");
            Assert.DoesNotContain(CPManager.Instance.Node.Children, page => page.IsOn);
        }
    }

    /// <summary>
    /// Several nodes may share a name, so the first active one among the roots counts. If there is
    /// none, First throws and the test fails here.
    /// </summary>
    static Vector2 PlaceOf(string name) => RoomFinger.PlaceOf(Scene.Roots.Select(root => root.FindChild(name)).First(found => found is { IsActive: true })!);

    [Fact]
    public void The_first_way_home_is_remembered_at_once()
    {
        _visit.Start("SelectRoom");
        Ask("Home");
        // There is no Settle in between: the flag must change with the request and be kept before
        // the room is reached, as Kill cuts the way short.
        Assert.False(SaveManager.Instance.DataInfo.firstInGame);
        _visit.Kill();
        Assert.False(SaveManager.Instance.DataInfo.firstInGame);
    }
}
