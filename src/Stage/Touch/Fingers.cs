using System.Numerics;

namespace Mossmere.Stage;

public enum FingerPhase { Began, Moved, Still, Ended, Cancelled }

/// One finger on the screen, readable all frame long. The mouse is finger 0.
public sealed class Finger
{
    public int Id { get; internal init; }
    public FingerPhase Phase { get; internal set; }
    /// Logical screen pixels: 0 0 is the lower left corner, 1920 1080 the upper right one.
    public Vector2 Point { get; internal set; }
    /// Since it came down. A finger that only trembles stays where it came down.
    public bool HasMoved { get; internal set; }

    public bool IsDown => Phase is not (FingerPhase.Ended or FingerPhase.Cancelled);
}

/// The fingers of this frame, in the order in which they came down.
public static class Fingers
{
    /// Pixels.
    const float Tremble = 12;

    enum News { Press, Move, Release }
    readonly record struct Told(News News, int Id, Vector2 Point);

    static readonly List<Finger> _all = [];
    static readonly List<Told> _told = [];
    static readonly List<int> _busy = [];
    static bool _backTold;

    static Fingers() => Theatre.Closing += Forget;

    public static IReadOnlyList<Finger> All => _all;

    public static Finger? Find(int id)
    {
        for (var i = 0; i < _all.Count; i++)
            if (_all[i].Id == id) return _all[i];
        return null;
    }

    /// What the window, a script or a test tells. Began and ended never fall into one frame: a shorter tap ends in the next.
    public static void Press(int id, Vector2 point) => _told.Add(new(News.Press, id, point));
    public static void Move(int id, Vector2 point) => _told.Add(new(News.Move, id, point));
    public static void Release(int id) => _told.Add(new(News.Release, id, default));

    /// The window lost the fingers: whatever they hold is let go.
    public static void CancelAll()
    {
        _told.Clear();
        foreach (var finger in _all)
        {
            if (!finger.IsDown) continue;
            finger.Phase = FingerPhase.Cancelled;
            _busy.Add(finger.Id);
        }
    }

    /// The key that goes back; true for the one frame in which it went down.
    public static bool BackPressed { get; private set; }
    public static void PressBack() => _backTold = true;

    internal static void TakeFrame()
    {
        (BackPressed, _backTold) = (_backTold, false);
        for (var i = _all.Count - 1; i >= 0; i--)
            if (_all[i].IsDown) _all[i].Phase = FingerPhase.Still;
            else if (!_busy.Contains(_all[i].Id)) _all.RemoveAt(i);
        TakeNews();
        _busy.Clear();
    }

    /// One phase a finger and frame; what comes after it waits for the next.
    static void TakeNews()
    {
        var kept = 0;
        for (var i = 0; i < _told.Count; i++)
        {
            var told = _told[i];
            if (_busy.Contains(told.Id)) _told[kept++] = told;
            else if (Take(told)) _busy.Add(told.Id);
        }
        _told.RemoveRange(kept, _told.Count - kept);
    }

    /// True when the finger's frame is full.
    static bool Take(Told told)
    {
        var finger = Find(told.Id);
        switch (told.News)
        {
            case News.Press when finger is null:
                _all.Add(new Finger { Id = told.Id, Phase = FingerPhase.Began, Point = told.Point });
                return true;
            case News.Release when finger is not null:
                finger.Phase = FingerPhase.Ended;
                return true;
            case News.Press or News.Move when finger is not null:
                finger.HasMoved |= Vector2.Distance(finger.Point, told.Point) > Tremble;
                if (!finger.HasMoved) return false;
                if (finger.Point != told.Point) finger.Phase = FingerPhase.Moved;
                finger.Point = told.Point;
                return false;
            default: return false;
        }
    }

    static void Forget()
    {
        _all.Clear();
        _told.Clear();
        _busy.Clear();
        BackPressed = _backTold = false;
    }
}
