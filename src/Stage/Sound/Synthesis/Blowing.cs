/*
 * Plays a held note by reading a single-turn wave table at the note's pitch. Play builds the table
 * once with Wave, lets each AddPlayer add its own detuned reading to the same buffer, adds
 * filtered noise if there is breath, and shapes attack and release over the sum. The level is not
 * settled here: Instrument.Play scales the result to its peak.
 */
namespace Mossmere.Stage;

/// Held notes: one wave of the tone's harmonics, read by one or more slightly different players.
static class Blowing
{
    /// <summary>
    /// The two belong together: a 32-bit phase shifted right by 21 leaves 11 bits, which count
    /// exactly 2048 places. Change one and the other must follow.
    /// </summary>
    const int Size = 2048, Bits = 21;

    public static Span<float> Play(Note note, Scratch scratch)
    {
        var settings = note.Settings;
        // A short note gets a shorter attack, so that it still opens: at .1 seconds it is at most
        // .06.
        float release = settings["release"], attack = Math.Min(settings["attack"], note.Seconds * .5f + .01f);
        // The release comes after the note's own length. Players add to this buffer, so it has to
        // begin as silence.
        var result = scratch.Take(note.Length + (int)(release * Sounds.Rate));
        var wave = Wave(note);
        var players = (int)settings["chorus", 1];
        var random = new Random(note.Seed);
        for (var player = 0; player < players; player++)
        {
            // Spreads the players evenly in cents: "chorus 3 7" gives -7, 0 and +7. A single
            // player is kept apart, as players - 1 would divide by zero.
            var offset = players == 1 ? 1 : MathF.Pow(2, settings.Second("chorus") * (2f * player / (players - 1) - 1) / 1200);
            var sway = random.NextSingle() * MathF.Tau;
            AddPlayer(result, wave, note, offset, sway, players == 1 ? 0 : (uint)random.NextInt64(uint.MaxValue));
        }
        if (settings["breath"] is > 0 and var breath) Breathe(result, note, breath);
        Note.Shape(result, attack, release);
        return result;
    }

    /// <summary>
    /// Harmonics at 9000 Hz or more are left out, judged by the note's highest pitch, so a glide
    /// cannot carry them past it: at 3000 Hz only two remain. Softer or duller notes lose their
    /// upper harmonics faster, as the factor is raised to k - 1.
    /// </summary>
    static float[] Wave(Note note)
    {
        var wave = new float[Size];
        var tone = note.Settings.List("tone");
        for (var k = 1; k <= tone.Length && k * note.Pitch.Max() < 9000; k++)
        {
            var level = tone[k - 1][0] * MathF.Pow(.55f + .6f * note.Strength * note.Bright, k - 1);
            for (var i = 0; i < Size; i++) wave[i] += level * MathF.Sin(MathF.Tau * k * i / Size);
        }
        return wave;
    }

    /// <summary>
    /// Pitch and loudness are worked out once per 32 samples. The level moves by a 32nd of the
    /// difference each sample, so it does not jump between stretches. Vibrato depth is in
    /// semitones, .0578 being ln 2 / 12; it sets in at .18 seconds and is full at about .51.
    /// </summary>
    static void AddPlayer(Span<float> result, float[] wave, Note note, float offset, float sway, uint phase)
    {
        float vibrato = note.Settings["vibrato"], depth = note.Settings.Second("vibrato") * .0578f, level = .8f;
        for (var start = 0; start < result.Length; start += 32)
        {
            // A player slides into the note, lets it swell, and only then lets it tremble.
            float time = start / (float)Sounds.Rate, part = Math.Min(1, (float)start / note.Length);
            var tremble = depth * Math.Clamp((time - .18f) * 3, 0, 1) * MathF.Sin(sway + MathF.Tau * vibrato * time);
            var bend = 1 + tremble - (depth > 0 ? .01f * MathF.Exp(-time * 30) : 0);
            var louder = (.8f + .2f * MathF.Sin(MathF.PI * MathF.Sqrt(part)) + 8 * tremble - level) / 32;
            var step = (uint)(note.PitchAt(part) * offset * bend / Sounds.Rate * 4294967296f);
            // The phase is a turn of 2^32; its top bits are the place in the wave, the rest lies between two places.
            foreach (ref var sample in result.Slice(start, Math.Min(32, result.Length - start)))
            {
                var at = phase >> Bits;
                var here = wave[at];
                level += louder;
                sample += level * (here + (phase & (1 << Bits) - 1) * (1f / (1 << Bits)) * (wave[at + 1 & Size - 1] - here));
                phase += step;
            }
        }
    }

    /// <summary>
    /// The noise is centred an octave above the note's first pitch, but no higher than 3500 Hz.
    /// </summary>
    static void Breathe(Span<float> result, Note note, float level)
    {
        var noise = new Noise(note.Seed);
        var band = new Band(Math.Min(note.Pitch[0] * 2, 3500), 1.2f);
        foreach (ref var sample in result) sample += 2 * level * band.Pass(noise.Next());
    }
}
