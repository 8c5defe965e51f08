namespace Mossmere.Stage;

public enum SoundKind { Effect, Voice, Music }

/// How to play a sound, beyond its address.
public sealed record SoundWish
{
    public SoundKind Kind { get; init; }
    public bool Loop { get; init; }
    public float Delay { get; init; }
    public float Volume { get; init; } = 1;
    /// Full within 10 units sideways of the listener, silent at 20; null = everywhere.
    public Node? Place { get; init; }
    /// Only at a natural end.
    public Action? Completed { get; init; }
    /// After whichever end, so that no wait hangs.
    public Action? Ended { get; init; }
}

/// Plays sounds by address: "sounds/effects/click1", "sounds/voice/c_Home", "sounds/music/home". Timed by the clock, so everything runs the same without a loudspeaker.
public static class Sounds
{
    public static bool Exists(string address) => throw new NotImplementedException();

    /// An id unique in the run, or -1 when there is no such sound: then no callback ever comes.
    public static int Play(string address, SoundWish? wish = null) => throw new NotImplementedException();
    public static void Stop(int id, float fade = 0) => throw new NotImplementedException();
    public static void StopAll(SoundKind kind) => throw new NotImplementedException();
    public static bool IsPlaying(int id) => throw new NotImplementedException();
    public static float Length(string address) => throw new NotImplementedException();
    public static void SetVolume(int id, float volume, float fade = 0) => throw new NotImplementedException();
    public static float KindVolume(SoundKind kind) => throw new NotImplementedException();
    public static void SetKindVolume(SoundKind kind, float volume, float fade = 0) => throw new NotImplementedException();
    public static bool Muted { get; set; }
    /// Renders ahead, beside the thread.
    public static void Prepare(IEnumerable<string> addresses) => throw new NotImplementedException();
    /// The ears; sideways distance to it counts.
    public static Node? Listener { get; set; }

    /// The loudspeaker pulls: fills stereo samples at Rate, from its own thread.
    public const int Rate = 48000;
    public static void Mix(Span<float> stereo) => throw new NotImplementedException();
}
