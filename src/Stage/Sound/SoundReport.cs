/*
 * Measures a recording and names its defects. The constructor does all the work in order: it mixes
 * the channels to mono, fills in the measurements, and then lets Faults judge them together with
 * the raw samples. Spectrum cuts the mono mix into windowed blocks and passes each through
 * Transform, which works in place. The limits in Faults are tied to these measurements, so a
 * change to how one is taken shifts the verdicts too. SoundSource.Check turns a non-empty Defects
 * into a ContentFault.
 */
using System.Numerics;

namespace Mossmere.Stage;

/// What the ear cannot be asked: the numbers of a sound, and what is wrong with it.
public sealed class SoundReport
{
    const int Size = 2048;

    public float Seconds { get; }
    /// In dB below the loudest there can be.
    public float Peak { get; }
    /// In LUFS, the whole without its silences.
    public float Loudness { get; }
    /// In LUFS, the loudest 0.2 seconds.
    public float Loudest { get; }
    /// The middle of the spectrum in Hz, by power.
    public float Centre { get; }
    /// The share of its power above 5 kHz.
    public float High { get; }
    /// Empty when all is well.
    public string Defects { get; }

    internal SoundReport(Recording recording)
    {
        float[][] channels = [.. Enumerable.Range(0, recording.Channels).Select(recording.Channel)];
        var mono = channels.Length == 1 ? channels[0] : [.. channels[0].Zip(channels[1], static (left, right) => (left + right) / 2)];
        // A block of silence stands in for an empty sound, because Average and the first and last
        // sample in Faults would throw on an empty array.
        if (mono.Length == 0) mono = new float[Size];
        Seconds = recording.Seconds;
        // The small addend keeps the logarithm finite: full silence gives -120 dB.
        Peak = 20 * MathF.Log10(recording.Peak + 1e-6f);
        (Loudness, Loudest) = (Stage.Loudness.Of(recording, whole: true), Stage.Loudness.Of(recording, whole: false));
        (Centre, High) = Spectrum(mono);
        // Must stay last: Faults reads Peak, Centre, High and Seconds, and Join runs the iterator
        // to its end here.
        Defects = string.Join(", ", Faults(mono, recording));
    }

    IEnumerable<string> Faults(float[] samples, Recording recording)
    {
        if (Peak < -40) yield return "silent";
        if (Peak > -1) yield return "clips";
        if (MathF.Abs(samples.Average()) > .003f) yield return "off centre";
        if (Centre > 4500 || High > .25f) yield return "shrill";
        if (recording.Loops && SeamClicks(samples)) yield return "seam clicks";
        // A loop has no audible start or end, so the remaining checks are only for sounds that
        // play once.
        if (recording.Loops) yield break;
        // The first sample may grow with the peak: at a peak of .5 it may reach .011.
        if (MathF.Abs(samples[0]) > .02f * Samples.Peak(samples) + .001f) yield return "start clicks";
        if (MathF.Abs(samples[^1]) > .005f) yield return "end clicks";
        if (Seconds > 6 && recording.Channels == 1) yield return "too long";
    }

    /// The step over the seam must be no larger than the steps around it.
    static bool SeamClicks(float[] samples)
    {
        // Takes the largest of 399 steps at each end, so a loop needs at least 400 samples. With a
        // largest step of .01, the seam may jump by .017.
        var around = 0f;
        for (var i = 1; i < 400; i++)
            around = Math.Max(around, Math.Max(MathF.Abs(samples[i] - samples[i - 1]), MathF.Abs(samples[^i] - samples[^(i + 1)])));
        return MathF.Abs(samples[0] - samples[^1]) > around * 1.5f + .002f;
    }

    static (float Centre, float High) Spectrum(float[] samples)
    {
        double power = 0, moment = 0, high = 0;
        var block = new Complex[Size];
        // Blocks overlap by half up to about 204800 samples; beyond that the hop grows, which
        // holds the work near 200 blocks however long the sound is.
        for (int start = 0, hop = Math.Max(Size / 2, samples.Length / 200); start < samples.Length; start += hop)
        {
            // The raised cosine brings the block to zero at its edges, so that the cut does not
            // show up as false high tones. Past the end the block is filled with zeros.
            for (var i = 0; i < Size; i++)
                block[i] = start + i < samples.Length ? samples[start + i] * (.5 - .5 * Math.Cos(Math.Tau * i / Size)) : 0;
            Transform(block);
            // Bin 0 is the constant offset, and the upper half mirrors the lower for real input. A
            // bin is 48000 / 2048 = 23.4 Hz wide, so High counts from bin 214, at 5016 Hz.
            for (var k = 1; k < Size / 2; k++)
            {
                double part = block[k].Real * block[k].Real + block[k].Imaginary * block[k].Imaginary, hz = (double)k * Sounds.Rate / Size;
                power += part;
                moment += part * hz;
                if (hz > 5000) high += part;
            }
        }
        return power == 0 ? (0, 0) : ((float)(moment / power), (float)(high / power));
    }

    /// The fast Fourier transform.
    static void Transform(Complex[] x)
    {
        // Puts the values in bit-reversed order, which the merging below relies on; the length
        // must be a power of two. j counts with its bits mirrored: of 8 places, 1 swaps with 4 and
        // 3 with 6. The test i < j keeps a pair from being swapped back.
        for (int i = 1, j = 0; i < x.Length; i++)
        {
            var bit = x.Length >> 1;
            for (; (j & bit) != 0; bit >>= 1) j ^= bit;
            j ^= bit;
            if (i < j) (x[i], x[j]) = (x[j], x[i]);
        }
        // Merges neighbouring transforms of half the size into one, until a single one spans the
        // array.
        for (var size = 2; size <= x.Length; size *= 2)
        {
            var turn = Complex.FromPolarCoordinates(1, -Math.Tau / size);
            for (var start = 0; start < x.Length; start += size)
            {
                var w = Complex.One;
                for (var i = 0; i < size / 2; i++, w *= turn)
                {
                    var (a, b) = (x[start + i], x[start + i + size / 2] * w);
                    (x[start + i], x[start + i + size / 2]) = (a + b, a - b);
                }
            }
        }
    }
}
