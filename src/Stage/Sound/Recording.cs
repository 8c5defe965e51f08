namespace Mossmere.Stage;

/// A finished sound at Sounds.Rate in one channel, or two side by side. One that loops runs from its end into its start.
/// Music is long: a sample takes eight bits, which is enough because every short stretch has a scale of its own.
sealed class Recording(int length, int channels, bool loops)
{
    public static readonly Recording Silence = new(0, 1, false);

    /// Samples that share a scale.
    const int Stretch = 64;

    readonly sbyte[] _samples = new sbyte[length * channels];
    readonly float[] _scales = new float[(length * channels + Stretch - 1) / Stretch];

    /// In samples a channel.
    public int Length => length;
    public int Channels => channels;
    public bool Loops => loops;
    public float Seconds => (float)length / Sounds.Rate;
    public int Bytes => _samples.Length + _scales.Length * sizeof(float);
    public float Peak => Samples.Peak(_scales) * sbyte.MaxValue;

    /// From -1 to 1; both channels take turns.
    public float this[int place] => _samples[place] * _scales[place / Stretch];

    /// Records from a place on, which must be the beginning of a stretch.
    public void Write(int at, ReadOnlySpan<float> left, ReadOnlySpan<float> right = default)
    {
        Span<float> stretch = stackalloc float[Stretch];
        for (int from = 0, count; from < left.Length; from += count)
        {
            count = Math.Min(Stretch / channels, left.Length - from);
            for (var i = 0; i < count; i++)
            {
                stretch[i * channels] = left[from + i];
                if (channels == 2) stretch[2 * i + 1] = right[from + i];
            }
            Write((at + from) * channels / Stretch, stretch[..(count * channels)]);
        }
    }

    void Write(int number, ReadOnlySpan<float> stretch)
    {
        var scale = _scales[number] = Samples.Peak(stretch) / sbyte.MaxValue;
        if (scale > 0)
            for (var i = 0; i < stretch.Length; i++) _samples[number * Stretch + i] = (sbyte)MathF.Round(stretch[i] / scale);
    }

    public void Amplify(float gain) => Samples.Scale(_scales, gain);

    /// Fades at the end.
    public void Fall(float seconds) => Samples.Fall(_scales, (int)(seconds * Sounds.Rate) * channels / Stretch);

    public float[] Channel(int number)
    {
        var result = new float[length];
        for (var i = 0; i < length; i++) result[i] = this[i * channels + number];
        return result;
    }
}
