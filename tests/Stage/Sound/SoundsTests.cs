/*
 * Checks playing, mixing and timing of sounds, and the messages for mistakes in recipes and
 * scores. Open writes a recipe file into a temporary folder and opens the theatre on it; the
 * constructor does so with two sounds, and some tests do it again with their own. Two things move
 * a sound on: the theatre's steps drive its end and its callbacks, while Mix draws the samples.
 * Hear does both in turn, and tests that only play or only mix use one of them alone.
 */
namespace Mossmere.Stage.Tests;

public sealed class SoundsTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("sounds").FullName;
    /// <summary>
    /// The callbacks of Wish write here in the order they are called, so a comparison checks order
    /// as well as number.
    /// </summary>
    readonly List<string> _seen = [];

    /// knock lasts a third of a second or so; hum is a loop of exactly half a second.
    public SoundsTests() => Open("""
        knock: wood 700 | room 0
        hum: hum C4 for .5 attack .05 release .05 | loop .5 room 0
        """);

    public void Dispose()
    {
        Theatre.Close();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>
    /// May be called again within a test: an existing folder is no error, and the recipe file is
    /// overwritten.
    /// </summary>
    void Open(string recipes)
    {
        Directory.CreateDirectory(Path.Combine(_folder, "sound"));
        File.WriteAllText(Path.Combine(_folder, "sound/effects.txt"), recipes);
        Theatre.Open(new(_folder, _folder));
    }

    SoundWish Wish(string name) => new() { Completed = () => _seen.Add($"{name} completed"), Ended = () => _seen.Add($"{name} ended") };

    /// The loudest sample of the next seconds, as the loudspeaker gets them beside the clock.
    static float Hear(float seconds)
    {
        var loudest = 0f;
        // Room for a sixtieth of a second, two floats for each moment. Hear(1) fills it 60 times,
        // with one step of the theatre before each.
        Span<float> frame = new float[Sounds.Rate / 60 * 2];
        for (var left = (int)(seconds * 60); left > 0; left--)
        {
            Theatre.Step();
            Sounds.Mix(frame);
            foreach (var sample in frame) loudest = Math.Max(loudest, Math.Abs(sample));
        }
        return loudest;
    }

    [Fact]
    public void A_sound_ends_by_the_clock_and_tells_how()
    {
        var length = Sounds.Length("effects/knock");
        // With its delay it ends at 1 + length. The waits below add up to length + .95, when it
        // must still play, and then to length + 1.05, when it must be over.
        var played = Sounds.Play("effects/knock", Wish("played") with { Delay = 1 });
        Sounds.Play("effects/knock", Wish("looped") with { Loop = true });
        var stopped = Sounds.Play("effects/knock", Wish("stopped"));
        var faded = Sounds.Play("effects/hum", Wish("faded") with { Loop = true });
        // An unknown name gives -1 and calls neither callback: "missing" turns up in none of the
        // lists below.
        Assert.Equal(-1, Sounds.Play("effects/knok", Wish("missing")));

        Sounds.Stop(stopped);
        Sounds.Stop(faded, fade: .5f);
        // Without a fade the end is told inside Stop, before the clock moves, and a stopped sound
        // ends without having completed. The faded one plays on until .5.
        Assert.Equal(["stopped ended"], _seen);
        Theatre.Play(.4f);
        Assert.True(Sounds.IsPlaying(faded));
        Theatre.Play(.6f + length - .05f);
        Assert.True(Sounds.IsPlaying(played));
        Theatre.Play(.1f);
        Assert.Equal(["stopped ended", "faded ended", "played completed", "played ended"], _seen);
        // The looped knock is still unheard of after many times its length: a loop does not end by
        // itself.
        Theatre.Play(5);
        Assert.Equal(4, _seen.Count);
    }

    [Fact]
    public void A_flat_hand_makes_no_bang()
    {
        Sounds.Length("effects/knock");
        float Touch(int fingers)
        {
            for (var i = 0; i < fingers; i++) Sounds.Play("effects/knock");
            return Hear(1);
        }
        // Five knocks in the same moment must be as loud as one. Hear(1) outlasts the knock, so
        // nothing of the first touch is left in the second.
        Assert.Equal(Touch(1), Touch(5), .001f);
    }

    [Fact]
    public void What_is_cut_off_and_said_again_at_once_is_heard()
    {
        Sounds.Length("effects/knock");
        var first = Sounds.Play("effects/knock");
        Theatre.Step();
        Sounds.Stop(first);
        // No step lies between the stop and this call, so the repeat must not be dropped in favour
        // of the one just cut off.
        Sounds.Play("effects/knock");
        Assert.NotEqual(0, Hear(1));
    }

    [Fact]
    public void A_loop_has_no_gap_and_no_click()
    {
        Sounds.Length("effects/hum");
        Sounds.Play("effects/hum", new() { Loop = true });
        // Rate * 3 floats are one and a half seconds in pairs: three turns of the loop, with two
        // joins to listen to.
        var heard = new float[Sounds.Rate * 3];
        Sounds.Mix(heard);
        for (var i = 0; i < Sounds.Rate; i += 480)
            Assert.True(heard.AsSpan(i * 2, 960).ToArray().Max(MathF.Abs) > .01f, $"silent at {i}");
        // Skipping two floats compares a sample with the next one of the same side; a click would
        // show as a jump.
        var steps = heard.Zip(heard.Skip(2), (a, b) => MathF.Abs(a - b));
        Assert.True(steps.Max() < .03f, "it clicks");
    }

    [Fact]
    public void How_loud_it_is_follows_wish_and_distance()
    {
        Sounds.Length("effects/hum");
        // Five to the side still counts as full. The last Expect(1), with both in one place, shows
        // that the 40 upwards took nothing away either.
        var (ears, fire) = (new Node("ears"), new Node("fire") { Position = new(5, 40, 0) });
        Sounds.Listener = ears;
        var sound = Sounds.Play("effects/hum", new() { Loop = true, Place = fire });
        var full = Hear(1);
        // The first .2 seconds are thrown away so that a change or fade has settled before the
        // loudness is measured.
        void Expect(float part) { Hear(.2f); Assert.InRange(Hear(1) / full, part - .03f, part + .03f); }

        fire.Position = new(-15, 0, 0);
        Expect(.5f);
        ears.Position = new(6, 0, 0);
        // The distance is now 21, which is silent, after 15 gave half.
        Expect(0);
        ears.Position = new(-15, 0, 0);
        Sounds.SetVolume(sound, .5f, fade: .1f);
        Expect(.5f);
        Sounds.SetVolume(sound, 1);
        Expect(1);
        Sounds.Stop(sound);
        Expect(0);
    }

    [Fact]
    public void Loops_can_be_brought_into_step()
    {
        Sounds.Length("effects/hum");
        var first = Sounds.Play("effects/hum", new() { Loop = true });
        Hear(.2f);
        float[] alone = new float[960], both = new float[960];
        Sounds.Mix(alone);
        // Together with the 960 floats of `alone` this makes Rate floats, or Rate / 2 pairs: the
        // half second of one turn.
        Sounds.Mix(new float[Sounds.Rate - 960]);
        // One turn of the loop later; played from the same place, two are exactly twice as loud.
        Sounds.FallIn(Sounds.Play("effects/hum", new() { Loop = true }), with: first);
        Sounds.Mix(both);
        for (var i = 0; i < both.Length; i++) Assert.Equal(2 * alone[i], both[i], .0001f);
    }

    [Fact]
    public void A_mistake_in_a_recipe_is_named_with_its_line_and_the_others_play()
    {
        Open("""
            good: wood 700
            typo: woood 700
            worse: wood 700 sofft

            twice: good at x
            good: box
            rest: good, box at .2
            """);
        Assert.Equal(
            [
                "sound/effects.txt:2: no instrument or earlier recipe is called 'woood'; did you mean `wood`?",
                "sound/effects.txt:3: 'sofft' is no word for a layer; did you mean `soft`?",
                "sound/effects.txt:5: 'x' is no number",
                "sound/effects.txt:6: good is there twice",
            ], Sounds.Check().Select(fault => fault.Message));
        Assert.True(Sounds.Exists("effects/rest"));
        Assert.False(Sounds.Exists("effects/typo"));
    }

    [Fact]
    public void A_mistake_in_a_score_is_named_with_its_line()
    {
        Directory.CreateDirectory(Path.Combine(_folder, "sound/music"));
        File.WriteAllText(Path.Combine(_folder, "sound/music/song.txt"), """
            tempo 90 beats 4
            order: A
            part tune: harp db 0

            section A
            chords: C | F
            tune: c4 e4 | c4 h4
            """);
        Open("knock: wood");
        Assert.Equal(["sound/music/song.txt:7: 'h4' is no note"], Sounds.Check().Select(fault => fault.Message));
    }

    [Fact]
    public async Task More_music_than_there_are_threads_is_made_at_once()
    {
        string[] songs = [.. Enumerable.Range(0, 2 * Environment.ProcessorCount).Select(number => $"song{number}")];
        Directory.CreateDirectory(Path.Combine(_folder, "sound/music"));
        foreach (var song in songs)
            File.WriteAllText(Path.Combine(_folder, $"sound/music/{song}.txt"), """
                tempo 90 beats 4
                order: A
                part tune: harp db 0

                section A
                chords: C
                tune: c4 e4
                """);
        Open("knock: wood");
        foreach (var song in songs) Sounds.Prepare([$"music/{song}"]);
        // Asked from another thread and with a limit, so that songs waiting for each other's
        // threads fail the test instead of hanging it.
        Assert.True(await Task.Run(() => songs.All(song => Sounds.Length($"music/{song}") > 1)).WaitAsync(TimeSpan.FromSeconds(30)));
    }
}
