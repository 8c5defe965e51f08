/*
 * Feeds hand-made SDL events to Hands and checks which fingers, or how much scrolling, the game
 * gets from them. Mouse and Touch build an event and hand it over at once; nothing is looked at
 * until Seen plays a step and writes down all fingers as id, phase and place. The window is 1120 x
 * 540 with the picture between x = 80 and 1040, and a window pixel is two of the game's, counted
 * from below: 560, 270 becomes 960, 540.
 */
using Mossmere.Stage;
using SDL;

namespace Mossmere.Desktop.Tests;

public sealed class HandsTests : IDisposable
{
    /// Wider than the game's screen: 80 units of black at each side.
    readonly Hands _hands = new() { WindowSize = new(1120, 540) };
    /// <summary>
    /// Time of the last mouse event in nanoseconds, as SDL counts; Mouse adds its milliseconds
    /// times 1,000,000, so events never go back in time.
    /// </summary>
    ulong _now;

    public HandsTests() => Theatre.Open(new("", ""));
    public void Dispose() => Theatre.Close();

    void Mouse(SDL_EventType what, SDLButton button, float x, float y, int after = 100)
    {
        var told = new SDL_Event { type = (uint)what };
        told.common.timestamp = _now += (ulong)after * 1_000_000;
        if (what == SDL_EventType.SDL_EVENT_MOUSE_MOTION) (told.motion.x, told.motion.y) = (x, y);
        else (told.button.x, told.button.y, told.button.button) = (x, y, (byte)button);
        _hands.Take(told);
    }

    /// <summary>
    /// The place is a part of the window from 0 to 1, black sides included, where the mouse gives
    /// pixels.
    /// </summary>
    void Touch(SDL_EventType what, ulong finger, float x, float y)
    {
        var told = new SDL_Event { type = (uint)what };
        (told.tfinger.fingerID, told.tfinger.x, told.tfinger.y) = ((SDL_FingerID)finger, x, y);
        _hands.Take(told);
    }

    /// <summary>
    /// Each call plays a step, so two calls in a row show two different frames.
    /// </summary>
    static string Seen()
    {
        Theatre.Step();
        return string.Join(" ", Fingers.All.Select(finger => $"{finger.Id}:{finger.Phase}@{finger.Point.X:0},{finger.Point.Y:0}"));
    }

    [Fact]
    public void All_mouse_buttons_are_one_finger()
    {
        Mouse(SDL_EventType.SDL_EVENT_MOUSE_MOTION, 0, 500, 200);
        Assert.Equal("", Seen());
        Mouse(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, SDLButton.SDL_BUTTON_LEFT, 560, 270);
        Assert.Equal("0:Began@960,540", Seen());
        Mouse(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, SDLButton.SDL_BUTTON_RIGHT, 560, 270);
        Mouse(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, SDLButton.SDL_BUTTON_LEFT, 560, 270);
        // The right button still holds the finger after the left one is up. The place is in the
        // black side and is drawn to the picture's edge: 1, 1079.
        Mouse(SDL_EventType.SDL_EVENT_MOUSE_MOTION, 0, 5, 0);
        Assert.Equal("0:Moved@1,1079", Seen());
        // The release names another place, yet the finger ends where it last moved.
        Mouse(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, SDLButton.SDL_BUTTON_RIGHT, 560, 270);
        Assert.Equal("0:Ended@1,1079", Seen());
    }

    /// Milliseconds from one press to the next, also when a busy computer tells of all at once.
    [Theory]
    [InlineData(0), InlineData(20), InlineData(200)]
    public void Each_of_two_quick_clicks_counts(int apart)
    {
        for (var click = 0; click < 2; click++)
        {
            Mouse(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, SDLButton.SDL_BUTTON_LEFT, 560, 270, 0);
            Mouse(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, SDLButton.SDL_BUTTON_LEFT, 560, 270, apart);
        }
        // The events are all in before the first step, so the presses have to be spread over
        // frames; six steps leave room for both. Count plays them, as it calls Seen for each
        // number.
        Assert.Equal(2, Enumerable.Range(0, 6).Count(_ => Seen().Contains("Began")));
    }

    [Fact]
    public void A_press_beside_the_picture_touches_nothing()
    {
        // 40 is left of the picture's edge at 80. Moving in with the button held begins no finger
        // either; only a new press does.
        Mouse(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, SDLButton.SDL_BUTTON_LEFT, 40, 270);
        Mouse(SDL_EventType.SDL_EVENT_MOUSE_MOTION, 0, 560, 270);
        // 0.99 * 1120 is about 1109, right of the picture's edge at 1040.
        Touch(SDL_EventType.SDL_EVENT_FINGER_DOWN, 77, 0.99f, 0.5f);
        Assert.Equal("", Seen());
        Mouse(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, SDLButton.SDL_BUTTON_LEFT, 560, 270);
        Mouse(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, SDLButton.SDL_BUTTON_LEFT, 560, 270);
        Assert.Equal("0:Began@960,540", Seen());
    }

    /// Notches of a mouse, of one that tells parts of them, and of a trackpad, of which one is whole by chance.
    [Theory]
    [InlineData(1f, new[] { 1f }), InlineData(1f, new[] { 0.5f, 0.25f, 0.25f }), InlineData(0.1f, new[] { 0.333f, 1, -0.333f })]
    public void A_trackpad_scrolls_as_far_as_its_finger_goes(float expected, float[] notches)
    {
        new Node("Camera").Add<Camera>();
        var strip = new Node("strip", new Node("canvas") { LocalScale = new(0.01f) });
        strip.Parent!.Add<Canvas>();
        strip.Add(new Frame { Size = new(400) });
        var (view, content) = (strip.Add<ScrollView>(), new Node("content", strip));
        content.Add(new Frame { Size = new(100000, 400) });
        view.Content = content;
        var told = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_MOUSE_WHEEL };
        (told.wheel.mouse_x, told.wheel.mouse_y) = (560, 270);
        foreach (var notch in notches)
        {
            // 10 milliseconds apart, so that the notches come as one run. In the third case they
            // add up to 1 but count a tenth, also the whole one in the middle.
            told.wheel.timestamp += 10_000_000;
            told.wheel.x = notch;
            _hands.Take(told);
        }
        // Read after the events and before the step, so the step alone has to bring the movement:
        // -10 for a full notch, -1 for the trackpad.
        var from = view.Offset.X;
        Theatre.Step();
        Assert.Equal(-10 * expected, view.Offset.X - from, 0.01f);
    }

    [Fact]
    public void Touches_are_fingers_of_their_own_and_all_are_let_go_with_the_focus()
    {
        Touch(SDL_EventType.SDL_EVENT_FINGER_DOWN, 77, 0.5f, 0.5f);
        Touch(SDL_EventType.SDL_EVENT_FINGER_DOWN, 78, 0.5f, 1);
        // Touches are numbered from 1 as they come, whatever SDL calls them; 0 is the mouse. The
        // window's lower edge gives y = 1, not 0.
        Assert.Equal("1:Began@960,540 2:Began@960,1", Seen());
        Touch(SDL_EventType.SDL_EVENT_FINGER_UP, 77, 0.5f, 0.5f);
        Mouse(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, SDLButton.SDL_BUTTON_LEFT, 560, 270);
        Assert.Equal("1:Ended@960,540 2:Still@960,1 0:Began@960,540", Seen());
        _hands.LetGo();
        // Cancelled at once, without a step. Finger 1 is left out because it had already ended.
        Assert.Equal([FingerPhase.Cancelled, FingerPhase.Cancelled], Fingers.All.Where(finger => finger.Id != 1).Select(finger => finger.Phase));
        Mouse(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, SDLButton.SDL_BUTTON_LEFT, 560, 270);
        Touch(SDL_EventType.SDL_EVENT_FINGER_MOTION, 78, 0, 0);
        // The first step takes the cancelled fingers away; the second shows that the late release
        // and movement woke none of them.
        Seen();
        Assert.Equal("", Seen());
    }
}
