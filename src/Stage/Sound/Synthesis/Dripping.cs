/*
 * Writes a single decaying sine whose pitch climbs steadily, sample by sample, into a scratch
 * buffer as long as its ring.
 */
namespace Mossmere.Stage;

/// A bubble of air in water: a short sine that rises as it fades.
static class Dripping
{
    public static Span<float> Play(Note note, Scratch scratch)
    {
        var settings = note.Settings;
        // Lower drops ring longer: an octave below the set pitch, about 1.5 times as long.
        var ring = settings["ring"] * MathF.Pow(settings["pitch"] / note.Pitch[0], .6f) * note.Ring;
        var result = scratch.Take((int)(ring * Sounds.Rate));
        // The fade reaches a thousandth, -60 dB, at the end; touch turns from milliseconds into
        // samples.
        float fade = MathF.Exp(-6.9f / result.Length), touch = settings["touch"] * .001f * Sounds.Rate, rise = settings["rise"] / result.Length;
        float phase = 0, level = 1;
        for (var i = 0; i < result.Length; i++)
        {
            phase += note.Pitch[0] * (1 + rise * i) / Sounds.Rate;
            result[i] = level * Math.Min(1, i / touch) * MathF.Sin(MathF.Tau * phase);
            level *= fade;
        }
        return result;
    }
}
