/*
 * Plays long stretches of the game from its start: scripted runs, the music on the way to the map,
 * and random tapping with rooms asked for in between. The scripted runs keep their data in a
 * temporary folder, the others use a Visit. The random test first makes trouble, then waits for
 * rest and checks that room, loading screen, touch and camera agree again.
 */
using System.Numerics;
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// The way through the whole game, as a child takes it.
public sealed class RunTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("run").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData("first_run")]
    [InlineData("second_run")]
    public void A_child_gets_from_the_title_to_the_home(string script) =>
        Assert.Empty(Script.Play(Path.Combine(Assets.ShippedFolder, "../../tests/Shell", script + ".txt"), _folder));

    /// It begins when the title is built, and plays on when the map has been.
    [Fact]
    public void One_piece_of_music_leads_from_the_title_to_the_map()
    {
        var begun = new List<string>();
        void Hear(string sound) { if (sound.StartsWith("music", StringComparison.Ordinal)) begun.Add(sound); }
        using var visit = new Visit();
        // Listening starts before the visit does, otherwise the piece that begins with the title
        // would be missed.
        Sounds.Began += Hear;
        visit.Start("Game");
        Fingers.Press(0, new(960, 540));
        Theatre.Play(0.1f);
        Fingers.Release(0);
        Rooms.Await("StartRoom");
        Theatre.Play(2);
        visit.Go("SelectRoom");
        Theatre.Play(2);
        Sounds.Began -= Hear;
        // One entry for the whole way: a piece begun again on the map would be listed a second
        // time.
        Assert.Equal(["music/selectRoom_bg"], begun);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Whatever_is_tapped_and_asked_for_meanwhile_the_game_comes_back_to_rest(int seed)
    {
        // The seed fixes the choices, so a failing case can be repeated with the same taps and
        // rooms.
        var chance = new Random(seed);
        using var visit = new Visit();
        visit.Start("Game");
        // The film, the title's button, back, the selected place and its neighbour.
        Vector2[] places = [new(960, 540), new(1322, 195), new(84, 996), new(960, 725), new(1330, 605)];
        for (var i = 0; i < 150; i++)
        {
            // One tap in four goes anywhere on the screen, the others to places that do something.
            var place = chance.Next(4) == 0 ? new(chance.Next(1920), chance.Next(1080)) : places[chance.Next(places.Length)];
            Fingers.Press(0, place);
            Theatre.Play(0.05f);
            Fingers.Release(0);
            // From the 22nd round on, about one round in eight also asks for a room. The upper
            // bound is not included, so the values are 0 to 13.
            if (i > 20 && chance.Next(8) == 0) DontDestory.Instance.LoadScene((RoomNameType)chance.Next(0, 14), chance.Next(2) == 0);
            for (var steps = chance.Next(60); steps > 0; steps--) Theatre.Step();
            // Rooms are read beside the game in real time; without a pause the steps would run
            // ahead of the reading.
            Thread.Sleep(1);
        }
        // Rest means the room is there, the loading screen is gone and touch is taken. The limit
        // of 2000 steps ends the wait, and the checks below then tell which of these is missing.
        for (var left = 2000; left > 0 && (!Rooms.IsThere || Loading.Instance.IsShown || !Interface.TakesTouch); left--)
        {
            Theatre.Step();
            Thread.Sleep(1);
        }
        Assert.True(Rooms.IsThere);
        Assert.False(Loading.Instance.IsShown);
        Assert.True(Interface.TakesTouch && TouchFrame.Instance.allTouchCanUse);
        Assert.Equal(MyGlobal.Instance.activeRoomType.ToString(), MyGlobal.Instance.activeRoom_Tf?.Name);
        // As bits, -97 is everything except 32 and 64, so the camera must have its full mask back
        // after all the switching.
        Assert.Equal(-97, SceneProperty.Instance.MainCam.LayerMask);
        // Not every name is a room: None and Loading are none.
        Assert.All(visit.Errors, fault => Assert.Contains("cannot be built, back to the map", fault));
    }
}
