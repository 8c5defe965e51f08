/*
 * Writes a small assets folder of its own, on which Check.Run and Bake.RoomText then work. Each
 * test first adds, replaces or deletes files through Write, then looks at what comes out: the
 * console lines of the check, or the baked text together with the errors logged on the way.
 * Litterer and Tray are entities made for these tests, and templates name them by their type
 * names.
 */
using System.Numerics;
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

public sealed class LayoutTests : IDisposable
{
    readonly string _assets = Directory.CreateTempSubdirectory("layout").FullName;
    /// <summary>
    /// Gathers what is logged as an error from the constructor on, so a test can compare the whole
    /// list.
    /// </summary>
    readonly LogLines _errors = new(LogLevel.Error);

    public LayoutTests()
    {
        // Every table with a load path gets an empty list. HomeConfig is written after the loop,
        // so that its rows are what remains.
        foreach (var table in Enum.GetValues<ConfigTableType>())
            if (ConfigTableAttribute.Of(table) is { } data) Write(data.loadPath, "[]");
        Write("general/config/binary/HomeConfig.bytes", """
            [{"baseId":7001,"loadPath":"templates/rooms/Home"},{"baseId":7003,"loadPath":"templates/shelf"},{"baseId":7004,"loadPath":"templates/cup"},{"baseId":7005,"loadPath":"templates/tray"}]
            """);
        Write("templates/rooms/Home.xml", "<Node><RoomBase/><Node name='sky' at='-20 5.4'/><Node name='Right' at='20 -5'/></Node>");
        Write("templates/shelf.xml", "<Node><BasicEntity/><Node name='board' at='0 1'/></Node>");
        Write("templates/cup.xml", "<Node scale='2'><BasicEntity/><SortGroup/></Node>");
    }

    public void Dispose()
    {
        _errors.Dispose();
        Directory.Delete(_assets, recursive: true);
    }

    void Write(string address, string text)
    {
        var path = Path.Combine(_assets, address);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    /// Cleans nothing up, and forgets where it stood.
    public sealed class Litterer : BasicEntity
    {
        /// <summary>
        /// The node is made without a parent, so it does not go when the entity's own node goes;
        /// the check must tell of it as left behind.
        /// </summary>
        public override void InitAll() => _ = new Node("litter");
        public override void Init_DoneData() => endlocalPos = new(Node.Number, 0, 0);
    }

    /// Brings a cup along.
    public sealed class Tray : BasicEntity
    {
        public override void InitCycle() => SpawnManager.Instance.CreateObject(7004, Node);
    }

    /// <summary>
    /// Runs the check on faulty assets, hence the expected 1, and returns what it printed. The
    /// console is put back even when the assertion fails, else later tests would print into this
    /// writer.
    /// </summary>
    string[] CheckedLines()
    {
        var output = new StringWriter();
        var console = Console.Out;
        Console.SetOut(output);
        try { Assert.Equal(1, Check.Run(_assets)); }
        finally { Console.SetOut(console); }
        return output.ToString().Split('\n');
    }

    [Fact]
    public void The_check_names_each_fault()
    {
        Write("templates/cup.xml", "<Node>\n<Litterer/>\n<Sprite picture='things/cap'/>\n</Node>");
        // `papier` on the second line is the fault of the drawing; the file's name is also what
        // the hint for `things/cap` finds.
        Write("art/things/cup.svg", "<svg viewBox='0 0 9 9'>\n<papier/></svg>");
        File.Delete(Path.Combine(_assets, "templates/shelf.xml"));
        // The last expected text adds up: four rows in HomeConfig, two templates left (Home and
        // cup, as shelf is deleted and tray was never written), one drawing, and six faults, one
        // for each text before it.
        var lines = CheckedLines();
        foreach (var expected in new[]
        {
            "art/things/cup.svg:2: ", "templates/cup.xml:3: no picture `things/cap`; did you mean `things/cup`?",
            "templates/cup: {\"$t\":\"BasicSaveData\"", "templates/cup: leaves behind litter",
            "7003: there is no `templates/", "7005: there is no `templates/", ", 4 rows, 2 templates, 1 things, 0 rooms, 6 faults",
        }) Assert.Contains(lines, line => line.Contains(expected));
    }

    [Fact]
    public void A_layout_becomes_what_the_first_visit_finds()
    {
        Write("templates/tray.xml", "<Node><Tray/></Node>");
        // Indented lines belong to the thing above them, and `board:` picks a child of it as the
        // parent. The faulty lines stand among good ones to show that building goes on after them.
        var text = Bake.RoomText(_assets, RoomNameType.Home, """
            # the kitchen
            shelf 2100 440
              board: cup 2100 340 0.5 90 order=3
              cup name=second
            cup 100 1000
            cupp
            cup 1
            cup colour=red
              bord: cup
            tray
            """);
        Assert.Equal(
        [
            "layouts/Home.txt:6: no kind `cupp`; did you mean `cup`?",
            "layouts/Home.txt:7: numbers are x y, then perhaps the scale and the degrees",
            "layouts/Home.txt:8: no field `colour` on cup",
            "layouts/Home.txt:9: no child `bord` in cup",
        ], _errors);

        var map = Store.Read<DataMap>(text, "initroom-Home")!;
        Assert.Equal("Home", Assert.IsType<RoomBaseSaveData>(Assert.Single(map[7001])).parPath);
        var shelf = Assert.IsType<BasicSaveData>(Assert.Single(map[7003]));
        // A hundred pixels are one unit and y turns round: x is 2100 / 100 - 20 = 1, from the left
        // end of the sky, and y is 5.4 - 4.4 = 1. parPath is the parent's id, a question mark, and
        // the path below it.
        Assert.Equal((new Id(7003, 4001), "7001-4001?shelf", new Vector3(1, 1, 1)), (shelf.id, shelf.parPath, shelf.lPos));
        var cups = map[7004].Cast<BasicSaveData>().ToList();
        Assert.Equal(["7003-4001?board/cup", "7003-4001?second", "7001-4001?cup"], cups.Take(3).Select(cup => cup.parPath));
        // The board is one unit above the shelf, at pixel 340, so the cup lies at 0 0 on it. Its
        // scale is 0.5 times the template's 2, and 90 degrees clockwise are stored as 270.
        Assert.Equal((new Vector3(0, 0, 1), new Vector3(1, 1, 1), 270f, 3), (cups[0].lPos, cups[0].lScale, cups[0].lEulerAngle.Z, cups[0].order));
        // Three cups come from good lines and the last from the tray, so one of the faulty lines
        // still gives a cup.
        Assert.Equal([4001, 4002, 4003, 4004, 4005], cups.Select(cup => cup.id.insId));
        Assert.Equal("7005-4001?cup", cups[4].parPath);
    }

    [Fact]
    public void What_floats_is_set_up_by_nobody_or_can_be_had_nowhere_is_a_fault()
    {
        Write("general/config/binary/HomeConfig.bytes", """
            [{"baseId":7001,"loadPath":"templates/rooms/Home"},{"baseId":7004,"loadPath":"templates/cup"}]
            """);
        // The pie is made of 305 and 306. The layout below holds an apple but no pear, so only the
        // pear is missing for the recipe.
        Write("general/config/binary/FoodConfig.bytes", """
            [{"baseId":305,"loadPath":"templates/apple","id":305,"foodType":1},{"baseId":306,"loadPath":"templates/pear","id":306,"foodType":1},
            {"baseId":307,"loadPath":"templates/pie","name":"pie","id":307,"cid1":305,"cid2":306,"foodType":3}]
            """);
        // The room lists lamp and not forgotten, so just one of the two lights is a fault.
        Write("templates/rooms/Home.xml", """
            <Node><RoomBase toSaveEntityList="#lamp"/><Node name="sky"/><Node name="Right" at="40 -5"/>
              <Node name="GroundLine"><ShapeCollider points="0 -2  40 -2  40 -6  0 -6"/></Node>
              <Node name="lamp"><OpenLight/></Node><Node name="forgotten"><OpenLight/></Node></Node>
            """);
        foreach (var thing in new[] { "cup", "apple", "pear", "pie" }) Write($"templates/{thing}.xml", "<Node><Toys/><BoxCollider size='1 1' offset='0 0.5'/></Node>");
        // The floor reaches from y -2 down to -6. The cup is at 5.4 - 8 = -2.6 and so on it; the
        // apple, at 5.4 - 3 = 2.4, hangs in the air.
        var layout = """
            cup 300 800
            apple 500 300
            """;
        Write("layouts/Home.txt", layout);
        Write("layouts/coming.txt", "cup  long since there");
        // Baked from the same layout, and only after the templates are written, since the room is
        // built from them.
        Write("general/initData/room-Home.json", Bake.RoomText(_assets, RoomNameType.Home, layout));
        var faults = CheckedLines();
        // Each text must be a whole line here, not a part of one as in the first test.
        foreach (var expected in new[]
        {
            "layouts/Home.txt:2: apple lies neither on the floor nor in a place", "Home/forgotten: OpenLight stands in no toSaveEntityList",
            "pear can be had nowhere; wanted by the recipe of pie", "layouts/coming.txt:1: cup can be had by now, or nobody wants it",
        }) Assert.Contains(expected, faults);
        Assert.DoesNotContain(faults, fault => fault.StartsWith("Home/lamp") || fault.StartsWith("apple can be had nowhere") || fault.Contains("txt:1: cup lies"));
    }
}
