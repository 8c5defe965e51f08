/*
 * Holds the built-in instruments as a text table and parses it once, when the class is first used.
 * A row is a name, a kind and then settings, each a word followed by its numbers. Parse makes one
 * Instrument of a row, and Find looks it up by name. From there Instrument.Play picks the player
 * by kind, and that player asks for its settings by word, so a word in the table has an effect
 * only where some code reads it.
 */
namespace Mossmere.Stage;

/// The orchestra.
static class Instruments
{
    // Struck things: modes are ratio:level:ring, ring in seconds (to -60 dB) at the pitch named.
    // Strings make their own modes. Blown things: tone is the level of each harmonic.
    // Air is noise through bands (ratio:level), torn into grains per second.
    const string Table = """
        wood     struck modes 1:1:.11 2.57:.4:.07 4.6:.16:.04 pitch 700 mallet 2600 knock .3 touch 1.5 spread .6
        box      struck modes 1:1:.2 1.58:.5:.14 2.24:.35:.1 3.2:.2:.07 pitch 190 mallet 900 knock .5 touch 2 spread .6
        stone    struck modes 1:1:.07 1.83:.6:.06 2.74:.4:.045 4.1:.2:.03 pitch 620 mallet 2600 knock .6 touch 1.5 spread 1
        cup      struck modes 1:1:.35 2.1:.3:.2 3.8:.2:.12 5.9:.05:.08 pitch 1250 mallet 3500 knock .15 touch 1.5 spread .8
        glass    struck modes 1:1:1.1 2.32:.35:.7 4.25:.14:.4 6.63:.05:.2 pitch 1050 mallet 3600 knock .05 touch 2.5 spread .3
        tin      struck modes 1:1:.22 1.47:.6:.2 2.76:.4:.15 3.9:.25:.12 5.4:.12:.08 pitch 900 mallet 3800 knock .2 touch 1.5 spread 1
        bell     struck modes .5:.3:2.4 1:1:1.8 1.2:.3:1.2 1.5:.18:1 2:.45:1 2.67:.12:.6 4:.05:.35 pitch 784 mallet 2600 knock .04 touch 3
        chime    struck modes 1:1:1.5 2.756:.16:.6 5.4:.03:.25 pitch 1568 mallet 4200 knock .02 touch 3
        marimba  struck modes 1:1:1.1 3.93:.2:.22 9.3:.06:.07 pitch 262 mallet 2400 knock .14 touch 2.5
        kalimba  struck modes 1:1:1.9 2:.1:.9 3:.04:.6 5.42:.26:.22 8.9:.1:.09 pitch 392 mallet 5200 knock .15 touch 1.5
        celesta  struck modes 1:1:1.7 2:.08:.8 4.02:.22:.4 8.1:.07:.15 pitch 523 mallet 5200 knock .05 touch 2.5
        drum     struck modes 1:1:.35 1.59:.4:.2 2.14:.25:.15 2.65:.12:.1 pitch 150 mallet 700 knock .35 touch 3 spread .5
        harp     string ring 2.6 harmonics 16 pick .31 mallet 5200 touch 1.5 knock .05 pitch 262
        guitar   string ring 2 harmonics 16 pick .23 mallet 4200 touch 1.5 damp .25 knock .08 pitch 262
        ukulele  string ring .95 harmonics 12 pick .26 mallet 4600 touch 1.5 damp .2 knock .1 pitch 330
        pizz     string ring .5 harmonics 12 pick .24 mallet 2100 touch 3 knock .06 pitch 196
        bass     string ring 1.5 harmonics 10 pick .33 mallet 600 touch 5 damp .12 pitch 82
        piano    string ring 3.4 harmonics 14 pick .12 mallet 1900 touch 3 stiff .0004 pair .35 damp .3 knock .05 pitch 262
        flute    blown tone 1 .3 .1 .05 .02 attack .07 release .1 vibrato 5 .12 breath .05 pitch 587
        ocarina  blown tone 1 .12 .16 .04 .05 attack .05 release .09 vibrato 4.6 .1 breath .05 pitch 587
        whistle  blown tone 1 .04 .015 attack .012 release .03 breath .02 pitch 1800
        clarinet blown tone 1 .04 .38 .05 .17 .05 .06 .02 attack .05 release .09 vibrato 4.5 .05 breath .015 pitch 294
        squeeze  blown tone 1 .55 .4 .3 .2 .14 .09 .05 attack .07 release .1 chorus 2 5 pitch 294
        strings  blown tone 1 .5 .3 .2 .12 .07 .04 attack .45 release .6 chorus 3 7 vibrato 4.8 .06 pitch 262
        hum      blown tone 1 .45 .12 .05 .05 .02 attack .35 release .5 chorus 3 8 vibrato 4.6 .12 breath .02 pitch 294
        air      air bands 1:1 attack .06 release .12 q .8 pitch 900 for .3
        cloth    air bands 1:1 2.4:.35 attack .05 release .12 q .6 grain 1400 pitch 900 for .2
        paper    air bands 1:1 1.9:.6 attack .01 release .1 q 1.1 grain 420 pitch 1900 for .25
        leaves   air bands 1:1 1.7:.5 attack .03 release .2 q 1.2 grain 260 pitch 2500 for .4
        sand     air bands 1:1 1.8:.4 attack .04 release .15 q .7 grain 2600 pitch 2100 for .3
        crunch   air bands 1:1 2.1:.6 3.3:.25 attack .004 release .09 q 2 grain 130 pitch 950 for .12
        crackle  air bands 1:1 2.3:.5 attack .05 release .3 q 2.5 grain 16 pitch 1000 for 1
        creak    air bands 1:1 2.2:.6 3.4:.3 attack .06 release .1 q 9 grain 45 even .85 pitch 420 for .4
        purr     air bands 1:1 2.6:.35 attack .15 release .25 q 1.6 grain 25 even .93 pitch 170 for 1
        tick     air bands 1:1 2.2:.4 attack .002 release .03 q 5 grain 14 even 1 pitch 1300 for 1
        drop     drop ring .09 rise 1.1 touch 2 spread 5 pitch 750
        voice    voice size 1 rough 0 shake 0 breath .08 tilt 2200 attack .03 release .07 pitch 260 for .4
        """;

    /// <summary>
    /// Must stand above Settings, which is built from it: static fields are initialised in the
    /// order they are written. A name used twice or a row that cannot be parsed throws here, and
    /// then the whole class is unusable for the rest of the run, not just that row.
    /// </summary>
    static readonly Dictionary<string, Instrument> _known = Table.Split('\n').Select(Parse).ToDictionary(instrument => instrument.Name);

    /// Every word that can be set, so that a misspelt one is a fault.
    public static readonly HashSet<string> Settings = [.. _known.Values.SelectMany(instrument => instrument.Settings.Words)];

    public static IEnumerable<string> Names => _known.Keys;

    /// <summary>
    /// Gives null for an unknown name; case counts. The instrument is shared by whoever asks for
    /// it, so calling Set on its settings would change it for them all. Variations belong in a new
    /// InstrumentSettings that has these as its basis.
    /// </summary>
    public static Instrument? Find(string name) => _known.GetValueOrDefault(name);

    /// <summary>
    /// For "squeeze blown ... chorus 2 5 pitch 294" it makes a Blown instrument in which "chorus"
    /// holds [[2], [5]] and "pitch" holds [[294]]. The indexer then reads chorus as 2, and Second
    /// reads it as 5.
    /// </summary>
    static Instrument Parse(string line)
    {
        var words = Words.Of(line);
        var settings = new InstrumentSettings();
        // The first two words are name and kind, so settings begin at the third. Each round takes
        // one setting with its numbers and goes on where they stopped.
        for (int i = 2, end; i < words.Length; i = end)
        {
            // Only a leading letter starts a new setting, so values such as ".3" or "1:1:.11" are
            // gathered under the word before them. A setting name must therefore begin with a
            // letter, and a value must not.
            for (end = i + 1; end < words.Length && !char.IsLetter(words[end][0]); end++) { }
            // Each value becomes an array of its own, split at the colons: "modes 1:1:.2
            // 1.58:.5:.14" gives [[1, 1, .2], [1.58, .5, .14]]. A word with no numbers gets an
            // empty list, which reads as if it were not set but still counts as known. If a word
            // comes twice in a row of the table, the later one wins.
            settings.Set(words[i], [.. words[(i + 1)..end].Select(word => word.Split(':').Select(Words.Number).ToArray())]);
        }
        // The kind is matched to InstrumentKind by name whatever its case, so renaming a member
        // there means changing the table as well; an unknown kind throws.
        return new(words[0], Enum.Parse<InstrumentKind>(words[1], ignoreCase: true), settings);
    }
}
