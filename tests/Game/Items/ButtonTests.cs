/*
 * Checks which of several things under one finger hear a tap. Every listener writes a word into
 * _heard, and Tap empties it, taps the middle of the screen and returns the words in the order
 * they came.
 */
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// Buttons that are no things of the room, and covers that let fingers through.
public sealed class ButtonTests : IDisposable
{
    readonly Playroom _room = new();
    readonly List<string> _heard = [];
    readonly Node _canvas;

    public ButtonTests()
    {
        // At a scale of 0.01 the 1920 by 1080 frame is 19.2 by 10.8 units wide and high.
        _canvas = new Node("canvas", Camera.Main.Node) { LocalScale = new(0.01f, 0.01f, 1), LocalPosition = new(0, 0, -20) };
        _canvas.Add<Canvas>();
        _canvas.Add(new Frame { Size = new(1920, 1080) });
    }

    public void Dispose() => _room.Dispose();

    /// <summary>
    /// All covers lie in the middle, and one made later lies over the earlier ones.
    /// </summary>
    A Cover<A>(string name) where A : TouchArea, new()
    {
        var node = new Node(name, _canvas);
        node.Add(new Frame { Size = new(400, 400) });
        var area = node.Add<A>();
        area.Click += _ => _heard.Add(name);
        return area;
    }

    string Tap()
    {
        _heard.Clear();
        RoomFinger.Tap(new(960, 540));
        return string.Join(" ", _heard);
    }

    [Fact]
    public void A_cover_can_let_the_next_one_feel_the_finger()
    {
        Cover<TouchArea>("lowest");
        Cover<TouchArea>("below");
        var cover = Cover<UIHandler>("cover");
        cover.onMouseClick += _ => _heard.Add("told");
        Assert.Equal("told cover", Tap());
        cover.isPassEventNext = true;
        // Only the next one below feels it, not the lowest.
        Assert.Equal("told below cover", Tap());
        cover.canUse = false;
        // canUse silences onMouseClick alone; Click and the passing on still work.
        Assert.Equal("below cover", Tap());
    }

    [Fact]
    public void A_plain_button_works_where_nothing_covers_it()
    {
        var sign = new Node("sign", _room.Room);
        sign.Add(new Patch { Size = new(1, 1) });
        var button = sign.Add<MyUIBtn>();
        button.OnMouseDown_ += () => _heard.Add("down");
        button.OnMouseClick += () => _heard.Add("click");
        Theatre.Step();
        Assert.Equal("down click", Tap());
        var cover = Cover<TouchArea>("cover");
        Assert.Equal("cover", Tap());
        button.ignoreUI = true;
        Assert.Equal("down cover click", Tap());
        // With the cover gone and ignoreUI still set, only canClick can keep the button quiet, and
        // it stops the press as well.
        cover.Node.IsOn = button.canClick = false;
        Assert.Equal("", Tap());
    }
}
