namespace Mossmere.Stage;

/// A finished sound at Sounds.Rate in one channel, or two side by side. One that loops runs from its end into its start.
/// Music is long: a sample takes eight bits, which is enough because every short stretch has a scale of its own.
sealed class Recording
{
    public static readonly Recording Silence = new(0, 1, false);

    /// Samples that share a scale.
    const int Stretch = 64;

    readonly sbyte[] _samples;
    readonly float[] _scales;

    Recording(int length, int channels, bool loops)
    {
        (Length, Channels, Loops) = (length, channels, loops);
        _samples = new sbyte[length * channels];
        _scales = new float[(_samples.Length + Stretch - 1) / Stretch];
    }

    /// In samples a channel.
    public int Length { get; }
    public int Channels { get; }
    public bool Loops { get; }
    public float Seconds => (float)Length / Sounds.Rate;
    public int Bytes => _samples.Length + _scales.Length * sizeof(float);

    /// From -1 to 1; both channels take turns.
    public float this[int place] => _samples[place] * _scales[place / Stretch];

    public static Recording Of(Memory<float>[] channels, float gain, bool loops)
    {
        var result = new Recording(channels[0].Length, channels.Length, loops);
        Span<float> stretch = stackalloc float[Stretch];
        for (var i = 0; i < result._scales.Length; i++)
        {
            stretch = stretch[..Math.Min(Stretch, result._samples.Length - i * Stretch)];
            for (var c = 0; c < channels.Length; c++)
            {
                var channel = channels[c].Span[(i * Stretch / channels.Length)..];
                for (var at = c; at < stretch.Length; at += channels.Length) stretch[at] = Math.Clamp(channel[at / channels.Length] * gain, -1, 1);
            }
            result.Write(i, stretch);
        }
        return result;
    }

    void Write(int number, ReadOnlySpan<float> stretch)
    {
        var scale = _scales[number] = Samples.Peak(stretch) / sbyte.MaxValue;
        if (scale > 0)
            for (var i = 0; i < stretch.Length; i++) _samples[number * Stretch + i] = (sbyte)MathF.Round(stretch[i] / scale);
    }

    public float[] Channel(int number)
    {
        var result = new float[Length];
        for (var i = 0; i < Length; i++) result[i] = this[i * Channels + number];
        return result;
    }
}
