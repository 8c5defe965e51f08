/*
 * Makes noise-like sounds from a steady stream or single grains of noise. Play sends each sample
 * through a set of bands, smooths the sum twice and lets a slow gust vary its level, then gives it
 * a soft start and end. The pitch curve moves the bands or, for even grains, the pace. The samples
 * lie in the scratch until its next Take.
 */
namespace Mossmere.Stage;

/// Rustling, brushing, blowing, creaking: noise through bands, whole or torn into grains.
static class Rustling
{
    public static Span<float> Play(Note note, Scratch scratch)
    {
        var settings = note.Settings;
        var result = scratch.Take(note.Length);
        var noise = new Noise(note.Seed);
        var bands = settings.List("bands");
        var filters = new Band[bands.Length];
        // Fewer grains are made louder to keep the energy level: a quarter as many come out twice
        // as high.
        float grain = settings["grain"], even = settings["even"], grainLevel = MathF.Sqrt(Sounds.Rate / Math.Max(grain, 1)) * .5f;
        float wait = 0, soft = 0, softer = 0, keep = 1, gust = 1, aim = 1, pace = 1;
        for (var i = 0; i < result.Length; i++)
        {
            // Tuning for each sample would be costly, so it is done every 64. The first pass does
            // it too, which the filters need before they are used.
            if ((i & 63) == 0)
            {
                var hz = note.PitchAt((float)i / result.Length) * note.Bright;
                // Wood that creaks or a wheel that ticks keeps its tone: a glide makes it go faster or slower.
                if (even > .5f) (hz, pace) = (note.Pitch[0] * note.Bright, MathF.Pow(hz / (note.Pitch[0] * note.Bright), 3));
                for (var b = 0; b < bands.Length; b++) filters[b].Tune(Math.Min(hz * bands[b][0], 12000), settings["q", 1]);
                keep = Follow.Hz(Math.Min(hz * 2.2f, 6000));
                if ((i & 2047) == 0) aim = .75f + .5f * MathF.Abs(noise.Next());
                gust += (aim - gust) * .06f;
            }
            var x = 0f;
            if (grain == 0) x = noise.Next();
            else if (--wait <= 0)
            {
                // With "even" at 1 the gaps are equal; towards 0 they scatter as chance events do.
                // Pace is the cube of the glide, so an octave up ticks 8 times as fast.
                wait = Sounds.Rate / (grain * pace) * (even + (1 - even) * -MathF.Log(.001f + .999f * MathF.Abs(noise.Next())));
                x = grainLevel * (even > .5f ? .8f + .2f * noise.Next() : noise.Next());
            }
            var y = 0f;
            for (var b = 0; b < filters.Length; b++) y += bands[b][1] * filters[b].Pass(x);
            soft += (y - soft) * keep;
            softer += (soft - softer) * keep;
            result[i] = softer * gust;
        }
        Note.Shape(result, settings["attack"], settings["release"]);
        return result;
    }
}
