/*
 * Drives the touch interface with made-up fingers and wheel turns and checks what is hit, clicked
 * and scrolled. The constructor opens the theatre and hangs a canvas of 1920 by 1080 under a
 * camera, at a hundredth of its size, so the screen point (960, 540) is the canvas's own origin.
 * Element and Strip put touch areas on it whose events write into _seen. Input set through Fingers
 * or Interface.Roll is followed by a Theatre.Step or Play before a test looks at the outcome.
 * Dispose closes the theatre again.
 */
using System.Numerics;

namespace Mossmere.Stage.Tests;

public sealed class InterfaceTests : IDisposable
{
    readonly Node _canvas;
    readonly List<string> _seen = [];

    public InterfaceTests()
    {
        Theatre.Open(new("", ""));
        var camera = new Node("camera");
        camera.Add<Camera>();
        _canvas = new Node("canvas", camera) { LocalScale = new(0.01f, 0.01f, 1) };
        _canvas.Add<Canvas>();
        _canvas.Add(new Frame { Size = new(1920, 1080) });
    }

    public void Dispose() => Theatre.Close();

    T Element<T>(string name, Node parent, Vector2 place, Vector2 size) where T : TouchArea, new()
    {
        var node = new Node(name, parent);
        node.Add(new Frame { Anchored = place, Size = size });
        var area = node.Add<T>();
        area.Click += _ => _seen.Add($"{name} clicked");
        return area;
    }

    /// <summary>
    /// Every move gets a frame of its own, so the interface sees a finger travel in five equal
    /// parts, not jump. Press and release are stepped apart as well, which lets a press be noticed
    /// before it ends.
    /// </summary>
    void Swipe(Vector2 from, Vector2 to)
    {
        Fingers.Press(0, from);
        Theatre.Step();
        for (var i = 1; i <= 5; i++)
        {
            Fingers.Move(0, Vector2.Lerp(from, to, i / 5f));
            Theatre.Step();
        }
        Fingers.Release(0);
        Theatre.Step();
    }

    static string Names(Vector2 screen) => string.Join(" ", Interface.At(screen).Select(node => node.Name));

    [Fact]
    public void Elements_are_tied_to_their_parents_rectangle()
    {
        var corner = new Node("corner", _canvas).Add(new Frame { AnchorMin = new(1, 1), AnchorMax = new(1, 1), Anchored = new(-100, -80), Size = new(50, 50) });
        var wide = new Node("wide", _canvas).Add(new Frame { AnchorMin = new(0, 0), AnchorMax = new(1, 0), Size = new(-20, 100), Pivot = new(0.5f, 0) });
        // The canvas's upper right corner lies at (960, 540) from its middle; adding (-100, -80)
        // gives (860, 460).
        Assert.Equal(new Vector3(860, 460, 0), corner.Node.LocalPosition);
        // Where the anchors lie apart, Size is added to the span between them: 1920 - 20 = 1900
        // across. Up and down the anchors meet, so the height is 100 as given.
        Assert.Equal(new Vector2(1900, 100), ((Frame)wide).Local.Size);
        // With its pivot on its lower edge it stands on the canvas's bottom, 540 below the middle,
        // which is -5.4 after the canvas's scale.
        Assert.Equal(-5.4f, ((Frame)wide).Bounds.Min.Y, 3);
    }

    [Fact]
    public void The_front_element_is_named_first_and_a_click_needs_press_and_release_on_it()
    {
        Element<Button>("button", _canvas, default, new(200, 100));
        Element<TouchArea>("veil", _canvas, default, new(1920, 1080));
        Assert.Equal("veil button", Names(new(960, 540)));
        Interface.TakesTouch = false;
        Assert.Equal("", Names(new(960, 540)));
        // Touch has to be on again before the swipes below, or the button would hear nothing.
        Interface.TakesTouch = true;
        _canvas.Child("veil")!.Remove();
        Swipe(new(960, 540), new(962, 540));
        // The button reaches from 860 to 1060 on the screen. The first swipe ends 2 further on and
        // still on it, so it clicks; this one is let go at 1500, off the button, and must not.
        Swipe(new(960, 540), new(1500, 540));
        Assert.Equal(["button clicked"], _seen);
        Assert.Equal(Vector3.One, _canvas.Child("button")!.LocalScale);
    }

    [Fact]
    public void A_strip_scrolls_clips_and_keeps_its_buttons_from_clicking()
    {
        var strip = Element<ScrollView>("strip", _canvas, default, new(400, 200));
        strip.Content = new Node("content", strip.Node);
        strip.Content.Add(new Frame { Size = new(1000, 200), Pivot = new(0, 0.5f) });
        // The content's pivot is on its left edge, so -200 lays that edge on the left edge of the
        // 400 wide strip. With 1000 of content the offset can run from -200 down to -800.
        strip.Content.LocalPosition = new(-200, 0, 0);
        Element<Button>("third", strip.Content, new(-150, 0), new(100, 100));
        var calls = 0;
        // Writing Offset from within its own Changed must not call the handler round and round;
        // the count at the end would show it. It also shows that the handler's Y stays.
        strip.Changed += offset => { calls++; strip.Offset = offset with { Y = 1 }; };

        Assert.Equal("", Names(new(1210, 540)));
        // The button hangs 150 left of the content's middle, which is at 300 on the canvas, so its
        // own middle is at 150, or 1110 on the screen.
        Assert.Equal("third strip", Names(new(1110, 540)));
        Swipe(new(1110, 540), new(910, 540));
        Assert.Empty(_seen);
        // Of the 200 the finger travels at least 150 must reach the content, which leaves room for
        // a stretch before the drag is taken up.
        Assert.True(strip.Offset.X <= -350, $"stands at {strip.Offset.X}");
        Theatre.Play(2);
        Swipe(new(900, 540), new(1150, 540));
        Swipe(new(900, 540), new(1150, 540));
        // Three swipes of 250 make 750, more than the 600 the content can travel, so it is pushed
        // against its left end wherever it stood. The two seconds after let it settle there at
        // -200.
        Swipe(new(900, 540), new(1150, 540));
        Theatre.Play(2);
        Assert.Equal(-200, strip.Offset.X, 0);
        Assert.Equal(1, strip.Offset.Y);
        Assert.InRange(calls, 1, 1000);
    }

    /// <summary>
    /// Makes a strip that scrolls one way only, with content larger than itself both ways, and
    /// notes its name at each change. A strip hung in another's content lies in the same middle, so
    /// one finger is over both.
    /// </summary>
    ScrollView Strip(string name, Node parent, bool sideways)
    {
        var strip = Element<ScrollView>(name, parent, default, new(400, 400));
        (strip.Horizontal, strip.Vertical) = (sideways, !sideways);
        strip.Content = new Node("content", strip.Node);
        strip.Content.Add(new Frame { Size = new(2000, 2000) });
        strip.Changed += _ => _seen.Add(name);
        return strip;
    }

    [Theory]
    [InlineData(200, 60, "row"), InlineData(60, 200, "page"), InlineData(150, 150, "page")]
    public void A_row_inside_a_page_lets_the_page_scroll_across_it(int x, int y, string scrolled)
    {
        var page = Strip("page", _canvas, sideways: false);
        Strip("row", page.Content!, sideways: true);
        Swipe(new(960, 540), new(960 + x, 540 + y));
        Assert.Equal([scrolled], _seen.Distinct());
        // A strip may still be gliding after the swipe; it has to be at rest before _seen is
        // cleared, or its last changes would pass for the wheel's.
        Theatre.Play(3);
        _seen.Clear();
        Interface.Roll(new(960, 540), Vector2.Normalize(new(x, y)));
        Theatre.Step();
        Assert.Equal([scrolled], _seen);
    }

    /// It went twice as far, and stood still for the second finger when the first was lifted.
    [Fact]
    public void Two_fingers_pull_a_row_as_far_as_one()
    {
        var row = Strip("row", _canvas, sideways: true);
        void Pull(params int[] fingers)
        {
            // The fingers all move 50 to the left before the one step, so the row meets their
            // movement in a single frame.
            foreach (var finger in fingers) Fingers.Move(finger, Fingers.Find(finger)!.Point - new Vector2(50, 0));
            Theatre.Step();
        }
        Fingers.Press(0, new(900, 540));
        Fingers.Press(1, new(1000, 540));
        Theatre.Step();
        Pull(0, 1);
        // Two fingers that each went 50 pull the row by 50, not by their sum.
        Assert.Equal(-50, row.Offset.X);
        Fingers.Release(0);
        Theatre.Step();
        Pull(1);
        // The finger still down takes the row another 50 from where it was, with no jump at the
        // change of fingers.
        Assert.Equal(-100, row.Offset.X);
    }

    /// A notch towards the hand shows what comes next.
    [Fact]
    public void A_wheel_moves_a_row_sideways()
    {
        var row = Strip("row", _canvas, sideways: true);
        Interface.Roll(new(960, 540), new(0, 1));
        Theatre.Play(2);
        Assert.InRange(row.Offset.X, -200, -100);
        // The point (100, 100) lies outside the strip, whose left edge is at 760, so the row must
        // stay in the same range.
        Interface.Roll(new(100, 100), new(0, 1));
        Theatre.Play(1);
        Assert.InRange(row.Offset.X, -200, -100);
    }
}
