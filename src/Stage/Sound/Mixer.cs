namespace Mossmere.Stage;

/// Adds up all tracks for the loudspeaker. The list is replaced, never altered, so that neither thread waits for the other.
static class Mixer
{
    /// Above this, loud moments are bent instead of cut.
    const float Knee = .7f;

    static Track[] _tracks = [];

    public static void Add(Track track) => Volatile.Write(ref _tracks, [.. _tracks, track]);

    /// Lets go of what has rung out.
    public static void RunFrame()
    {
        if (Array.Exists(_tracks, static track => track.IsOver)) Volatile.Write(ref _tracks, Array.FindAll(_tracks, static track => !track.IsOver));
    }

    public static void Clear() => Volatile.Write(ref _tracks, []);

    public static void Mix(Span<float> stereo)
    {
        stereo.Clear();
        var tracks = Volatile.Read(ref _tracks);
        foreach (var track in tracks) track.FallIn();
        foreach (var track in tracks) track.AddTo(stereo);
        foreach (ref var sample in stereo)
            if (Math.Abs(sample) > Knee) sample = Bend(sample);
    }

    static float Bend(float sample) =>
        MathF.CopySign(Knee + (1 - Knee) * MathF.Tanh((Math.Abs(sample) - Knee) / (1 - Knee)), sample);
}
