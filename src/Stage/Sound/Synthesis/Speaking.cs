namespace Mossmere.Stage;

/// Throats of people, animals and fairies: a buzz and breath through four moving resonances. It says what is spelt.
static class Speaking
{
    /// One letter: the first three resonances of a grown-up's mouth, how much buzz and breath, how long beside the others.
    sealed record Letter(float F1, float F2, float F3, float Buzz, float Breath, float Time);

    // A letter without resonances is breathed or kept silent with the mouth of the one that follows.
    static readonly Dictionary<char, Letter> _letters = new()
    {
        ['a'] = new(780, 1250, 2600, 1, 0, 1), ['e'] = new(480, 1900, 2550, 1, 0, 1), ['i'] = new(300, 2250, 3000, 1, 0, 1),
        ['o'] = new(480, 850, 2500, 1, 0, 1), ['u'] = new(330, 750, 2300, 1, 0, 1), ['A'] = new(680, 1700, 2450, 1, 0, 1),
        ['@'] = new(500, 1400, 2500, 1, 0, 1), ['m'] = new(250, 1050, 2200, .4f, 0, .6f), ['n'] = new(270, 1500, 2500, .4f, 0, .6f),
        ['w'] = new(300, 650, 2200, .6f, 0, .35f), ['y'] = new(280, 2250, 3000, .7f, 0, .35f), ['l'] = new(360, 1150, 2700, .6f, 0, .4f),
        ['r'] = new(430, 1150, 1700, .8f, .05f, .6f), ['f'] = new(900, 1900, 3200, 0, .35f, .5f), ['s'] = new(1900, 2900, 4200, 0, .3f, .5f),
        ['b'] = new(250, 800, 2200, .08f, 0, .25f), ['p'] = new(350, 900, 2300, 0, 0, .2f), ['t'] = new(400, 1800, 2700, 0, .1f, .2f),
        ['k'] = new(500, 1700, 2500, 0, 0, .2f), ['h'] = new(0, 0, 0, 0, .5f, .5f), ['-'] = new(0, 0, 0, 0, 0, .7f),
    };

    public static bool CanSay(string text) => text.All(_letters.ContainsKey);

    public static Span<float> Play(Note note, Scratch scratch)
    {
        var settings = note.Settings;
        var word = (note.Say == "" ? "a" : note.Say).Select(letter => _letters[letter]).ToArray();
        float size = settings["size", 1], air = settings["breath"], rough = settings["rough"], shake = settings["shake"], total = word.Sum(letter => letter.Time);
        var result = scratch.Take(note.Length);
        var noise = new Noise(note.Seed);
        Resonance r1 = default, r2 = default, r3 = default, r4 = default;
        r4.Tune(3600 / size, 300 / size);
        float soften = Follow.Hz(settings["tilt"] * note.Bright * (.5f + .7f * note.Strength)), lips = Follow.Seconds(.0126f);
        // The mouth moves as slowly as the sound is long.
        var glide = 32 / Math.Clamp(.07f * result.Length, .016f * Sounds.Rate, .09f * Sounds.Rate);
        var at = 0;
        float end = word[0].Time / total, buzz = 0, breath = 0, phase = 0, step = 0, weak = 0, level = 1, source = 0;
        var (f1, f2, f3) = Mouth(word, 0);
        for (var i = 0; i < result.Length; i++)
        {
            if ((i & 31) == 0)
            {
                float part = (float)i / result.Length, sway = MathF.Sin(MathF.Tau * shake * i / Sounds.Rate);
                while (part >= end && at < word.Length - 1) end += word[++at].Time / total;
                var (to1, to2, to3) = Mouth(word, at);
                f1 += (to1 - f1) * glide;
                f2 += (to2 - f2) * glide;
                f3 += (to3 - f3) * glide;
                // High voices open the mouth until its first resonance reaches their pitch.
                var hz = note.PitchAt(part) * (1 + .035f * sway + .006f * noise.Next());
                r1.Tune(Math.Max(f1 / size, hz), 70 / size + 20);
                r2.Tune(f2 / size, 100 / size + 20);
                r3.Tune(f3 / size, 170 / size);
                step = hz / Sounds.Rate;
                level = shake > 0 ? .82f - .18f * sway : 1;
            }
            buzz += (word[at].Buzz - buzz) * lips;
            breath += (word[at].Breath + air * word[at].Buzz - breath) * lips;
            phase += step;
            if (phase >= 1)
            {
                // A rough throat swallows and delays some of its pulses.
                weak = rough * MathF.Abs(noise.Next());
                phase -= 1 + .12f * weak * MathF.Abs(noise.Next());
            }
            var x = noise.Next() * breath * (buzz > .2f ? .4f + .6f * phase : 1) - Saw(phase, step) * buzz * (1 - .8f * weak);
            source += (x - source) * soften;
            result[i] = level * r4.Pass(r3.Pass(r2.Pass(r1.Pass(source))));
        }
        Note.Shape(result, settings["attack"], settings["release"]);
        return result;
    }

    static (float, float, float) Mouth(Letter[] word, int at)
    {
        for (var i = at; i < word.Length; i++)
            if (word[i].F1 > 0) return (word[i].F1, word[i].F2, word[i].F3);
        var last = Array.FindLast(word, static letter => letter.F1 > 0) ?? _letters['@'];
        return (last.F1, last.F2, last.F3);
    }

    /// A saw wave whose corner is rounded, so that high voices do not ring false.
    static float Saw(float phase, float step)
    {
        var saw = 2 * phase - 1;
        if (phase >= 0 && phase < step) { var t = phase / step; saw -= t + t - t * t - 1; }
        else if (phase > 1 - step) { var t = (phase - 1) / step; saw -= t * t + t + t + 1; }
        return saw;
    }
}
