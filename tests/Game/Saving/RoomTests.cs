/*
 * Follows things through visits to rooms: what is written when a room is left, what is built when
 * it is entered, and what outlasts a closed game. World runs the game for the tests: Enter
 * switches rooms, Restart closes and opens the game, Ship and Write replace shipped files. A
 * typical test changes a thing or a file, goes to the castle or restarts so that records are
 * written and read again, and then looks up the live things by kind and number.
 */
using System.Diagnostics;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

public sealed class RoomTests : IDisposable
{
    readonly World _world = new();
    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Covers a moved, a destroyed and a new thing in one go. The castle lies between the two
    /// visits so that home is taken down and has to be built from its records.
    /// </summary>
    [Fact]
    public void A_room_is_built_from_what_is_shipped_and_then_from_what_the_child_left()
    {
        _world.Enter(RoomNameType.Home);
        var apple = World.Live(World.Apple, 4001);
        Assert.Equal("Home/shelf/board/apple", apple.Node.Path);
        Assert.Equal("Home", RoomBase.Instance!.Node.Name);
        Assert.Equal("Drawer/pear", World.Live(World.Pear, 1).Node.Path);

        apple.localPos = new(1, 2, 0);
        apple.Node.SetParent(MyGlobal.Instance.activeRoom_Tf);
        SpawnManager.Instance.MyDestory(World.Live(World.Apple, 4002), false);
        var pear = _world.Create(World.Pear, position: new Vector3(5, 0, 0));
        // Things made in play are numbered from 4201, above the shipped ones that begin at 4001.
        Assert.Equal(4201, pear.saveEntity.id.insId);
        _world.Enter(RoomNameType.Castle);
        // Shows that the pear went with the room, so the one found at home later was built anew.
        Assert.Null(SpawnManager.Instance.GetUsingGoData(World.Pear, 4201));
        _world.Enter(RoomNameType.Home);

        Assert.Equal("Home/apple", World.Live(World.Apple, 4001).Node.Path);
        Assert.Null(SpawnManager.Instance.GetUsingGoData(World.Apple, 4002));
        Assert.Equal(5, World.Live(World.Pear, 4201).pos.X);
    }

    [Fact]
    public void A_thing_left_in_another_room_keeps_its_number()
    {
        _world.Enter(RoomNameType.Home);
        var apple = _world.Create(World.Apple);
        // The drawer stays when the room changes, so what hangs there goes along to the next one.
        apple.Node.SetParent(World.Drawer);
        _world.Enter(RoomNameType.Castle);
        apple.Node.SetParent(MyGlobal.Instance.activeRoom_Tf);
        _world.Enter(RoomNameType.Home);
        // 4201 still belongs to the apple left in the castle, so the next one is 4202, though no
        // apple at home has 4201.
        Assert.Equal(4202, _world.Create(World.Apple).saveEntity.id.insId);
    }

    [Fact]
    public void A_thing_thrown_away_comes_back_to_its_first_place()
    {
        void ThrowAway(IEntityBase thing)
        {
            MyGlobal.Instance.WaitRebuild(thing.saveEntity.id);
            SpawnManager.Instance.MyDestory(thing, false);
        }
        bool IsThere() => SpawnManager.Instance.GetUsingGoData(World.Apple, 4001)?.obj.Path == "Home/shelf/board/apple";

        _world.Enter(RoomNameType.Home);
        var apple = World.Live(World.Apple, 4001);
        apple.localPos = new(5, 5, 5);
        ThrowAway(apple);
        // Together with the 0.2 below this pins the wait down to between 4.9 and 5.1 seconds.
        Theatre.Play(4.9f);
        Assert.False(IsThere());
        Theatre.Play(0.2f);
        Assert.True(IsThere());
        // The shipped place counts, not the (5, 5, 5) it had when it was thrown away.
        Assert.Equal(Vector3.Zero, World.Live(World.Apple, 4001).localPos);

        ThrowAway(World.Live(World.Apple, 4001));
        // This time the wait is cut short by leaving the room and closing the game. Entering home
        // is enough to bring the apple back, and its entry must then be gone from reDataDic.
        _world.Enter(RoomNameType.Castle);
        _world.Restart();
        Assert.False(IsThere());
        _world.Enter(RoomNameType.Home);
        Assert.True(IsThere());
        Assert.Empty(SpawnManager.Instance.reDataDic);
        Assert.Empty(_world.Errors);
    }

    /// A thing is on its way to another room while another one is hidden for a moment; the game is closed in each frame of the switch.
    [Fact]
    public void Closing_in_the_middle_of_a_room_switch_loses_nothing()
    {
        for (var frames = 0; frames < 25; frames++)
        {
            _world.Enter(RoomNameType.Home);
            var (carried, hidden) = (_world.Create(World.Apple), _world.Create(World.Pear, position: new Vector3(1, 1, 0)));
            var (carriedId, hiddenId) = (carried.saveEntity.id, hidden.saveEntity.id);
            carried.Node.SetParent(World.Drawer);
            hidden.localScale = Vector3.Zero;
            // This has to run before the pear is written. With a record taken earlier it would
            // come back with the size zero, which the check on localScale below would find.
            FinishNow.Register(() => hidden.localScale = Vector3.One);

            World.BeginToEnter(RoomNameType.Castle, frames);
            _world.Restart();

            _world.Enter(RoomNameType.Home);
            Assert.Equal("Drawer/apple", World.Live(World.Apple, carriedId.insId).Node.Path);
            Assert.Equal(Vector3.One, World.Live(World.Pear, hiddenId.insId).localScale);
        }
        Assert.Empty(_world.Errors);
    }

    /// What this version cannot make must not be lost: a later one may know it again.
    [Fact]
    public void Records_that_cannot_be_used_are_written_back_as_they_were()
    {
        const int unknownKind = 8;
        var key = SaveManager.RoomKey(RoomNameType.Home);
        _world.Ship(key, (World.Home, 4001, "Home"), (World.Gone, 4001, "Home/gone"), (unknownKind, 4001, "Home/unknown"),
            (World.Pear, 4001, "Home/a"), (World.Pear, 4002, "Home/b"), (World.Pear, 4003, "Home/c"), (World.Lamp, 4001, "Home/lamp"));
        var file = Path.Combine(_world.AssetFolder, "general/initData", key + ".json");
        // Gives pear 4002 a class that is unknown here and a field that only its stored text can
        // hold. The searched text must match what Ship writes to the letter, as Replace changes
        // nothing otherwise.
        File.WriteAllText(file, File.ReadAllText(file).Replace("\"$t\":\"BasicSaveData\",\"parPath\":\"Home/b\"", "\"$t\":\"LaterSaveData\",\"glow\":[1,{\"a\":2}],\"parPath\":\"Home/b\""));

        // Several rounds, since a record could survive the first writing and be lost when the kept
        // text is itself read and written again.
        for (var visit = 0; visit < 3; visit++)
        {
            _world.Enter(RoomNameType.Home);
            // Number 1 is the pear in the drawer, which does not belong to the room.
            Assert.Equal(["Home/a", "Home/c"], SpawnManager.Instance.GetUsingCacheBaseId(World.Pear)!.Where(copy => copy.entityBase.saveEntity.id.insId != 1).Select(copy => copy.obj.Path));
            Assert.NotNull(World.Live(World.Lamp, 4001));
            _world.Enter(RoomNameType.Castle);
            _world.Restart();
        }

        var map = SaveManager.Instance.GetSavedData(key)!;
        Assert.Equal([4001, 4002, 4003], map[World.Pear].Select(record => record.id.insId));
        // The order in the list holds too: the second pear is still at index 1, with its foreign
        // field.
        Assert.Contains("\"glow\":[1,{\"a\":2}]", ((KeptSaveData)map[World.Pear][1]).StoredText);
        Assert.Equal("Home/gone", map[World.Gone].Single().parPath);
        Assert.Equal("Home/unknown", map[unknownKind].Single().parPath);
    }

    /// A later version wrote the room's controller: the room opens without it, and the later version finds it again.
    [Fact]
    public void A_room_opens_whatever_its_controller_is()
    {
        var file = Path.Combine(_world.DataFolder, "save.json");
        void Rename(string from, string to)
        {
            Theatre.Close();
            // The sums are dropped because they would no longer fit the edited text. Only the line
            // of room-Home is touched, which relies on a room being written on one line.
            var lines = File.ReadAllLines(file).Where(line => !line.Contains("\"sums\"")).Select(line => line.Contains("\"room-Home\"") ? line.Replace(from, to) : line);
            File.WriteAllLines(file, lines);
            _world.Open();
        }

        _world.Enter(RoomNameType.Home);
        MoveCam.Instance.GoTo(7);
        _world.Enter(RoomNameType.Castle);
        Rename("RoomBaseSaveData", "LaterRoomSaveData");
        for (var visit = 0; visit < 2; visit++)
        {
            _world.Enter(RoomNameType.Home);
            // 3 is where the camera stands without the record. The second visit shows that leaving
            // the room the first time did no harm to this.
            Assert.Equal(("Home", 3f), (RoomBase.Instance!.Node.Name, RoomBase.Instance.camPosX));
            Assert.Equal("Home/shelf/board/apple", World.Live(World.Apple, 4001).Node.Path);
            _world.Enter(RoomNameType.Castle);
        }
        Rename("LaterRoomSaveData", "RoomBaseSaveData");
        _world.Enter(RoomNameType.Home);
        // The 7 from GoTo above: the record came unchanged through two visits that could not use
        // it.
        Assert.Equal(7, RoomBase.Instance!.camPosX);
    }

    /// The shelf breaks when it gets its record, or the room itself cannot be made: what stood there must be there once they can.
    [Theory]
    [InlineData("shelf.xml", "<Node name='shelf'><Breaking/><Node name='board'/></Node>")]
    [InlineData("room.xml", "<Node name='Home'")]
    public void What_stands_on_something_that_cannot_be_made_waits_for_it(string address, string broken)
    {
        var sound = File.ReadAllText(Path.Combine(_world.AssetFolder, address));
        _world.Enter(RoomNameType.Castle);
        _world.Write(address, broken);
        _world.Restart();
        _world.Enter(RoomNameType.Home);
        // While its parent is missing the apple must neither appear elsewhere nor be dropped. Its
        // record has to outlast this visit and the restart, to be used when the sound file is
        // back.
        Assert.Null(SpawnManager.Instance.GetUsingGoData(World.Apple, 4001));
        _world.Write(address, sound);
        _world.Restart();
        _world.Enter(RoomNameType.Home);
        Assert.Equal("Home/shelf/board/apple", World.Live(World.Apple, 4001).Node.Path);
        Assert.Equal("Home/apple2", World.Live(World.Apple, 4002).Node.Path);
    }

    /// Cannot take its place in the room.
    public sealed class Breaking : BasicEntity, ITransform
    {
        /// <summary>
        /// Throws only when the parent is Home, so the shelf can be built from its xml and fails
        /// when it gets its place in the room.
        /// </summary>
        Vector3 ITransform.localPos { get => Node.LocalPosition; set { if (Node.Parent?.Name == "Home") throw new InvalidOperationException(); } }
    }

    /// <summary>
    /// Makes the writing fail for a single thing, so that saving has to go on with the record from
    /// before.
    /// </summary>
    sealed class Sulking(IEntityBase owner) : BasicSaveEntity(EEntityType.Basic, owner)
    {
        public override BaseSaveData GenSaveData() => throw new InvalidOperationException();
    }

    public sealed class Sulker : BasicEntity
    {
        /// <summary>
        /// Made on first use and then kept, so that later calls get the same object and with it the
        /// same id.
        /// </summary>
        public override BaseSaveEntity saveEntity => _saveEntity ??= new Sulking(this);
    }

    [Fact]
    public void A_thing_that_cannot_be_written_keeps_its_last_record()
    {
        _world.Write("pear.xml", "<Node name='pear'><Sulker/></Node>");
        _world.Ship(SaveManager.RoomKey(RoomNameType.Home), (World.Home, 4001, "Home"), (World.Pear, 4001, "Home/first"));
        _world.Enter(RoomNameType.Home);
        // A new record would carry the new name, so the path at the end tells which one was used:
        // Home/first is the old one, Home/second would be a new one.
        World.Live(World.Pear, 4001).Node.Name = "second";
        _world.Enter(RoomNameType.Castle);
        _world.Enter(RoomNameType.Home);
        Assert.Equal("Home/first", World.Live(World.Pear, 4001).Node.Path);
    }

    [Fact]
    public void A_save_of_the_first_version_is_brought_up_to_date()
    {
        const int novelty = 7078;
        _world.Ship(SaveManager.RoomKey(RoomNameType.Home), [.. Enumerable.Range(4001, 3).Select(insId => (novelty, insId, $"{World.Shelf}-4001?{insId}"))]);
        // Closed first, so that the game does not write a save of its own over the one made here.
        Theatre.Close();
        File.WriteAllText(Path.Combine(_world.DataFolder, "save.json"), """
            {"data":{"dataVersion":0,"collectRoomHBInfo":[{"puzzleType":5,"isRead":true}]},
             "common":{"3205":[{"$t":"BagBanGoodsSaveData","_id":{"baseId":3205,"insId":1}}],
               "3245":[{"$t":"Prop_CottonSaveData","_id":{"baseId":3245,"insId":1}}],"3220":[{"$t":"BagBanGoodsSaveData","_id":{"baseId":3220,"insId":1}}]}}
            """);
        _world.Open();
        var (saves, info) = (SaveManager.Instance, SaveManager.Instance.DataInfo);
        // The single entry of the old list has become 96, and the first one keeps its mark as
        // read.
        Assert.Equal((3, 96, true), (info.dataVersion, info.collectRoomHBInfo.Count, info.collectRoomHBInfo[0].isRead));
        Assert.Equal([4001, 4002, 4003], SpawnManager.Instance.reDataDic[novelty].Select(entry => entry.insId));
        // The cast demands that 3245 is a BagBanGoodsSaveData by now, though it was written as
        // Prop_CottonSaveData. The values are expected in the order 3205, 3245, 3220.
        Assert.Equal([1, 1, 0], saves.GetSavedData(SaveManager.commonDataKey)!.Values.Select(records => ((BagBanGoodsSaveData)records[0]).linkCount));
    }

    [Fact]
    public void A_trumpet_of_an_older_save_is_no_jelly()
    {
        Theatre.Close();
        File.WriteAllText(Path.Combine(_world.DataFolder, "save.json"), """
            {"data":{"dataVersion":3},"common":{"11039":[{"$t":"GoodsSaveData","_id":{"baseId":11039,"insId":8001}},{"$t":"FoodSaveData","_id":{"baseId":11039,"insId":8201}}]}}
            """);
        _world.Open();
        var things = SaveManager.Instance.GetSavedData(SaveManager.commonDataKey)!;
        // Both records lie under 11039 and differ in their class: the goods record moves to 11502
        // and keeps its number 8001, the food record stays with 8201.
        Assert.Equal(((11502, 8001), (11039, 8201)), ((things[11502].Single().id.baseId, things[11502][0].id.insId), (things[11039].Single().id.baseId, things[11039][0].id.insId)));
    }

    /// The shopkeeper stood there by himself, and is a part of the shop now: he is not there twice.
    [Fact]
    public void Who_belongs_to_a_room_is_there_as_long_as_it_is_shipped_with_him()
    {
        void Ship(params int[] numbers) =>
            _world.Ship(SaveManager.RoomKey(RoomNameType.Home), [(World.Home, 4001, "Home"), .. numbers.Select(number => (World.Apple, number, $"Home/{number}"))]);
        Ship(4001, 4002);
        _world.Enter(RoomNameType.Home);
        _world.Create(World.Pear);
        _world.Enter(RoomNameType.Castle);
        Ship(4002);
        _world.Restart();
        _world.Enter(RoomNameType.Home);
        // Apple 4001 was shipped once and is missing from the list now, so its saved record is
        // dropped. Pear 4201 is not in the list either, but it was made in play and stays.
        Assert.Null(SpawnManager.Instance.GetUsingGoData(World.Apple, 4001));
        Assert.NotNull(SpawnManager.Instance.GetUsingGoData(World.Apple, 4002));
        Assert.NotNull(SpawnManager.Instance.GetUsingGoData(World.Pear, 4201));
    }

    [Fact]
    public void What_waits_to_come_back_finds_its_place_when_a_later_version_has_other_furniture()
    {
        _world.Enter(RoomNameType.Home);
        SpawnManager.Instance.AddReData(new Id(World.Apple, 4001));
        SpawnManager.Instance.MyDestory(World.Live(World.Apple, 4001), false);
        _world.Enter(RoomNameType.Castle);
        // The shelf is no longer shipped, and the apple hangs on the room by its id. The place to
        // come back to is therefore taken from the new shipped record, not from Home/shelf/board.
        _world.Ship(SaveManager.RoomKey(RoomNameType.Home), (World.Home, 4001, "Home"), (World.Apple, 4001, $"{World.Home}-4001?apple"));
        _world.Restart();
        _world.Enter(RoomNameType.Home);
        Assert.Equal("Home/apple", World.Live(World.Apple, 4001).Node.Path);
    }

    /// Else it would stay empty: what is written at the end of the visit counts from then on.
    [Fact]
    public void A_room_keeps_its_furniture_while_nobody_can_tell_what_is_shipped()
    {
        _world.Enter(RoomNameType.Home);
        // This is no JSON, so nothing can be read from it. It must not be taken for a shipment
        // without furniture, which would remove the things with shipped numbers, as in
        // Who_belongs_to_a_room_is_there_as_long_as_it_is_shipped_with_him.
        _world.Write("general/initData/room-Home.json", "held by another program");
        _world.Restart();
        _world.Enter(RoomNameType.Home);
        Assert.NotNull(SpawnManager.Instance.GetUsingGoData(World.Shelf, 4001));
    }

    /// The loading screen moves on while a full room is written and read.
    [Fact]
    public void A_full_room_is_written_and_read_without_a_hitch()
    {
        _world.Enter(RoomNameType.Home);
        for (var i = 0; i < 300; i++) _world.Create(i % 3 == 0 ? World.Lamp : World.Apple, position: new Vector3(i * 0.1f, 1, 1));
        // The save is started outside the clock, and the frames that follow it are timed. Reading
        // has nothing to prepare and is timed as a whole.
        var written = Best(() => SaveManager.Instance.SaveData(isDeleRoom: false, null), () => Theatre.Step());
        var read = Best(() => { }, () => SaveManager.Instance.GetSavedData(SaveManager.RoomKey(RoomNameType.Home)));
        Assert.True(written < 30, $"written in {written} ms");
        Assert.True(read < 60, $"read in {read} ms");
        // The lower bound shows that the full room really was written, without which the times
        // would mean nothing.
        Assert.InRange(new FileInfo(Path.Combine(_world.DataFolder, "save.json")).Length, 50_000, 1_000_000);
    }

    /// The longest of the steps, in the best of some runs: the machine may be busy with other things.
    static double Best(Action start, Action step) => Enumerable.Range(0, 8).Min(_ =>
    {
        start();
        return Enumerable.Range(0, 6).Max(_ =>
        {
            var watch = Stopwatch.StartNew();
            step();
            return watch.Elapsed.TotalMilliseconds;
        });
    });
}
