/*
 * Checks that node trees are built rightly from XML templates, and that loaded files are shared,
 * counted, read anew and refused as they should be. The constructor makes a temporary folder and
 * opens Theatre on its assets subfolder; Write puts files there, Assets loads them by address, and
 * the tests compare the result and the lines gathered in _errors. Loads asked for with LoadLater
 * end in a later Theatre.Step, so those tests must step before they look. Theatre and Assets are
 * static, so Dispose closes the one and resets the other's flag, and deletes the folder last.
 */
using System.Diagnostics;
using System.Numerics;

namespace Mossmere.Stage.Tests;

public sealed class TemplateTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("content").FullName;
    readonly LogLines _errors = new();

    public TemplateTests()
    {
        Theatre.Open(new(Path.Combine(_folder, "assets"), _folder));
        Assets.IsThorough = false;
    }

    public void Dispose()
    {
        _errors.Dispose();
        Theatre.Close();
        Assets.IsThorough = false;
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>
    /// Makes the folders on the way first, since File.WriteAllText makes none. A file already there
    /// is replaced, which the tests about edited files rely on.
    /// </summary>
    void Write(string address, string text)
    {
        var path = Path.Combine(_folder, "assets", address);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    /// <summary>
    /// The values are single bits, so a template may name several: human animal becomes 1 | 2 = 3.
    /// </summary>
    [Flags]
    public enum Eater { None, Human = 1, Animal = 2 }

    /// <summary>
    /// Under IsThorough a Snack on a node without this child is reported at the line of the
    /// template that holds the Snack.
    /// </summary>
    [NeedsChild("mouth")]
    public sealed class Snack : Component
    {
        /// <summary>
        /// Differs from the 2 and the 9 that the templates set, so a number that was not taken over
        /// would show.
        /// </summary>
        public int bites = 3;
        public Eater eatenBy;
        public Color colour;
        public Node? mouth;
        public SortGroup? group;
        public List<Node> crumbs = [];
        public List<Vector2> outline = [];
        /// <summary>
        /// With a comma in the text, spaces no longer part the words: "a b, c" gives "a b" and "c".
        /// </summary>
        public string[] words = [];
        /// <summary>
        /// A property and nullable, unlike the fields above, and the template writes it as spot in
        /// lower case; all three must be coped with.
        /// </summary>
        public Vector3? Spot { get; set; }
    }

    /// <summary>
    /// The two SortGroups have different orders, 1 on the root and 4 on the lid, so that a
    /// reference to #lid shows which one it found. Keep the Snack on the second line: the test of
    /// mistakes expects messages that name it there.
    /// </summary>
    const string Base = """
        <Node layer="2">
          <Snack bites="2" mouth="#mouth" group="#lid" crumbs="#mouth #lid/rim" words="one two"/>
          <SortGroup order="1"/>
          <Node name="mouth" at="1 2"/>
          <Node name="lid"><SortGroup order="4"/><Node name="rim"/></Node>
          <Node name="stalk"/>
        </Node>
        """;

    [Fact]
    public void A_template_builds_on_another_and_alters_it()
    {
        Write("templates/base/snack.xml", Base);
        // Exercises each way to alter a base: setting fields on a component it has, removing a
        // component or child with gone, adding a second component of the same type with add, and
        // nesting new nodes under a child it has.
        Write("templates/apple.xml", """
            <Node from="templates/base/snack" scale="0.5" turn="-10">
              <Snack eatenBy="human animal" colour="#FF000080" outline="0 0, 1 0, 1 1.5" words="a b, c" spot="1 2 3"/>
              <SortGroup gone="true"/>
              <Snack add="true" bites="9"/>
              <Node name="stalk" gone="true"/>
              <Node name="mouth" on="false"><Node name="tooth"/></Node>
              <Node name="leaf"/>
              <Node name="leaf"/>
            </Node>
            """);
        var template = Assets.Load<Node>("templates/apple")!;
        var apple = template.Copy();
        Assert.Empty(_errors);
        // Neither root has a name, so the node takes that of its file. Layer 2 comes from the
        // base, the turn of -10 reads back as 350, and a single scale number applies to x and y
        // while z stays 1.
        Assert.Equal(("apple", 2, 350f, new Vector3(0.5f, 0.5f, 1)), (apple.Name, apple.Layer, apple.LocalTurn, apple.LocalScale));
        // The base's children come first and in their order, without the stalk. A name the base
        // lacks makes a new node, and the second leaf is not merged into the first.
        Assert.Equal(["mouth", "lid", "leaf", "leaf"], apple.Children.Select(child => child.Name));
        Assert.False(apple.Child("mouth")!.IsOn);
        Assert.NotNull(apple.Child("mouth/tooth"));
        Assert.Equal(new Vector3(1, 2, 0), apple.Child("mouth")!.LocalPosition);

        // The base has a Snack and a SortGroup; the group goes and a Snack is added, so 2 - 1 + 1
        // = 2.
        Assert.Equal(2, apple.Components.Count);
        var (snack, other) = (apple.GetAll<Snack>()[0], apple.GetAll<Snack>()[1]);
        Assert.Equal((2, 9, Eater.Human | Eater.Animal), (snack.bites, other.bites, snack.eatenBy));
        // The 4 proves that the group was found on the lid and not on the node's own removed
        // SortGroup, which had 1.
        Assert.Equal((apple.Child("mouth"), 4), (snack.mouth, snack.group!.Order));
        Assert.Equal([apple.Child("mouth")!, apple.Child("lid/rim")!], snack.crumbs);
        Assert.Equal([new(0, 0), new(1, 0), new(1, 1.5f)], snack.outline);
        Assert.Equal(["a b", "c"], snack.words);
        Assert.Equal((new Vector3(1, 2, 3), new Color(1, 0, 0, 128 / 255f)), (snack.Spot, snack.colour));
    }

    [Fact]
    public void Mistakes_are_named_with_their_line_and_the_rest_is_there()
    {
        Write("templates/base/snack.xml", Base);
        Write("templates/pear.xml", """
            <Node from="templates/base/snack" att="1 2">
              <Snack
                bitez="1"
                bites="many" colour="bery" mouth="#moth"/>
              <Snak/>
              <Node name="mouth" gone="true"/>
              <SortGroup order="7" gold="1"/>
              <Node name="x" from="templates/pear"/>
              <Snack add="yes" eatenBy="humen" group="#mouth"/>
            </Node>
            """);
        Assets.IsThorough = true;
        var pear = Assets.Load<Node>("templates/pear")!;
        // A mistake costs no more than its own attribute: beside the unknown gold, order is still
        // read and replaces the base's 1.
        Assert.Equal(7, pear.Get<SortGroup>()!.Order);
        // The expected side is a set, so the sequence in which mistakes are found is left open.
        // Since pear removes the mouth, the base's own Snack loses its reference and its needed
        // child, which is why two messages name the base file.
        Assert.Equal(new HashSet<string>
        {
            "templates/pear.xml:1: no `att` on Node; did you mean `at`?",
            "templates/pear.xml:3: no field `bitez` on Snack; did you mean `bites`?",
            "templates/pear.xml:4: `many` is no Int32",
            "templates/pear.xml:4: unknown hue `bery`; did you mean `berry`?",
            "templates/pear.xml:4: no object `moth`",
            "templates/pear.xml:5: no component `Snak`; did you mean `Snack`?",
            "templates/pear.xml:7: no field `gold` on SortGroup",
            "templates/pear.xml:8: templates/pear builds on itself",
            "templates/pear.xml:9: no `humen` in Eater; did you mean `Human`?",
            "templates/pear.xml:9: no object `mouth`",
            "templates/base/snack.xml:2: no object `mouth`",
            "templates/base/snack.xml:2: Snack has no child `mouth`",
            "templates/pear.xml:9: Snack has no child `mouth`",
        }, [.. _errors]);
    }

    [Fact]
    public async Task A_file_that_takes_long_to_read_holds_up_no_frame()
    {
        // Opened again with Seed null. With the constructor's settings a load ends within one
        // Step, as the next test shows; here the reading must really go on beside the frames.
        Theatre.Open(new(Path.Combine(_folder, "assets"), _folder, Seed: null));
        Directory.CreateDirectory(Path.Combine(_folder, "assets/notes"));
        var pipe = Path.Combine(_folder, "assets/notes/slow.txt");
        // Opening a named pipe to read blocks until someone opens it to write, so the test decides
        // how long the file takes. The pipe must exist before the load and the writer start, hence
        // the wait for mkfifo.
        Process.Start("mkfifo", pipe).WaitForExit();
        using var frameIsOver = new ManualResetEventSlim();
        // The wait ends after 3 seconds even without the signal. Should Step block on the pipe,
        // the text still arrives and the test fails at IsDone instead of hanging.
        var writing = Task.Run(() => { frameIsOver.Wait(3000); File.WriteAllText(pipe, "at last"); });
        var load = Assets.LoadLater<string>("notes/slow.txt");
        Theatre.Step();
        Assert.False(load.IsDone);
        frameIsOver.Set();
        Assert.True(SpinWait.SpinUntil(() => { Theatre.Step(); return load.IsDone; }, 5000));
        Assert.Equal("at last", load.Result);
        // Brings out an exception of the writer and keeps frameIsOver from being disposed while
        // the task may still use it.
        await writing;
    }

    [Fact]
    public void Loads_are_shared_counted_and_end_on_a_later_frame()
    {
        Write("templates/base/snack.xml", Base);
        Write("notes/a.txt", "A");
        Write("notes/b.txt", "B");
        var order = "";
        var load = Assets.LoadLater<string>("notes/a.txt", done => order += done.Result);
        Assets.LoadLater<string>("notes/none.txt", done => order += done.Result ?? "-");
        Assets.LoadLater<Node>("templates/base/snack", done => order += done.Result!.Name);
        Assert.False(load.IsDone);
        Theatre.Step();
        // The callbacks run in the order asked: A, then a dash for the missing file, whose
        // callback still comes with null, then the node's name.
        Assert.Equal("A-snack", order);
        Assert.Same(load.Result, Assets.Load<string>("notes/a.txt"));
        // This is the third hold on a.txt, after LoadLater and Load; the loop below counts on
        // three.
        Assert.Equal(["A", "B"], Assets.LoadAll<string>("notes"));

        Write("notes/a.txt", "new");
        // Each round takes one hold and gives back two, so the three holds become 2, 1 and 0.
        // Until the last is gone the old text is handed out although the file has changed; after
        // that the file is read again.
        for (var holder = 0; holder < 3; holder++)
        {
            Assert.Equal("A", Assets.Load<string>("notes/a.txt"));
            Assets.Release(load.Result!);
            Assets.Release(load.Result!);
        }
        Assert.Equal("new", Assets.Load<string>("notes/a.txt"));
    }

    [Fact]
    public void A_file_edited_while_the_game_runs_is_read_anew()
    {
        Write("templates/a.xml", "<Node name=\"old\"/>");
        var old = Assets.Load<Node>("templates/a")!;
        var changed = "";
        // A named function, so that the very same handler can be taken off the static event again.
        void Tell(string address) => changed = address;
        AssetWatch.Changed += Tell;
        AssetWatch.Begin();
        Write("templates/a.xml", "<Node name=\"new\"/>");
        // Waits up to 200 times 10 ms, about two seconds, for the file system's notice, and steps
        // the Theatre meanwhile.
        for (var tries = 0; tries < 200 && changed == ""; tries++, Thread.Sleep(10)) Theatre.Step();
        AssetWatch.Changed -= Tell;
        Assert.Equal("templates/a.xml", changed);
        Assert.Equal("new", Assets.Load<Node>("templates/a")!.Name);
        // The old tree is given back after a new one has taken its address. That must not drop or
        // replace the new one, which the last line checks.
        Assets.Release(old);
        Assert.Equal("new", Assets.Load<Node>("templates/a")!.Name);
    }

    [Fact]
    public void What_is_missing_broken_or_outside_is_logged_once_and_tried_again()
    {
        File.WriteAllText(Path.Combine(_folder, "secret.txt"), "x");
        Write("templates/torn.xml", "<Node>\n<Node>");
        // The second round must log nothing more: four addresses give four lines, not eight.
        for (var again = 0; again < 2; again++)
        {
            Assert.Null(Assets.Load<string>("../secret.txt"));
            // An absolute path is tried apart from the one with dots because Path.Combine drops
            // its first part when the second is rooted.
            Assert.Null(Assets.Load<string>(Path.Combine(_folder, "secret.txt")));
            Assert.Null(Assets.Load<Node>("templates/torn"));
            Assert.Null(Assets.Load<Node>("templates/tarn"));
        }
        Assert.Equal(4, _errors.Count);
        Assert.StartsWith("templates/torn.xml:2: ", _errors[2]);
        Assert.Equal("no template `templates/tarn`; did you mean `templates/torn`?", _errors[3]);
        // The failure must not be remembered like a loaded file: once the file exists, the same
        // address works.
        Write("templates/tarn.xml", "<Node/>");
        Assert.NotNull(Assets.Load<Node>("templates/tarn"));
    }
}
