namespace Mossmere.Stage;

enum InstrumentKind { Struck, String, Blown, Air, Drop, Voice }

sealed record Instrument(string Name, InstrumentKind Kind, InstrumentSettings Settings)
{
    /// Rings on by itself, however short the touch.
    public bool RingsOut => Kind is InstrumentKind.Struck or InstrumentKind.String;

    /// Goes on for as long as it is told to.
    public bool IsHeld => Kind is InstrumentKind.Blown or InstrumentKind.Air or InstrumentKind.Voice;

    /// Plays a note. All instruments are equally strong: short ones peak at 1, held ones at a half.
    public Span<float> Play(Note note, Scratch scratch)
    {
        var samples = Kind switch
        {
            InstrumentKind.Struck => Ringing.Struck(note, scratch),
            InstrumentKind.String => Ringing.Plucked(note, scratch),
            InstrumentKind.Blown => Blowing.Play(note, scratch),
            InstrumentKind.Air => Rustling.Play(note, scratch),
            InstrumentKind.Drop => Dripping.Play(note, scratch),
            _ => Speaking.Play(note, scratch),
        };
        Samples.Scale(samples, (IsHeld ? .5f : 1) / (Samples.Peak(samples) + 1e-6f));
        return samples;
    }
}
