/*
 * Checks that the store brings objects back as they were and loses as little as possible when its
 * file is damaged, held, blocked or marked read-only. Most tests save through one Store and load
 * through a new one, so that the answer comes from the disk and not from memory. Beside save.json
 * stand `.new`, the content on its way in, `.last`, the state before, and `.unread` copies of what
 * could not be read. Tests damage or block these files by hand, then check the values, the files
 * left over and the lines in _errors.
 */
using System.Diagnostics;
using System.Numerics;
using System.Text;

namespace Mossmere.Stage.Tests;

public sealed class StoreTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("store").FullName;
    readonly LogLines _errors = new();
    readonly float _patience = DataFiles.Patience;

    string File_ => Path.Combine(_folder, "save.json");

    /// <summary>
    /// Records name their class in `$t`, and these are the classes that may stand for an IToy.
    /// KeptToy takes in what fits none of the others.
    /// </summary>
    public StoreTests() => Records.Register(typeof(IToy), typeof(Ball), typeof(Box), typeof(KeptToy));

    public void Dispose()
    {
        DataFiles.Patience = _patience;
        _errors.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    public interface IToy;
    public enum Hue { Red, Green = 5 }
    public struct Number { public int First, Second; }

    public class Toy : IToy
    {
        public string name = "toy";
        /// <summary>
        /// Private but marked, so it is stored; _passing has no mark and is not. Secret sets both,
        /// so a Passing of 0 after loading proves the difference.
        /// </summary>
        [Stored] int _secret;
        int _passing;
        public int Secret { get => _secret; set => (_secret, _passing) = (value, value); }
        public int Passing => _passing;
    }

    public sealed class Ball : Toy
    {
        public Vector3 place;
        public Vector2? aim;
        public float size = 2;
        public Hue hue;
        public Color tint;
        public TimeSpan age;
        public DateTime made;
        public Dictionary<Hue, int> counts = [];
        public Dictionary<Number, string> names = [];
        public bool[] flags = [];
        public List<Number> marks = [];
    }

    public sealed class Box : Toy { public List<IToy> inside = []; public IToy? lid; }

    /// <summary>
    /// Holds the text of a record that could not be used, so that saving can write it back.
    /// </summary>
    public sealed class KeptToy : Toy, IKeptRecord { public string StoredText { get; set; } = ""; }

    [Fact]
    public void Everything_comes_back_as_the_class_it_was()
    {
        var ball = new Ball
        {
            name = "Bälle \"7\"", Secret = 3, place = new(1.5f, -2, float.PositiveInfinity), aim = new(0, 0.1f), hue = Hue.Green, tint = new(0.5f, 0, 1, 0.25f),
            age = TimeSpan.FromDays(2), made = new(2024, 2, 29, 1, 2, 3, DateTimeKind.Utc), counts = { [Hue.Green] = 2, [Hue.Red] = 1 },
            names = { [new Number { First = 1, Second = 2 }] = "x" }, flags = [true, false],
        };
        // The ball hangs in the tree twice. The store keeps no identity, so two separate balls
        // come back.
        var room = new Dictionary<int, List<IToy>> { [9] = [new Box { inside = [ball, new Box { lid = ball }] }], [-3] = [] };
        new Store(File_).Save("room", room);

        var read = new Store(File_).Load<Dictionary<int, List<IToy>>>("room")!;
        Assert.Equal([9, -3], read.Keys);
        var box = Assert.IsType<Box>(Assert.Single(read[9]));
        var deep = Assert.IsType<Ball>(Assert.IsType<Box>(box.inside[1]).lid);
        var twin = Assert.IsType<Ball>(box.inside[0]);
        Assert.NotSame(deep, twin);
        Assert.Equal((ball.name, 3, 0), (twin.name, twin.Secret, twin.Passing));
        // The infinite Z comes back as 0, and size keeps the 2 of its initializer.
        Assert.Equal((new Vector3(1.5f, -2, 0), ball.aim, 2f, Hue.Green), (twin.place, twin.aim, twin.size, twin.hue));
        Assert.Equal((ball.tint, ball.age, ball.made), (twin.tint, twin.age, twin.made));
        Assert.Equal([(Hue.Green, 2), (Hue.Red, 1)], twin.counts.Select(pair => (pair.Key, pair.Value)));
        Assert.Equal("x", twin.names[new Number { First = 1, Second = 2 }]);
        Assert.Equal([true, false], twin.flags);
        Assert.Empty(_errors);
    }

    [Theory]
    [InlineData("""{"$t":"Rocket","fuel":[1,{"a":2}],"_secret":7}""", 7)]
    [InlineData("""{"_secret":8,"$t":"Boll","size":"huge","name":5}""", 8)]
    [InlineData("""{"$t":"String"}""", 0)]
    [InlineData("5", 0)]
    [InlineData("null", 0)]
    public void A_record_that_cannot_be_used_is_written_back_in_its_place(string stored, int secret)
    {
        File.WriteAllText(File_, $$"""{"room":[{"$t":"Ball"},{{stored}},{"$t":"Box"}],"other":1}""");
        var store = new Store(File_);
        var toys = store.Load<List<IToy>>("room")!;
        Assert.Equal([typeof(Ball), typeof(KeptToy), typeof(Box)], toys.Select(toy => toy.GetType()));
        // The fields that a kept toy does share are still filled: `_secret` gives 7 or 8, and a
        // bare 5 or null leaves 0.
        Assert.Equal(secret, ((KeptToy)toys[1]).Secret);
        Assert.Single(_errors);
        toys.RemoveAt(0);
        store.Save("room", toys);
        // With the ball removed, the kept record comes first and must follow the bracket letter
        // for letter, spaces included.
        Assert.Contains($"[{stored},", File.ReadAllText(File_));
    }

    [Fact]
    public void A_file_that_breaks_off_gives_the_state_before_and_is_set_aside()
    {
        // Two saves leave a = 2, b = 2 in the file and a = 1, b = 1 in the state before it.
        var store = new Store(File_);
        store.Save(new Dictionary<string, object> { ["a"] = 1, ["b"] = 1 });
        store.Save(new Dictionary<string, object> { ["a"] = 2, ["b"] = 2 });
        File.WriteAllText(File_ + ".new", """{"a":3""");
        // A broken `.new` is passed over, for the file itself is still whole.
        Assert.Equal((2, 2), (new Store(File_).Load<int>("a"), new Store(File_).Load<int>("b")));

        File.WriteAllText(File_, """{"a":3""");
        store = new Store(File_);
        // Although `"a":3` can be made out in the broken file, both values come from the state
        // before, so they belong together.
        Assert.Equal((1, 1), (store.Load<int>("a"), store.Load<int>("b")));
        store.Save("a", 4);
        // The store goes on from the state it fell back to: b is written again as 1 beside the new
        // a.
        Assert.Equal((4, 1), (new Store(File_).Load<int>("a"), new Store(File_).Load<int>("b")));
        Assert.Equal("""{"a":3""", File.ReadAllText(Assert.Single(Directory.GetFiles(_folder, "*.unread*"))));
    }

    /// Its place without the y, and one of its marks with half a number, are those of the state before.
    [Fact]
    public void Half_of_a_value_is_none()
    {
        var store = new Store(File_);
        foreach (var at in new[] { 1, 7 }) store.Save("ball", new Ball { name = $"{at}", place = new(at, at, at), marks = [new() { First = at, Second = at }, new()] });
        File.WriteAllText(File_, File.ReadAllText(File_).Replace("\"y\":7,", "").Replace("\"Second\":7", "\"Secand\":7"));
        var ball = new Store(File_).Load<Ball>("ball")!;
        // Place falls back as a whole to (1, 1, 1) and is not mixed into (7, 1, 7). The name stays
        // "7", since damage to one field leaves its neighbours alone.
        Assert.Equal(("7", new Vector3(1), 1, 2), (ball.name, ball.place, ball.marks[0].Second, ball.marks.Count));
    }

    /// First a ball a4 and the word "first" were stored, then b3 and "last".
    [Theory]
    [InlineData("\"size\":3", "\"size\":\"x\"", "b4 last")]
    [InlineData("\"size\":3", "\"size\"3", "a4 last")]
    [InlineData("\"ball\": ", "\"bell\": ", "b3 last")]
    [InlineData("\"ball\": ", "\"b\xff\xfel\": ", "b3 last")]
    [InlineData("\"words\": [", "\"words\": 7, \"x\": [7,", "b3 first")]
    [InlineData("\"sums\": {", "\"sims\": {", "b3 last")]
    [InlineData("\"sums\": {", "\"sums\": ", "b3 last")]
    [InlineData("\n}", "", "b3 last")]
    public void Damage_costs_what_it_hits_and_the_state_before_stands_in(string whole, string damaged, string expected)
    {
        // A wrong value costs only its field: size 4 comes from the older ball and the name b
        // stays. Broken syntax inside the ball costs the whole ball, which gives a4, but not the
        // words. Damage to the sums alone costs nothing.
        var store = new Store(File_);
        foreach (var (name, size, word) in new[] { ("a", 4, "first"), ("b", 3, "last") })
            store.Save(new Dictionary<string, object> { ["ball"] = new Ball { name = name, size = size }, ["words"] = new List<string> { word } });
        // Latin1 turns each byte into one character and back, so the case with \xff\xfe can plant
        // bytes that are not valid UTF-8.
        var text = File.ReadAllText(File_, Encoding.Latin1);
        // Makes sure the damage hits something; otherwise Replace would change nothing and the
        // case would prove nothing.
        Assert.Contains(whole, text);
        File.WriteAllText(File_, text.Replace(whole, damaged), Encoding.Latin1);
        // The first round reads the damaged file and saves what it got; the second must find the
        // same in the file so written.
        for (var start = 0; start < 2; start++)
        {
            store = new Store(File_);
            var (ball, words) = (store.Load<Ball>("ball")!, store.Load<List<string>>("words")!);
            Assert.Equal(expected, $"{ball.name}{ball.size} {words[0]}");
            store.Save(new Dictionary<string, object> { ["ball"] = ball, ["words"] = words });
        }
        Assert.InRange(Directory.GetFiles(_folder, "*.unread*").Length, 0, 1);
    }

    [Fact]
    public void What_fails_beside_the_game_is_told_and_the_next_is_written()
    {
        var (disk, isWritten) = (new DiskQueue(), false);
        disk.Add(() => throw new InvalidOperationException("is no picture"));
        disk.Add(() => isWritten = true);
        // Finish has to come before the checks, since the jobs may still be waiting until then.
        disk.Finish();
        Assert.True(isWritten);
        Assert.Contains("is no picture", Assert.Single(_errors));
    }

    [Fact]
    public void Records_are_found_however_the_file_is_laid_out()
    {
        File.WriteAllText(File_, """{"room": [{"$t":"Ball"}, {  "$t" : "Box" }, { "name": "?", "$t": "Ball" }]}""");
        // Spaces and line layout do not matter, but `$t` must come first: the third record, with a
        // name before it, is not among the pieces.
        Assert.Equal([typeof(Ball), typeof(Box)], new Store(File_).LoadPieces<IToy>("room", new()).Select(toy => toy.GetType()));
    }

    [Fact]
    public void A_file_that_somebody_holds_is_not_damaged()
    {
        new Store(File_).Save("a", 1);
        new Store(File_).Save("a", 2);
        DataFiles.Patience = 0;
        Store store;
        using (var holder = new FileStream(File_, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            store = new Store(File_);
            // Without patience the held file cannot be read, so the value of the state before is
            // given.
            Assert.Equal(1, store.Load<int>("a"));
        }
        store.Save("a", 3);
        // This store knows only the older state, so its save must not replace the newer file:
        // IsKept turns false and the 2 stays.
        Assert.False(store.IsKept);
        Assert.Equal(2, new Store(File_).Load<int>("a"));

        DataFiles.Patience = _patience;
        var letGo = new FileStream(File_, FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        new Thread(() => { Thread.Sleep(300); letGo.Dispose(); }).Start();
        // With patience again, loading waits out the 300 milliseconds until the thread lets go,
        // instead of falling back to 1.
        Assert.Equal(2, new Store(File_).Load<int>("a"));
        Assert.Empty(Directory.GetFiles(_folder, "*.unread*"));
    }

    /// A folder stands where the file should be: here nothing else keeps a file from being replaced. Who logs off does not wait for it.
    [Theory, InlineData(false), InlineData(true)]
    public void What_cannot_take_its_place_is_read_beside_it_and_takes_it_as_soon_as_that_is_free(bool logsOff)
    {
        var store = new Store(File_);
        store.Save("a", 1);
        File.Delete(File_);
        Directory.CreateDirectory(File_);
        // Runs only in the patient case, where the folder vanishes while Save is still trying.
        var free = new Thread(() => { Thread.Sleep(300); Directory.Delete(File_); });
        if (logsOff) DataFiles.Patience = 0;
        else free.Start();
        store.Save("a", 2);
        Assert.Equal(!logsOff, store.IsKept);
        // When logging off, the folder still blocks the name here, so the 2 must come from the
        // file beside it.
        Assert.Equal(2, new Store(File_).Load<int>("a"));
        if (logsOff) Directory.Delete(File_);
        // Opening a store once the name is free moves the waiting file into place, which is why
        // only save.json is left below.
        Assert.Equal(2, new Store(File_).Load<int>("a"));
        Assert.Equal(["save.json"], Directory.GetFiles(_folder).Select(Path.GetFileName));
    }

    /// As a copy from a disc is.
    [Fact]
    public void What_is_marked_read_only_is_replaced()
    {
        var store = new Store(File_);
        foreach (var value in new[] { 1, 2, 3 })
        {
            store.Save("a", value);
            // Marks whatever the save left behind, so the next save meets a read-only file under
            // each name it has to replace.
            foreach (var file in Directory.GetFiles(_folder)) File.SetAttributes(file, FileAttributes.ReadOnly);
        }
        Assert.True(store.IsKept);
        store.Save("a", 4);
        Assert.False(new FileInfo(File_ + ".last").IsReadOnly);
        Assert.Equal(4, new Store(File_).Load<int>("a"));
    }

    [Fact]
    public void A_failed_write_is_logged_and_lands_with_the_next_one()
    {
        var folder = Path.Combine(_folder, "data");
        // A file under the folder's name keeps the folder from being made, so the save fails and
        // logs one line.
        File.WriteAllText(folder, "a file where the folder should be");
        var store = new Store(Path.Combine(folder, "save.json"));
        store.Save("a", 1);
        Assert.Single(_errors);
        // The value stays in the store's memory after the failed write, and saving b later writes
        // both.
        Assert.Equal(1, store.Load<int>("a"));
        File.Delete(folder);
        store.Save("b", 2);
        Assert.Equal(1, new Store(Path.Combine(folder, "save.json")).Load<int>("a"));
    }

    [Fact]
    public void A_value_that_cannot_be_read_is_not_lost_when_its_key_is_written_again()
    {
        File.WriteAllText(File_, """{"data":{"size":"huge"}}""");
        var store = new Store(File_);
        Assert.Null(store.Load<Number?>("nothing"));
        // An object is no list, so the answer is null, as for a missing key. The unreadable text
        // must outlive the save under the same key.
        Assert.Null(store.Load<List<int>>("data"));
        store.Save("data", new List<int> { 1 });
        Assert.Contains("huge", File.ReadAllText(File_));
        Assert.Equal([1], new Store(File_).Load<List<int>>("data")!);
    }

    [Fact]
    public void Shipped_text_reads_like_the_store_and_makers_mistakes_name_their_line()
    {
        var text = Store.Write(new Dictionary<string, object> { ["init"] = new List<IToy> { new Ball(), new Box() } });
        Assert.Equal(2, Store.Read<List<IToy>>(text, "init")!.Count);
        // Each record gets a line of its own, so there are as many lines with `$t` as there are
        // toys.
        Assert.Equal(2, text.Split('\n').Count(line => line.Contains("$t")));
        var fault = Assert.Throws<ContentFault>(() => Records.FromText<List<Number>>("[\n {\"First\":1},\n // a note\n {\"First\":true},\n]", "table"));
        // The note counts as a line: the bracket is 1, the first number 2, the note 3 and the
        // wrong value 4.
        Assert.Equal(("table", 4), (fault.File, fault.Line));
        Assert.Equal(Hue.Green, Records.FromText<Hue>("\"Green\""));
        // The flag is static, so it is switched off again right after the one reading that should
        // report an unknown field.
        Assets.IsThorough = true;
        Records.FromText<Number>("{\"Frist\":1}", "table");
        Assets.IsThorough = false;
        Assert.Equal(["table:1: no field `Frist` on Number; did you mean `First`?"], _errors);
    }

    [Fact]
    public void A_record_turns_into_another_class_by_its_fields_names()
    {
        var box = (Box)Records.Convert(new Ball { name = "b", Secret = 4 }, typeof(Box));
        // Name and secret exist on both classes and carry over; a ball has no `inside`, so the box
        // keeps its empty list.
        Assert.Equal(("b", 4, 0), (box.name, box.Secret, box.inside.Count));
    }

    /// The best of nine: the computer may be busy with something else.
    [Fact]
    public void A_full_room_is_written_and_read_in_an_instant()
    {
        var room = new Dictionary<int, List<IToy>>();
        // Four records for each of the 100 kinds, the ball inside the box included, make 400.
        for (var kind = 0; kind < 100; kind++)
            room[kind] = [new Ball { counts = { [Hue.Red] = 1 } }, new Box { inside = [new Ball()] }, new Ball()];
        var store = new Store(File_);
        var (written, read) = (double.MaxValue, double.MaxValue);
        for (var left = 9; left > 0; left--)
        {
            written = Math.Min(written, Milliseconds(() => store.Save("room", room)));
            // A new Store each time, so that opening and reading the file are measured too.
            read = Math.Min(read, Milliseconds(() => new Store(File_).Load<Dictionary<int, List<IToy>>>("room")));
        }
        Assert.True(written < 60 && read < 120, $"written in {written} ms, read in {read} ms");
    }

    static double Milliseconds(Action action)
    {
        var watch = Stopwatch.StartNew();
        action();
        return watch.Elapsed.TotalMilliseconds;
    }
}
