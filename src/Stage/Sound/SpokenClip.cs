/*
 * Decodes a Vorbis file into a mono recording at Sounds.Rate that does not loop. Read collects the
 * interleaved samples, and Resample picks out the first channel while it changes the rate.
 */
using NVorbis;

namespace Mossmere.Stage;

/// Spoken lines come as small compressed clips.
static class SpokenClip
{
    public static Recording Read(string path)
    {
        using var reader = new VorbisReader(path);
        var samples = new float[reader.TotalSamples * reader.Channels];
        // One call may bring fewer samples than asked for, so it reads on; if the stream ends
        // early, the rest stays silent.
        for (int at = 0, count; at < samples.Length; at += count)
            if ((count = reader.ReadSamples(samples, at, samples.Length - at)) == 0) break;
        samples = Resample(samples, reader.Channels, reader.SampleRate);
        var result = new Recording(samples.Length, 1, false);
        result.Write(0, samples);
        return result;
    }

    /// A smooth curve through the first channel's samples, read at our own pace.
    static float[] Resample(float[] samples, int channels, int rate)
    {
        var length = samples.Length / channels;
        // The curve reaches one sample back and two ahead, so the end samples repeat beyond the
        // edges.
        float At(int i) => samples[Math.Clamp(i, 0, length - 1) * channels];
        // Multiplied as long, since an int would overflow beyond 44739 samples.
        var result = new float[(long)length * Sounds.Rate / rate];
        for (var i = 0; i < result.Length; i++)
        {
            var place = (double)i * rate / Sounds.Rate;
            var from = (int)place;
            var t = (float)(place - from);
            float a = At(from - 1), b = At(from), c = At(from + 1), d = At(from + 2);
            // A cubic through four samples that meets b at t = 0 and c at t = 1, so neighbouring
            // pieces join without a step.
            result[i] = b + .5f * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));
        }
        return result;
    }
}
