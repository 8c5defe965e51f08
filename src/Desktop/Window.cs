using System.Diagnostics;
using System.Runtime.InteropServices;
using Mossmere.Stage;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Mossmere.Desktop;

/// The window: it draws what is on the stage and tells the stage what the child does, until it is closed.
public sealed unsafe class Window : IDisposable
{
    /// Milliseconds between two looks at what the computer tells nobody by itself, and the game's rest while nobody sees it.
    const int LookAgain = 200;
    /// Seconds by which the game's date may differ from the computer's.
    const double DateSlack = 2;

    readonly SDL_Window* _window;
    readonly IScreen _screen;
    readonly Hands _hands = new();
    readonly Pace _pace = new();
    /// Heard until all is saved: a computer that shuts down closes the window first and ends the program a moment later.
    readonly PosixSignalRegistration[] _ends;
    Loudspeaker? _loudspeaker;
    volatile bool _isOpen = true;
    bool _isSeen = true, _hasDrawn;
    long _nextLook;

    Window(SDL_Window* window, IScreen screen)
    {
        _window = window;
        _screen = screen;
        // It may still be on its way to the full screen.
        SDL_SyncWindow(window);
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        Painter.Measure(width, height);
        WindowsSession.SaveAtEnd(window);
        _ends = Array.ConvertAll([PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP], signal => PosixSignalRegistration.Create(signal, Close));
    }

    /// None when there is no screen at all.
    public static Window? Open(bool inWindow)
    {
        // The drawing library looks through all the system's fonts before it draws anything.
        Task.Run(static () => SKTypeface.Default);
        // One tap would count twice if each device also played the other.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
        SDL_SetHint(SDL_HINT_PEN_TOUCH_EVENTS, "0");
        // Or a second start would not bring back a minimised full-screen game on Windows.
        SDL_SetHint(SDL_HINT_FORCE_RAISEWINDOW, "1");
        SDL_SetAppMetadata("Mossmere", null, null);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) return Fail("no screen");
        XErrors.Survive();
        XEchoes.Ignore();
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        var flags = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | (inWindow ? 0 : SDL_WindowFlags.SDL_WINDOW_FULLSCREEN);
        // Where no desktop makes it fill the screen, it does so by its size.
        var size = new SDL_Rect { w = 1280, h = 720 };
        if (!inWindow) SDL_GetDisplayBounds(SDL_GetPrimaryDisplay(), &size);
        var window = SDL_CreateWindow("Mossmere", size.w, size.h, flags | SDL_WindowFlags.SDL_WINDOW_OPENGL);
        if (window != null && GlScreen.Open(window) is { } card) return new(window, card);
        Log.Warn($"no OpenGL, drawing with the processor: {SDL_GetError()}");
        if (window != null) SDL_DestroyWindow(window);
        window = SDL_CreateWindow("Mossmere", size.w, size.h, flags);
        if (window == null) return Fail("no window");
        return PlainScreen.Open(window) is { } plain ? new(window, plain) : Fail("no way to draw");
    }

    /// In the taskbar too.
    void ShowIcon()
    {
        const int size = 128;
        if (LivePicture.Of("ui/icon", size, size) is not { } icon) return;
        var surface = SDL_CreateSurface(size, size, SDL_PIXELFORMAT_RGBA32);
        if (surface == null) return;
        for (var y = 0; y < size; y++) icon.Row(size - 1 - y).CopyTo(new((byte*)surface->pixels + y * surface->pitch, size));
        SDL_SetWindowIcon(_window, surface);
        SDL_DestroySurface(surface);
    }

    static Window? Fail(string what)
    {
        Log.Error($"cannot start, {what}: {SDL_GetError()}");
        return null;
    }

    /// Runs the game until the window is closed or the system asks for an end, or as long as a maker plays with it.
    public void Show(Action? play = null)
    {
        using var loudspeaker = _loudspeaker = Loudspeaker.Open();
        Host.Quitting = () => _isOpen = false;
        if (play is null) while (Play()) { }
        else play();
    }

    /// What is due by now; unseen, only what has to be finished. False when the game is to end.
    public bool Play()
    {
        TakeEvents();
        if (_isOpen && Environment.TickCount64 >= _nextLook) LookAround();
        if (!_isOpen || !IsPlaying) return _isOpen;
        var steps = _pace.StepsDue();
        KeepDate();
        for (; steps > 0; steps--) Theatre.Step(steps == 1 && _isSeen ? Draw : null);
        return _isOpen;
    }

    bool IsPlaying => _isSeen || Host.IsFinishing?.Invoke() == true;

    /// Whoever starts the game once more wants to see the one that runs.
    void LookAround()
    {
        _nextLook = Environment.TickCount64 + LookAgain;
        if (!OneCopy.WasCalled(Theatre.Settings.DataFolder)) return;
        if (!_isSeen) SDL_RestoreWindow(_window);
        SDL_RaiseWindow(_window);
    }

    /// The computer has slept, or somebody has set its clock.
    static void KeepDate()
    {
        if (Math.Abs((DateTime.UtcNow - Clock.UtcNow).TotalSeconds) > DateSlack) Clock.SetDate(DateTime.UtcNow);
    }

    void Close(PosixSignalContext signal)
    {
        signal.Cancel = true;
        _isOpen = false;
    }

    public void Draw()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(_window, &width, &height);
        if (width <= 0 || height <= 0) return;
        _screen.Draw(width, height, Painter.Draw);
        if (_hasDrawn) return;
        _hasDrawn = true;
        Log.Info($"first picture after {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds:0} ms");
        // Nobody waits for it.
        ShowIcon();
        Compiler.Begin(typeof(Game.Goods).Assembly);
    }

    /// Hears what the child did; waits for it until a step is due.
    public void TakeEvents(bool wait = true)
    {
        int width, height;
        SDL_GetWindowSize(_window, &width, &height);
        _hands.WindowSize = new(width, height);
        SDL_Event told;
        if (!SDL_WaitEventTimeout(&told, !wait ? 0 : IsPlaying ? _pace.Rest : LookAgain)) return;
        do Take(told);
        while (SDL_PollEvent(&told));
    }

    void Take(in SDL_Event told)
    {
        switch (told.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                _isOpen = false;
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when told.key.key == SDL_Keycode.SDLK_ESCAPE && !told.key.repeat:
                Fingers.PressBack();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                _hands.LetGo();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                Host.FocusGained.Raise();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED or SDL_EventType.SDL_EVENT_WINDOW_HIDDEN or SDL_EventType.SDL_EVENT_WINDOW_OCCLUDED when _isSeen:
                _isSeen = false;
                _loudspeaker?.Pause();
                SDL_EnableScreenSaver();
                Host.PutAway.Raise();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_SHOWN or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED or SDL_EventType.SDL_EVENT_WINDOW_EXPOSED when !_isSeen:
                _isSeen = true;
                _loudspeaker?.Resume();
                SDL_DisableScreenSaver();
                break;
            default:
                _hands.Take(told);
                break;
        }
    }

    public void Dispose()
    {
        _screen.Dispose();
        SDL_DestroyWindow(_window);
        SDL_Quit();
        foreach (var end in _ends) end.Dispose();
    }
}
