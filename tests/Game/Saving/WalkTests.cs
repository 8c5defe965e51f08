/*
 * Plays random steps from a seed and compares the ids the test expects with the ids the game has.
 * Act does one step and brings _owned and _written to what it should lead to; Everything then
 * gathers the ids from live things, stored records and waiting entries. Steps 49, 99 and 149 are a
 * Reset to the shipped state instead. The check follows directly on the step, so a failure names
 * the step after which it showed.
 */
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// A child at play for a long time: makes things, carries them into the drawer and out, bins them, changes rooms,
/// closes the game, has the power fail. After every step each thing the child has exists exactly once.
public sealed class WalkTests : IDisposable
{
    readonly World _world = new();
    /// <summary>
    /// What the child has at this moment, whether live, stored or waiting to come back.
    /// </summary>
    HashSet<Id> _owned = [];
    /// <summary>
    /// What had been owned when the game last wrote its save. A kill throws _owned back to this.
    /// </summary>
    HashSet<Id> _written = [];
    /// They waited to come back when everything was reset, and are there anyway.
    HashSet<Id> _waitInVain = [];

    public void Dispose() => _world.Dispose();

    static SaveManager Saves => SaveManager.Instance;
    static SpawnManager Things => SpawnManager.Instance;

    [Theory]
    [InlineData(1), InlineData(2), InlineData(3), InlineData(4), InlineData(5), InlineData(6), InlineData(7), InlineData(8)]
    public void Nothing_is_lost_or_doubled(int seed)
    {
        var random = new Random(seed);
        _owned = [.. Everything()];
        var shipped = _owned.ToHashSet();
        _written = [.. _owned];
        for (var step = 0; step < 150; step++)
        {
            var what = step % 50 == 49 ? Reset(shipped) : Act(random);
            var all = Everything();
            // Compared as a list first, because SetEquals below does not see an id that comes
            // twice.
            Assert.True(all.Count == all.ToHashSet().Count, $"doubled at step {step} ({what}): {string.Join(' ', all.GroupBy(id => id).Where(same => same.Count() > 1).Select(same => same.Key))}");
            Assert.True(!IsAtTitle || Live().Count() == 1, $"step {step} ({what}): something has come to the title");
            Assert.True(_owned.SetEquals(all), $"step {step} ({what}): lost {string.Join(' ', _owned.Except(all))}, new {string.Join(' ', all.Except(_owned))}");
        }
        Assert.Empty(_world.Errors);
    }

    string Act(Random random)
    {
        // Sorted by id, so that a seed picks the same thing whatever order the game lists them in.
        var loose = Live().Where(thing => thing.saveEntity.id.baseId is World.Apple or World.Pear).OrderBy(thing => thing.saveEntity.id.ToString()).ToList();
        var one = loose.Count > 0 ? loose[random.Next(loose.Count)] : null;
        // When nothing loose is there, the guards fail and the numbers meant for moving and
        // binning end in default, a change of room.
        switch (random.Next(20))
        {
            case < 4 when !IsAtTitle:
                var made = _world.Create(random.Next(2) == 0 ? World.Apple : World.Pear);
                _owned.Add(made.saveEntity.id);
                return $"made {made.saveEntity.id}";
            case < 8 when one is not null:
                one.Node.SetParent(World.Drawer);
                return $"{one.saveEntity.id} into the drawer";
            case < 12 when one is not null:
                one.Node.SetParent(MyGlobal.Instance.activeRoom_Tf);
                return $"{one.saveEntity.id} into the room";
            case < 14 when one is not null:
                var id = one.saveEntity.id;
                // Shipped numbers come back and made ones are gone for good: 4001 leaves 1 and
                // waits, 4201 leaves 201 and is struck from _owned.
                if (id.insId % 1000 <= 200) MyGlobal.Instance.WaitRebuild(id);
                else _owned.Remove(id);
                Things.MyDestory(one, false);
                return $"binned {id}";
            case 14:
                _world.Restart();
                _written = [.. _owned];
                return "started again";
            case 15:
                _world.Kill();
                _owned = [.. _written];
                return "killed";
            case 16:
                Theatre.Play(6);
                return "waited";
            case 17:
                var frames = random.Next(20);
                World.BeginToEnter(RoomNameType.Castle, frames);
                _world.Kill();
                var left = Everything().ToHashSet();
                // The save may be written at some frame of the switch, so both states are right,
                // but no mixture of them. The one found becomes the starting point for the next
                // steps.
                Assert.True(left.SetEquals(_written) || left.SetEquals(_owned), $"killed {frames} frames into a switch: neither the old state nor the new one");
                (_owned, _written) = (left, [.. left]);
                return "killed on the way";
            default:
                var room = random.Next(2) == 0 ? RoomNameType.Home : RoomNameType.Castle;
                // Carried in the drawer during the switch, else it would stay behind in the old
                // room.
                one?.Node.SetParent(World.Drawer);
                _written = [.. _owned];
                _world.Enter(room);
                one?.Node.SetParent(MyGlobal.Instance.activeRoom_Tf);
                return $"into {room} with {one?.saveEntity.id}";
        }
    }

    /// On the map, as a parent does it.
    string Reset(HashSet<Id> shipped)
    {
        _world.Enter(RoomNameType.SelectRoom);
        // Gathered before the reset, which makes these things shipped ones again while their
        // entries may still wait.
        _waitInVain = [.. Waiting()];
        Saves.ResetRoomData();
        _world.Enter(RoomNameType.Home);
        (_owned, _written) = ([.. shipped], [.. shipped]);
        return "reset";
    }

    static bool IsAtTitle => MyGlobal.Instance.activeRoomType == RoomNameType.StartRoom;

    static IEnumerable<IEntityBase> Live()
    {
        Things.GetRoomData(out var room, out var common);
        return room.Concat(common).Select(copy => copy.entityBase);
    }

    static IEnumerable<Id> Waiting() => Things.reDataDic.Values.SelectMany(entries => entries).Select(entry => new Id(entry.baseId, entry.insId));

    /// Live things, what is stored or shipped of what is not live, and what waits to come back.
    List<Id> Everything()
    {
        // The active room is left out, since its things are counted live and its stored records
        // would double them.
        var rooms = Enum.GetValues<RoomNameType>().Where(room => room >= RoomNameType.SelectRoom && room != MyGlobal.Instance.activeRoomType).Select(SaveManager.RoomKey);
        // The common things are live once they have been read; until then only the store knows
        // them.
        var keys = Saves.isReadedCommonData ? rooms : rooms.Append(SaveManager.commonDataKey);
        var stored = keys.Select(Saves.GetSavedData).OfType<DataMap>().SelectMany(map => map.Values).SelectMany(records => records).Select(record => record.id).ToList();
        // A waiting id counts unless it waited at the last reset and is stored as well, in which
        // case the stored record has counted it already.
        return [.. Live().Select(thing => thing.saveEntity.id), .. stored, .. Waiting().Where(id => !_waitInVain.Contains(id) || !stored.Contains(id))];
    }
}
