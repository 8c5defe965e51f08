/*
 * Holds the arithmetic on runs of samples that the instruments, recipes and performances share.
 * All of it works in place on the caller's span, and the public Add cuts a note into pieces that
 * fit before the private one sums them, a vector at a time.
 */
using System.Numerics;

namespace Mossmere.Stage;

/// Small sums over many samples.
static class Samples
{
    /// <summary>
    /// A factor for amplitude: 20 dB is 10 times, -6 dB about half.
    /// </summary>
    public static float Gain(float db) => MathF.Pow(10, db / 20);

    public static float Peak(ReadOnlySpan<float> samples)
    {
        var peak = 0f;
        foreach (var sample in samples) peak = Math.Max(peak, Math.Abs(sample));
        return peak;
    }

    public static void Scale(Span<float> samples, float gain)
    {
        foreach (ref var sample in samples) sample *= gain;
    }

    /// <summary>
    /// Half a cosine from 0 up towards 1, so the first sample becomes silent. Count may be 0 but
    /// not more than the length.
    /// </summary>
    public static void Rise(Span<float> samples, int count)
    {
        for (var i = 0; i < count; i++) samples[i] *= .5f - .5f * MathF.Cos(MathF.PI * i / count);
    }

    public static void Fall(Span<float> samples, int count)
    {
        for (var i = 0; i < count; i++) samples[^(i + 1)] *= .5f - .5f * MathF.Cos(MathF.PI * i / count);
    }

    /// Adds a note at a place; in a loop whatever passes the end comes in again at the start.
    public static void Add(Span<float> target, ReadOnlySpan<float> note, int at, float gain, bool loops)
    {
        // A loop of 100 samples with a note of 30 at 90 takes 10 at its end and 20 at its start.
        // Without looping, the second round finds no room and drops the rest. The place must not
        // be negative.
        while (note.Length > 0)
        {
            if (loops) at %= target.Length;
            var count = Math.Min(note.Length, target.Length - at);
            if (count <= 0) return;
            Add(target.Slice(at, count), note[..count], gain);
            note = note[count..];
            at += count;
        }
    }

    static void Add(Span<float> target, ReadOnlySpan<float> source, float gain)
    {
        var i = 0;
        for (var wide = Vector<float>.Count; i <= target.Length - wide; i += wide)
            (new Vector<float>(target[i..]) + gain * new Vector<float>(source[i..])).CopyTo(target[i..]);
        for (; i < target.Length; i++) target[i] += gain * source[i];
    }
}
