namespace Mossmere.Stage;

/// The last touch: no rumble, and the loudness it shall have.
static class Finishing
{
    const float Ceiling = -7;

    public static Recording Finish(float[] samples, bool loops, float loudness)
    {
        var rumble = new Rumble();
        if (loops) foreach (var sample in samples.AsSpan(Math.Max(0, samples.Length - 8000))) rumble.TakeOut(sample);
        foreach (ref var sample in samples.AsSpan()) sample = rumble.TakeOut(sample);
        var result = new Recording(samples.Length, 1, loops);
        result.Write(0, samples);
        SetLoudness(result, loudness, whole: false);
        return result;
    }

    /// A peak that would be too high lowers the whole.
    public static void SetLoudness(Recording recording, float loudness, bool whole) =>
        recording.Amplify(MathF.Min(Samples.Gain(loudness - Loudness.Of(recording, whole)), Samples.Gain(Ceiling) / recording.Peak));

    /// Ends a sound where the ear does, with a short fade.
    public static float[] Trim(float[] samples)
    {
        var floor = Samples.Peak(samples) * .0015f;
        var end = Math.Max(400, Array.FindLastIndex(samples, sample => MathF.Abs(sample) > floor) + 1);
        Array.Resize(ref samples, Math.Min(end + 200, samples.Length));
        for (int i = 0, fade = Math.Min(1600, end / 3); i < fade; i++) samples[^(i + 1)] *= (float)i / fade;
        return samples;
    }
}
