using System.Numerics;
using Mossmere.Stage;
using SDL;

namespace Mossmere.Desktop;

/// Turns what mouse and touch screen tell into fingers. Every mouse button is the same finger, 0; touches count up from 1.
sealed class Hands
{
    readonly List<SDL_FingerID?> _touches = [];
    int _buttons;

    /// The window's size in the units in which the mouse is told.
    public Vector2 WindowSize { get; set; }

    public void Take(in SDL_Event told)
    {
        switch (told.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN:
                if (_buttons++ == 0) Fingers.Press(0, ToScreen(new(told.button.x, told.button.y)));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                if (_buttons > 0) Fingers.Move(0, ToScreen(new(told.motion.x, told.motion.y)));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                if (_buttons > 0 && --_buttons == 0) Fingers.Release(0);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                Interface.Roll(ToScreen(new(told.wheel.mouse_x, told.wheel.mouse_y)), -new Vector2(told.wheel.x, told.wheel.y));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                Fingers.Press(Begin(told.tfinger.fingerID), PointOf(told.tfinger));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                if (_touches.IndexOf(told.tfinger.fingerID) is >= 0 and var moved) Fingers.Move(moved + 1, PointOf(told.tfinger));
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

    Vector2 PointOf(in SDL_TouchFingerEvent touch) => ToScreen(new Vector2(touch.x, touch.y) * WindowSize);

    /// The letterboxed logical screen, y up.
    Vector2 ToScreen(Vector2 window)
    {
        var screen = new Vector2(Camera.ScreenWidth, Camera.ScreenHeight);
        var scale = Math.Min(WindowSize.X / screen.X, WindowSize.Y / screen.Y);
        var point = (window - (WindowSize - screen * scale) / 2) / scale;
        return Vector2.Clamp(new(point.X, screen.Y - point.Y), default, screen);
    }
}
