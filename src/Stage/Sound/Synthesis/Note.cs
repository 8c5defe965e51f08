namespace Mossmere.Stage;

/// One note: a pitch (or a line of pitches to glide along), how long it is held and how it is played.
sealed record Note(float[] Pitch, float Seconds, float Strength, float Ring, float Bright, InstrumentSettings Settings, int Seed, string Say = "")
{
    public int Length => Math.Max(64, (int)(Seconds * Sounds.Rate));

    /// The pitch at a part (0 to 1) of the note, gliding smoothly from one named pitch to the next.
    public float PitchAt(float part)
    {
        if (Pitch.Length == 1) return Pitch[0];
        var place = Math.Clamp(part, 0, 1) * (Pitch.Length - 1);
        var from = Math.Min((int)place, Pitch.Length - 2);
        var way = place - from;
        way = way * way * (3 - 2 * way);
        return Pitch[from] * MathF.Pow(Pitch[from + 1] / Pitch[from], way);
    }

    /// Soft rise and fall for held sounds.
    public static void Shape(Span<float> samples, float attack, float release)
    {
        var rise = Math.Min(Math.Max(52, (int)(attack * Sounds.Rate)), samples.Length / 2);
        Samples.Rise(samples, rise);
        Samples.Fall(samples, Math.Min(Math.Max(218, (int)(release * Sounds.Rate)), samples.Length - rise));
    }
}

/// The samples of a note in the making; the next note is made in the same place.
sealed class Scratch : IDisposable
{
    Tape _tape = new(Sounds.Rate);
    int _length;

    public Span<float> Samples => _tape.Samples[.._length];

    public Span<float> Take(int length)
    {
        if (length > _tape.Samples.Length)
        {
            Dispose();
            _tape = new(length * 5 / 4);
        }
        _length = length;
        Samples.Clear();
        return Samples;
    }

    public void Dispose() => _tape.Dispose();
}
