/*
 * Reads a text of sound recipes and renders each to a recording. The constructor goes through the
 * text line by line, and Begin and ReadLayers fill the recipes, whose layers look up other recipes
 * through Earlier. Render then mixes the layers, adds the echoes of the room and finishes the
 * result. Mix calls itself for a layer that is a recipe; this ends because a recipe can refer only
 * to those begun before it.
 */
using System.Text;

namespace Mossmere.Stage;

/// One effect: layers that sound together, and the settings of the whole.
sealed class Recipe(string name, int line)
{
    public string Name => name;
    public int Line => line;
    public List<RecipeLayer> Layers { get; } = [];
    /// Against the usual loudness.
    public float Db { get; private set; }
    /// 0 dry, 10 usual, 35 a cave.
    public float Room { get; private set; } = 10;
    /// Seconds after which it runs into its own start; 0 = it ends.
    public float Loop { get; private set; }

    public void ReadSettings(string text)
    {
        var words = Words.Of(text);
        for (var i = 0; i < words.Length; i++)
        {
            string word = words[i];
            // Moves i on to the number, so that the loop does not take it for a setting.
            float Number() => ++i < words.Length ? Words.Number(words[i]) : throw new FormatException($"'{word}' wants a number");
            switch (word)
            {
                case "loud": Db = 3; break;
                case "quiet": Db = -3; break;
                case "faint": Db = -10; break;
                case "db": Db = Number(); break;
                case "room": Room = Number(); break;
                case "loop": Loop = Number(); break;
                default: throw new FormatException($"'{word}' is no setting of a whole sound{Near.Hint(word, ["loud", "quiet", "faint", "db", "room", "loop"])}");
            }
        }
    }
}

/// A book of recipes, "name: layer, layer | settings". A recipe may use an earlier one as a word; "*name" is only such a word.
sealed class RecipeBook
{
    const float Usual = -22;

    readonly Dictionary<string, Recipe> _recipes = [];

    /// The sounds to play.
    public IEnumerable<Recipe> Recipes => _recipes.Values.Where(static recipe => recipe.Name[0] != '*');

    /// A faulty recipe is left out of the book.
    public List<ContentFault> Faults { get; } = [];

    public RecipeBook(string file, string text)
    {
        Recipe? recipe = null;
        var number = 0;
        foreach (var raw in text.Split('\n'))
        {
            number++;
            var line = Words.WithoutComment(raw);
            if (line == "") continue;
            try
            {
                // A line that starts at the margin begins a recipe; an indented one adds to the
                // recipe begun last, or is passed over when a fault has set that to null.
                if (!char.IsWhiteSpace(line[0])) (recipe, line) = Begin(line, number);
                if (recipe is not null) ReadLayers(recipe, line);
            }
            catch (FormatException fault)
            {
                Faults.Add(new(file, number, fault.Message));
                // When Begin throws, recipe still holds the one before, which must stay in the
                // book; the line number tells the two apart.
                if (recipe?.Line == number) _recipes.Remove(recipe.Name);
                recipe = null;
            }
        }
    }

    (Recipe, string) Begin(string line, int number)
    {
        var colon = line.IndexOf(':');
        if (colon < 1) throw new FormatException("a recipe is NAME: LAYERS");
        var recipe = new Recipe(line[..colon], number);
        // The recipe enters the book before its layers are read, which is why Earlier has to rule
        // out the recipe itself.
        if (!_recipes.TryAdd(recipe.Name, recipe)) throw new FormatException($"{recipe.Name} is there twice");
        return (recipe, line[(colon + 1)..]);
    }

    void ReadLayers(Recipe recipe, string line)
    {
        var halves = line.Split('|');
        foreach (var part in halves[0].Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            recipe.Layers.Add(new(part, word => Earlier(word, recipe)));
        if (halves.Length > 1) recipe.ReadSettings(halves[1]);
    }

    Recipe Earlier(string word, Recipe than)
    {
        // A "*" name wins over a plain one, so a recipe "wind" can be built on "*wind" by the word
        // "wind".
        if ((_recipes.GetValueOrDefault("*" + word) ?? _recipes.GetValueOrDefault(word)) is { } found && found != than) return found;
        var known = Instruments.Names.Concat(_recipes.Keys.Select(static name => name.TrimStart('*')));
        throw new FormatException($"no instrument or earlier recipe is called '{word}'{Near.Hint(word, known)}");
    }

    public Recording Render(Recipe recipe)
    {
        var loops = recipe.Loop > 0;
        using var scratch = new Scratch();
        var dry = Mix(recipe, Seed(recipe.Name), 1, recipe.Loop, scratch);
        if (recipe.Room > 0)
        {
            var seconds = .3f + recipe.Room * .015f;
            // Room 10 gives .45 seconds of echo and .36 seconds more sound to hold it. A loop must
            // keep its length, so it gets no extra.
            var wet = new float[dry.Length + (loops ? 0 : (int)(seconds * .8f * Sounds.Rate))];
            dry.CopyTo(wet, 0);
            var echoes = new Echoes(seconds, recipe.Room * .006f);
            // A loop is let run in first, so that its seam is filled.
            if (loops) echoes.Answer(dry.AsSpan(Math.Max(0, dry.Length - (int)(seconds * 1.5f * Sounds.Rate))));
            echoes.Answer(dry, wet);
            dry = wet;
        }
        return Finishing.Finish(loops ? dry : Finishing.Trim(dry), loops, Usual + recipe.Db);
    }

    /// <summary>
    /// With a loop the result has its final length from the start and notes wrap round; with 0 it
    /// grows as needed and is cut to the end of the last sound. A recipe used as a layer comes
    /// through here with loop 0, so its own Db, Room and Loop are not applied.
    /// </summary>
    float[] Mix(Recipe recipe, int seed, float pitch, float loop, Scratch scratch)
    {
        var result = new float[(int)((loop > 0 ? loop : 1) * Sounds.Rate)];
        var end = 0;
        foreach (var layer in recipe.Layers)
        {
            // Each layer draws from its own seed, so a layer added at the end leaves the chance of
            // those before it as it was. Events, this loop and Note share the one random: another
            // order of draws gives another sound.
            var random = new Random(seed += 104729);
            foreach (var (time, curve) in layer.Events(random))
            {
                float gain = layer.Gain * (.88f + .12f * random.NextSingle()), shift = pitch * MathF.Pow(2, layer.By / 12);
                int at = (int)(time * Sounds.Rate), noteSeed = random.Next(1, int.MaxValue);
                // An instrument's samples may lie in the scratch, which the next note overwrites,
                // so they have to be added before the next turn of the loop.
                var samples = layer.Instrument is { } instrument
                    ? instrument.Play(layer.Note(curve, shift, random, noteSeed), scratch)
                    : Mix(layer.Recipe!, noteSeed, shift, 0, scratch);
                end = Math.Max(end, at + samples.Length);
                // Must come before Samples.Add, which drops what passes the end when it does not
                // loop.
                if (loop == 0 && end > result.Length) Array.Resize(ref result, end * 3 / 2);
                Samples.Add(result, samples, at, gain, loop > 0);
            }
        }
        if (loop == 0) Array.Resize(ref result, end);
        return result;
    }

    /// Chance is drawn by name, so that a sound is always the same.
    static int Seed(string name)
    {
        // An FNV-1a hash, as string.GetHashCode differs from one run of the program to the next.
        var hash = 2166136261;
        foreach (var letter in Encoding.UTF8.GetBytes(name)) hash = (hash ^ letter) * 16777619;
        return (int)(hash & 0xffffff);
    }
}
