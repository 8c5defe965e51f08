namespace Mossmere.Stage;

/// The last touch: no rumble, and the loudness it shall have.
static class Finishing
{
    const float Ceiling = -7;

    /// A peak that would be too high lowers the whole.
    public static Recording Finish(Memory<float>[] channels, bool loops, float loudness, bool whole)
    {
        foreach (var samples in channels) TakeOutRumble(samples.Span, loops);
        float gain = Samples.Gain(loudness - Loudness.Of(channels, whole)), peak = channels.Max(static samples => Samples.Peak(samples.Span)) * gain;
        if (peak > Samples.Gain(Ceiling)) gain *= Samples.Gain(Ceiling) / peak;
        return Recording.Of(channels, gain, loops);
    }

    /// Below the lowest note there is nothing to hear, only to waste.
    static void TakeOutRumble(Span<float> samples, bool loops)
    {
        const float keep = 1 - MathF.Tau * 45 / Sounds.Rate;
        float before = 0, y = 0;
        for (var i = loops ? -Math.Min(samples.Length, 8000) : 0; i < samples.Length; i++)
        {
            var x = samples[i < 0 ? i + samples.Length : i];
            y = keep * (y + x - before);
            before = x;
            if (i >= 0) samples[i] = y;
        }
    }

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
