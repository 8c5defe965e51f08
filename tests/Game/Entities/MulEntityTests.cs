/*
 * Saves a lamp with its inner things, alters the saved records and builds the lamp again from
 * them. GenSaveData gives the records, MakeAgain turns them into text and back and runs the room
 * builder, and PlacesIn reads which record reached which inner thing. The places serve as marks:
 * each inner thing is given one that can be recognised afterwards.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

public sealed class MulEntityTests : IDisposable
{
    readonly World _world = new();
    readonly LogLines _warnings = new(LogLevel.Warning);

    public void Dispose()
    {
        _warnings.Dispose();
        _world.Dispose();
    }

    /// A lamp's bulb and switch carry their state in the lamp's record: as it is, of another class, or none at all.
    [Fact]
    public void Inner_things_take_their_records_by_place()
    {
        _world.Enter(RoomNameType.Home);
        var lamp = (MulEntity)_world.Create(World.Lamp);
        foreach (var inner in lamp.toSaveEntitys) inner.localPos = new(7, 8, 0);
        var record = (MulSaveData)lamp.saveEntity.GenSaveData();
        // A record of another class for the second thing: its place must still get through, with a
        // warning and no error.
        record.saveDatas[1] = new MulSaveData { lPos = new(3, 4, 0) };

        var again = MakeAgain(record);
        Assert.Equal([new(7, 8, 0), new(3, 4, 0)], PlacesIn(again));
        Assert.Contains("数据类型不相同，强转 BasicSaveData <= MulSaveData", _warnings);

        // With its record missing, the second thing starts from an empty one, so its place is
        // zero.
        record.saveDatas.RemoveAt(1);
        again = MakeAgain(record);
        Assert.Equal([new(7, 8, 0), default], PlacesIn(again));
        Assert.Empty(_world.Errors);
    }

    /// The lamp once had a shade before its bulb.
    [Fact]
    public void Inner_things_know_their_records_when_one_before_them_is_gone()
    {
        _world.Enter(RoomNameType.Home);
        var lamp = (MulEntity)_world.Create(World.Lamp);
        foreach (var (place, inner) in lamp.toSaveEntitys.Index()) inner.localPos = new(place + 1, 0, 0);
        var record = (MulSaveData)lamp.saveEntity.GenSaveData();
        // Put in front with the path of a thing that the lamp doesn't have. Matched by position
        // the bulb would get x = 9; matched by path the two keep 1 and 2.
        record.saveDatas.Insert(0, new BasicSaveData { parPath = record.saveDatas[0].parPath.Replace("bulb", "shade"), lPos = new(9, 0, 0) });
        Assert.Equal([1, 2], PlacesIn(MakeAgain(record)).Select(place => place.X));
    }

    /// What their records say: the things themselves stand as the lamp is made.
    static IEnumerable<Vector3> PlacesIn(MulEntity lamp)
    {
        // The place is only in the record so far; the things themselves have not been moved yet.
        Assert.All(lamp.toSaveEntitys, inner => Assert.Equal((Vector3.Zero, Vector3.Zero), (inner.localPos, inner.endlocalPos)));
        return lamp.toSaveEntitys.Select(inner => ((BasicSaveData)inner.saveEntity.saveData).lPos);
    }

    static MulEntity MakeAgain(MulSaveData record)
    {
        // Going through text gives the builder a separate copy, holding only what would really be
        // saved.
        var entry = new CrEntity(World.Lamp, Records.FromText<MulSaveData>(Records.ToText(record))!);
        var making = Routines.Start(null, new RoomBuilder([entry], _ => Assert.Fail("not made")).CreatRoomEntity());
        while (!making.IsFinished) Theatre.Step();
        return (MulEntity)entry.goData!.entityBase;
    }
}
