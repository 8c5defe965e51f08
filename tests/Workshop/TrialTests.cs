/*
 * Opens a room for trial and pulls the makers' buttons with a finger, then looks at the scene, the
 * log and the visit's errors. Pull does the touching and lets time pass, so that when it returns a
 * second has been played since the release. Made counts the goods that the create button brought.
 */
using System.Numerics;
using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop.Tests;

/// The makers' buttons over a room.
public sealed class TrialTests : IDisposable
{
    readonly Visit _visit = new();

    public void Dispose() => _visit.Dispose();

    /// <summary>
    /// Counts goods with baseId 1 in the open room, and gives 0 when no room is open.
    /// </summary>
    static int Made => MyGlobal.Instance.activeRoom_Tf?.GetAllBelow<Goods>().Count(thing => thing.saveEntity.id.baseId == 1) ?? 0;

    /// <summary>
    /// Without a way it is a tap, else a drag by that many screen pixels. Time is played between
    /// the steps, so that press, move and release do not fall into one frame.
    /// </summary>
    static void Pull(string button, Vector2 way = default)
    {
        var place = Aim.PointOn(Aim.At(button));
        Fingers.Press(0, place);
        Theatre.Play(0.1f);
        Fingers.Move(0, place + way);
        Theatre.Play(0.1f);
        Fingers.Release(0);
        Theatre.Play(1);
    }

    [Fact]
    public void What_is_made_in_a_room_comes_back_after_saving_and_reading()
    {
        _visit.Try("Castle");
        Pull("readRoom");
        Assert.Null(MyGlobal.Instance.activeRoom_Tf);
        Pull("readAll");
        Pull("create", new(1000, 200));
        // The number may differ from run to run, so it is kept: after saving, the room must hold
        // none, and after reading, just as many again.
        var made = Made;
        Assert.InRange(made, 2, 20);
        Pull("outlines");
        Pull("save");
        Assert.Equal(0, Made);
        Pull("readRoom");
        Assert.Equal(made, Made);
        Assert.Empty(_visit.Errors);
    }

    [Fact]
    public void The_toys_do_what_their_buttons_say()
    {
        _visit.Try("Home");
        var told = new List<string>();
        // Keeps the last part of the place and the text, so `roller 4444444444 5` is what roller
        // logged.
        void Note(LogEntry entry) => told.Add($"{entry.Place.Split('/')[^1]} {entry.Text}");
        Log.Written += Note;
        foreach (var button in (string[])["food", "blue", "run", "over"]) Pull(button);
        // Some lines come only with time, so eight seconds are played before listening ends.
        // Log.Written is shared, and a handler left on it would go on hearing later tests.
        Theatre.Play(8);
        Log.Written -= Note;
        Assert.Equal(["apple", "pear"], Scene.Find<CanCom>()!.Node.Children.Select(thing => thing.Name));
        Assert.Equal(new Color(0, 0, 1, 0), Scene.Find<EffTest>()!.Node.Get<Particles>()!.ColorOverLife[1]);
        Assert.Contains("roller 4444444444 5", told);
        Assert.Equal(10, Scene.Find<LoadingAsync>()!.Node.LocalPosition.X);
        Assert.Single(told, line => line.StartsWith("over <", StringComparison.Ordinal));
        Assert.Equal(4, told.Count(line => line == "rabbit Mossmere.Game.Goods"));
    }

    [Fact]
    public void After_the_fourth_skin_comes_the_first()
    {
        _visit.Try("Home");
        var figure = Scene.Find<SwitchSkinTest>()!;
        var shown = new List<int>();
        for (var i = 0; i < 4; i++)
        {
            Pull("skin");
            // Read after each pull: the first one already gives 2, and the fourth goes from 4
            // round to 1.
            shown.Add(figure.pifuIndex);
        }
        Assert.Equal([2, 3, 4, 1], shown);
        Assert.Empty(_visit.Errors);
    }
}
