/*
 * Plays the maker's film and the opening story over a small rig written to a temporary folder, and
 * counts how often they report their end. The constructor writes the rig before it opens the
 * theatre on that folder, and adds a camera. Each test builds a node through WithRig, plays to
 * just before or just after the expected end, and checks _ended.
 */
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// Films that cannot play never hold a child up.
public sealed class FilmTests : IDisposable
{
    readonly string _assets = Directory.CreateTempSubdirectory("film").FullName;
    int _ended;

    public FilmTests()
    {
        // Both clips last 1 second. No clip is called "gone", which the story test relies on.
        File.WriteAllText(Path.Combine(_assets, "short.rig"), "part dot - 0 0\nclip intro 1\n bob dot 3\nclip one 1\n bob dot 3\n");
        Theatre.Open(new(_assets, _assets));
        new Node("camera").Add<Camera>();
    }

    public void Dispose()
    {
        Theatre.Close();
        Directory.Delete(_assets, recursive: true);
    }

    static Node WithRig(string rig)
    {
        var node = new Node("film");
        if (rig != "") new Node("rig", node).Add(new Rig { File = rig });
        return node;
    }

    [Theory]
    [InlineData("short", 1)]
    [InlineData("missing", 0)]
    [InlineData("", 0)]
    public void The_makers_film_ends_once_also_when_there_is_none(string rig, float seconds)
    {
        var film = WithRig(rig).Add<VimolandAnim>();
        film.onAnimFin += () => _ended++;
        film.PlayAnim();
        // For 1 second this plays 0.9, so the film must still run; for 0 it plays 0.1, by when a
        // missing film must have ended.
        Theatre.Play(Math.Abs(seconds - 0.1f));
        Assert.Equal(seconds > 0 ? 0 : 1, _ended);
        Theatre.Play(2);
        // Ending a film that is already over must not raise onAnimFin a second time.
        film.FinAnim();
        Assert.Equal(1, _ended);
    }

    [Theory]
    [InlineData("short", "one one", 2)]
    [InlineData("short", "one gone one", 2)]
    [InlineData("missing", "one one", 0)]
    public void The_story_goes_on_over_scenes_that_are_missing(string rig, string scenes, float seconds)
    {
        var story = WithRig(rig).Add(new OpAnim { animNames = [.. scenes.Split(' ')] }) as OpAnim;
        story!.Init();
        story.PlayOpAnim(() => _ended++);
        // "one gone one" must take as long as "one one": still running after 1.9 seconds, over
        // after 2.2. The missing scene takes no time of its own.
        Theatre.Play(Math.Abs(seconds - 0.1f));
        Assert.Equal(seconds > 0 ? 0 : 1, _ended);
        Theatre.Play(0.3f);
        Assert.Equal(1, _ended);
    }
}
