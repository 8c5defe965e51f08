using System.Numerics;
using Mossmere.Stage;
using SDL;

namespace Mossmere.Desktop;

/// Turns what mouse and touch screen tell into fingers. Every mouse button is the same finger, 0; touches count up from 1.
sealed class Hands
{
    /// Nanoseconds after which what scrolls may be another device.
    const ulong Swipe = 500_000_000;

    readonly List<SDL_FingerID?> _touches = [];
    int _buttons;
    ulong _swipeEnds;

    /// The window's size in the units in which the mouse is told.
    public Vector2 WindowSize { get; set; }

    public void Take(in SDL_Event told)
    {
        switch (told.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN:
                if (_buttons++ == 0) Press(0, new(told.button.x, told.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                if (_buttons > 0) Fingers.Move(0, ToScreen(new(told.motion.x, told.motion.y)));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                if (_buttons > 0 && --_buttons == 0) Fingers.Release(0);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                Interface.Roll(ToScreen(new(told.wheel.mouse_x, told.wheel.mouse_y)), WayOf(told.wheel));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                Press(Begin(told.tfinger.fingerID), PointOf(told.tfinger));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                if (_touches.IndexOf(told.tfinger.fingerID) is >= 0 and var moved) Fingers.Move(moved + 1, ToScreen(PointOf(told.tfinger)));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP or SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                if (_touches.IndexOf(told.tfinger.fingerID) is >= 0 and var ended)
                {
                    _touches[ended] = null;
                    Fingers.Release(ended + 1);
                }
                break;
        }
    }

    public void LetGo()
    {
        _buttons = 0;
        _touches.Clear();
        Fingers.CancelAll();
    }

    int Begin(SDL_FingerID touch)
    {
        var free = _touches.IndexOf(null);
        if (free >= 0) _touches[free] = touch;
        else _touches.Add(touch);
        return (free >= 0 ? free : _touches.Count - 1) + 1;
    }

    /// In the black bar beside the picture there is nothing to touch.
    void Press(int finger, Vector2 window)
    {
        var point = ToPicture(window);
        if (Vector2.Distance(point, Inside(point)) < 2) Fingers.Press(finger, Inside(point));
    }

    /// What a finger that scrolls as far would do. A trackpad tells ten points of its way as one notch;
    /// a wheel tells whole notches, where it can by 120 parts of one.
    Vector2 WayOf(in SDL_MouseWheelEvent wheel)
    {
        var way = -new Vector2(wheel.x, wheel.y);
        var parts = way * (OperatingSystem.IsMacOS() ? 1 : 120);
        if (Vector2.Distance(parts, Vector2.Round(parts)) > 0.01f) _swipeEnds = wheel.timestamp + Swipe;
        return wheel.timestamp < _swipeEnds ? way / 10 : way;
    }

    Vector2 PointOf(in SDL_TouchFingerEvent touch) => new Vector2(touch.x, touch.y) * WindowSize;

    Vector2 ToScreen(Vector2 window) => Inside(ToPicture(window));

    static Vector2 Screen => new(Camera.ScreenWidth, Camera.ScreenHeight);

    /// At its very edge a finger would slip past what covers the whole screen.
    static Vector2 Inside(Vector2 point) => Vector2.Clamp(point, Vector2.One, Screen - Vector2.One);

    /// The letterboxed logical screen, y up.
    Vector2 ToPicture(Vector2 window)
    {
        var scale = Math.Min(WindowSize.X / Screen.X, WindowSize.Y / Screen.Y);
        var point = (window - (WindowSize - Screen * scale) / 2) / scale;
        return new(point.X, Screen.Y - point.Y);
    }
}
