/*
 * Makes struck and plucked sounds by adding up sines that fade. Struck takes its modes from a
 * table in the settings, Plucked works them out from the harmonics of a string, and both hand them
 * to Ring. Ring settles the length, takes the samples from the scratch, lets Add put in each mode
 * and Knock the thud, and shapes both ends last. The result lies in the scratch and lasts until
 * its next Take.
 */
using System.Numerics;

namespace Mossmere.Stage;

/// Things that are hit or plucked and ring out: a sum of fading sines.
static class Ringing
{
    /// One fading sine; ring is the time to -60 dB.
    readonly record struct Mode(float Hz, float Level, float Ring);

    public static Span<float> Struck(Note note, Scratch scratch)
    {
        var settings = note.Settings;
        // Lower notes ring longer: an octave below the "pitch" setting, about 1.46 times as long.
        float pitch = note.Pitch[0], ring = MathF.Pow(settings["pitch"] / pitch, .55f) * note.Ring;
        return Ring(note, scratch, [.. settings.List("modes").Select(mode => new Mode(pitch * mode[0], mode[1], mode[2] * ring))]);
    }

    public static Span<float> Plucked(Note note, Scratch scratch)
    {
        var settings = note.Settings;
        float pitch = note.Pitch[0], pair = settings["pair"];
        var ring = settings["ring"] * MathF.Pow(settings["pitch"] / pitch, .45f) * note.Ring;
        var modes = new List<Mode>();
        for (var k = 1; k <= settings["harmonics"]; k++)
        {
            // Stiffness pushes the upper harmonics sharp, more so the higher they are: with
            // "stiff" at .0001 the tenth lies about half a percent above ten times the pitch.
            var hz = pitch * k * MathF.Sqrt(1 + settings["stiff"] * k * k);
            // Where the string is picked decides which harmonics sound: at .5, its middle, the
            // even ones vanish. Higher ones also fade faster, the eleventh in a quarter of the
            // time.
            float level = MathF.Abs(MathF.Sin(k * MathF.PI * settings["pick"])) / k, fade = ring / (1 + .3f * (k - 1));
            modes.Add(new(hz, level, fade));
            // A second sine slightly higher than the first beats slowly against it, as two strings
            // not quite in tune do.
            if (pair > 0) modes.Add(new(hz + pair * (1 + .2f * k), level * .6f, fade * 1.3f));
        }
        return Ring(note, scratch, modes);
    }

    static Span<float> Ring(Note note, Scratch scratch, List<Mode> modes)
    {
        var settings = note.Settings;
        // In hertz, the point where modes lose half their level. A harder stroke raises it and so
        // sounds brighter: strength .7 makes 3000 into about 3030.
        var mallet = settings["mallet", 3000] * (.45f + .8f * note.Strength) * note.Bright;
        modes.RemoveAll(static mode => mode.Hz > 11000);
        // The last tenth of the ring is too faint to hear; a damper ends it sooner.
        float length = Math.Clamp(modes.Max(static mode => mode.Ring) * .88f, .03f, 4.5f), damp = settings["damp"];
        // The damper counts only if it would end the sound before it fades by itself. Seconds of 0
        // means that nobody lets go, and the note rings out.
        var damped = damp > 0 && note.Seconds > 0 && note.Seconds + damp < length;
        var result = scratch.Take((int)((damped ? note.Seconds + damp : length) * Sounds.Rate));
        foreach (var mode in modes)
        {
            // After its own ring a mode is down 60 dB, so adding it further would be wasted work.
            var heard = result[..Math.Min(result.Length, (int)(mode.Ring * Sounds.Rate))];
            Add(heard, mode with { Level = mode.Level / (1 + mode.Hz * mode.Hz / (mallet * mallet)) });
        }
        if (settings["knock"] > 0) Knock(result, note.Seed, settings["knock"] * note.Strength, Math.Min(mallet, 2500));
        Samples.Rise(result, (int)(settings["touch", 2] * .001f * Sounds.Rate * (1.5f - .5f * note.Strength)));
        Samples.Fall(result, damped ? (int)(damp * Sounds.Rate) : result.Length / 4);
        return result;
    }

    /// Adds one fading sine, as many samples at a time as the machine can hold.
    static void Add(Span<float> result, Mode mode)
    {
        var wide = Vector<float>.Count;
        // The fade for one sample: e to the power of -6.9 is about .001, which is -60 dB, reached
        // after Ring seconds.
        float turn = MathF.Tau * mode.Hz / Sounds.Rate, fade = -6.9f / (mode.Ring * Sounds.Rate);
        Span<float> sines = stackalloc float[wide], cosines = stackalloc float[wide];
        for (var i = 0; i < wide; i++)
        {
            sines[i] = mode.Level * MathF.Exp(fade * i) * MathF.Sin(turn * i);
            cosines[i] = mode.Level * MathF.Exp(fade * i) * MathF.Cos(turn * i);
        }
        Vector<float> x = new(cosines), y = new(sines);
        // Turning and shrinking the pair by a whole vector's worth of samples gives the next block
        // without calling Sin or Exp again. Both x and y are needed for the turn, though only y is
        // heard.
        float cos = MathF.Exp(fade * wide) * MathF.Cos(turn * wide), sin = MathF.Exp(fade * wide) * MathF.Sin(turn * wide);
        // A remainder shorter than a vector gets nothing; there the mode has faded out or Ring's
        // closing Fall is almost at zero.
        for (var i = 0; i <= result.Length - wide; i += wide)
        {
            var to = result[i..];
            (new Vector<float>(to) + y).CopyTo(to);
            (x, y) = (cos * x - sin * y, sin * x + cos * y);
        }
    }

    /// The little thud of finger or mallet.
    static void Knock(Span<float> result, int seed, float level, float hz)
    {
        var noise = new Noise(seed);
        var band = new Band(hz * .5f, .7f);
        var fade = 1 - Follow.Seconds(.005f);
        foreach (ref var sample in result[..Math.Min(result.Length, 1600)])
        {
            sample += 2 * level * band.Pass(noise.Next());
            level *= fade;
        }
    }
}
