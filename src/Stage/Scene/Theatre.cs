using System.Diagnostics;

namespace Mossmere.Stage;

/// Where the game's files are and where it may write. With a seed a run repeats: chance falls the same way, and what is done beside the stage takes no steps.
public sealed record TheatreSettings(string AssetFolder, string DataFolder, int? Seed = 1)
{
    /// Where nobody listens, no music is made: a second's work for each room.
    public bool IsHeard { get; init; } = true;
}

/// Opens the stage, moves it on step by step and closes it. The program, the workshop and the tests all drive it through this.
public static class Theatre
{
    static readonly Queue<Action> _handedOver = new();
    static long _begun;

    public static TheatreSettings Settings { get; private set; } = new("", "");
    public static bool IsOpen { get; private set; }
    /// As long as it is closed, there is nothing to go on beside.
    public static bool Repeats => !IsOpen || Settings.Seed is not null;

    /// Where services register what they do when the theatre opens or closes.
    public static event Action? Opening;
    public static event Action? Closing;

    public static void Open(TheatreSettings settings)
    {
        if (IsOpen) Close();
        (Settings, IsOpen) = (settings, true);
        Clock.Reset();
        Sounds.Open(settings.AssetFolder);
        Opening.Raise();
    }

    /// Milliseconds that this step has taken until now.
    internal static double Spent => Stopwatch.GetElapsedTime(_begun).TotalMilliseconds;

    /// One sixtieth of a second, in the one fixed order. Drawing is left out where nobody looks or the machine is late.
    public static void Step(Action? draw = null)
    {
        _begun = Stopwatch.GetTimestamp();
        Clock.Advance();
        RunHandedOver();
        Fingers.TakeFrame();
        Interface.TakeFrame();
        Scene.RunFirstFrames();
        Scene.RunFrames();
        Routines.RunFrame();
        Tweens.RunFrame();
        Rigs.RunFrame();
        Sounds.RunFrame();
        Scene.RunLates();
        draw.Raise();
        Routines.RunEndOfFrame();
        Scene.FinishRemovals();
    }

    /// Steps through a time without drawing.
    public static void Play(float seconds)
    {
        for (var left = Clock.StepsIn(seconds); left > 0; left--) Step();
    }

    /// Work that nobody has to wait for; only where a run repeats it is done at once.
    public static Task Beside(Action work)
    {
        var task = Task.Run(work);
        if (Repeats) task.Wait();
        return task;
    }

    /// Work from beside the thread ends here: the call runs between two frames.
    public static void HandOver(Action call)
    {
        lock (_handedOver) _handedOver.Enqueue(call);
    }

    /// The orderly end: *program ends* runs everywhere, then everything is removed.
    public static void Close()
    {
        if (!IsOpen) return;
        Scene.RunQuits();
        Scene.Clear();
        Routines.Clear();
        Tweens.Clear();
        Sounds.Clear();
        Closing.Raise();
        lock (_handedOver) _handedOver.Clear();
        IsOpen = false;
    }

    static void RunHandedOver()
    {
        // A call may open the theatre anew, which forgets the others.
        for (var left = _handedOver.Count; left > 0 && _handedOver.Count > 0; left--)
        {
            Action call;
            lock (_handedOver) call = _handedOver.Dequeue();
            call.Raise();
        }
    }
}
