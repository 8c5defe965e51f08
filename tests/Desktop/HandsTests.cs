using Mossmere.Stage;
using SDL;

namespace Mossmere.Desktop.Tests;

public sealed class HandsTests : IDisposable
{
    /// Wider than the game's screen: 80 units of black at each side.
    readonly Hands _hands = new() { WindowSize = new(1120, 540) };

    public HandsTests() => Theatre.Open(new("", ""));
    public void Dispose() => Theatre.Close();

    void Mouse(SDL_EventType what, SDLButton button, float x, float y)
    {
        var told = new SDL_Event { type = (uint)what };
        if (what == SDL_EventType.SDL_EVENT_MOUSE_MOTION) (told.motion.x, told.motion.y) = (x, y);
        else (told.button.x, told.button.y, told.button.button) = (x, y, (byte)button);
        _hands.Take(told);
    }

    void Touch(SDL_EventType what, ulong finger, float x, float y)
    {
        var told = new SDL_Event { type = (uint)what };
        (told.tfinger.fingerID, told.tfinger.x, told.tfinger.y) = ((SDL_FingerID)finger, x, y);
        _hands.Take(told);
    }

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
        Mouse(SDL_EventType.SDL_EVENT_MOUSE_MOTION, 0, 5, 0);
        Assert.Equal("0:Moved@0,1080", Seen());
        Mouse(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, SDLButton.SDL_BUTTON_RIGHT, 560, 270);
        Assert.Equal("0:Ended@0,1080", Seen());
    }

    [Fact]
    public void Touches_are_fingers_of_their_own_and_all_are_let_go_with_the_focus()
    {
        Touch(SDL_EventType.SDL_EVENT_FINGER_DOWN, 77, 0.5f, 0.5f);
        Touch(SDL_EventType.SDL_EVENT_FINGER_DOWN, 78, 0.5f, 1);
        Assert.Equal("1:Began@960,540 2:Began@960,0", Seen());
        Touch(SDL_EventType.SDL_EVENT_FINGER_UP, 77, 0.5f, 0.5f);
        Mouse(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, SDLButton.SDL_BUTTON_LEFT, 560, 270);
        Assert.Equal("1:Ended@960,540 2:Still@960,0 0:Began@960,540", Seen());
        _hands.LetGo();
        Assert.Equal([FingerPhase.Cancelled, FingerPhase.Cancelled], Fingers.All.Where(finger => finger.Id != 1).Select(finger => finger.Phase));
        Mouse(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, SDLButton.SDL_BUTTON_LEFT, 560, 270);
        Touch(SDL_EventType.SDL_EVENT_FINGER_MOTION, 78, 0, 0);
        Seen();
        Assert.Equal("", Seen());
    }
}
