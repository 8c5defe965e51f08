namespace Mossmere.Stage;

/// A finished sound: 16 bit samples at Sounds.Rate in one channel, or two side by side. One that loops runs from its end into its start.
sealed class Recording(short[] samples, int channels, bool loops)
{
    public static readonly Recording Silence = new([], 1, false);

    /// In samples a channel.
    public int Length { get; } = samples.Length / channels;
    public int Channels => channels;
    public bool Loops => loops;
    public float Seconds => (float)Length / Sounds.Rate;
    public int Bytes => samples.Length * sizeof(short);
    public ReadOnlySpan<short> Samples => samples;

    public static Recording Of(Memory<float>[] channels, float gain, bool loops)
    {
        var samples = new short[channels[0].Length * channels.Length];
        for (var c = 0; c < channels.Length; c++)
        {
            var channel = channels[c].Span;
            for (var i = 0; i < channel.Length; i++)
                samples[i * channels.Length + c] = (short)MathF.Round(Math.Clamp(channel[i] * gain, -1, 1) * short.MaxValue);
        }
        return new(samples, channels.Length, loops);
    }

    public float[] Channel(int number)
    {
        var result = new float[Length];
        for (var i = 0; i < Length; i++) result[i] = samples[i * channels + number] / 32767f;
        return result;
    }
}
