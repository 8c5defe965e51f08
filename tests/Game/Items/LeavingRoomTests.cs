/*
 * Leaves the room in the middle of some motion and comes back, to see that things end at their
 * goal and not where they were caught. Begin brings one block into the wanted moment, Place notes
 * its goal, and the room is left and entered again. The last two tests do the same for the bin and
 * its records.
 */
using System.Numerics;
using Mossmere.Stage;
using static Mossmere.Game._MyTitleEnum;

namespace Mossmere.Game.Tests;

/// The room is left in the middle of a motion. What comes back stands where it would have stood anyway.
public sealed class LeavingRoomTests : IDisposable
{
    const int Block = 7501;

    readonly Playroom _room = new();

    public LeavingRoomTests()
    {
        // Room for one only, so that a second block pushes the first off.
        _room.Place("table", rock, new(0, 0), new(3, 0.4f), [new(-1.5f, 0.2f), new(1.5f, 0.2f)], table => table.maxCount = 1);
        _room.Place("bowl", rock, new(5, 0), new(2, 1), [], bowl => bowl.putInEase = Ease.Unset);
        _room.Place<Trash>("bin", new(-5, -3), new(1, 1), [new(0, 0.5f)]);
    }

    public void Dispose() => _room.Dispose();

    [Theory]
    [InlineData("held", 0, 3)]
    [InlineData("held past the edge", 14, 3)]
    [InlineData("falling onto the table", 0, 3)]
    [InlineData("hopping on the floor", 3, -3)]
    [InlineData("left hanging in the bowl", 5, 0.2f)]
    [InlineData("pushed off the table", 0, 3)]
    [InlineData("coming back", 0, 3)]
    public void Nothing_stays_in_the_air(string moment, float x, float y)
    {
        // Three points in the same motion, from just begun to nearly or wholly done.
        foreach (var after in new[] { 0.02f, 0.15f, 0.3f })
        {
            Begin(moment, new(x, y), after);
            // Taken from the end of the motion, not from the present position, so it is known
            // while the block is still falling.
            var goal = Place();
            _room.LeaveAndReturn();
            _room.LetGo();
            // A held block has no goal yet before it is let go, so its place is checked on its own
            // below.
            if (!IsHeld(moment)) Assert.Equal(goal, Place());
            Assert.True(Thing.canTouch);
            Assert.Equal((Vector3.One, 0, -1), (Thing.localScale, Thing.ThisSortingOrder, Thing.FingerID));
            Assert.Equal(Thing.localPos, Thing.endlocalPos);
            if (moment == "held past the edge") Assert.InRange(Thing.pos.X, 8, 9.6f);
            if (moment is "held" or "falling onto the table") Assert.Equal("table", Thing.parentVessel?.Node.Name);
            // Both kinds must go, or the next round would find the old block beside its new one
            // and Thing would no longer be the only one.
            SpawnManager.Instance.MyDestoryAll(Block, isReal: true);
            SpawnManager.Instance.MyDestoryAll(Block + 1, isReal: true);
        }
        Assert.Empty(_room.Errors);
    }

    static bool IsHeld(string moment) => moment.StartsWith("held", StringComparison.Ordinal);
    static Goods Thing => Playroom.Only<Goods>(Block);
    static string Place() => FormattableString.Invariant($"{Thing.Node.Parent!.Name} {Thing.endlocalPos.X:0.00} {Thing.endlocalPos.Y:0.00} {Thing.endlocalPos.Z:0.00}");

    void Begin(string moment, Vector2 at, float after)
    {
        var block = _room.Make<Toys>("things/block_arch", -8);
        _room.Press(block);
        _room.Carry(at);
        if (IsHeld(moment)) return;
        _room.LetGo();
        if (moment == "pushed off the table")
        {
            Theatre.Play(1);
            // The table is reached through the bin, as both hang below the same parent.
            Scene.Find<Trash>()!.Node.Parent!.Part<Vessel>("table").InVessel(_room.Make<Toys>("things/block_roof", -8));
        }
        if (moment == "coming back")
        {
            Theatre.Play(1);
            block.RebuildAnim();
        }
        Theatre.Play(after);
    }

    [Theory]
    [InlineData(0.1f)]
    [InlineData(0.6f)]
    public void What_falls_into_the_bin_is_gone_and_waits_to_come_back(float after)
    {
        _room.Drag(_room.Make<Toys>("things/block_arch", -8), new Vector2(-5, -3));
        Theatre.Play(after);
        _room.LeaveAndReturn();
        Assert.Empty(SpawnManager.Instance.GetUsingCacheBaseId(Block) ?? []);
        Assert.NotNull(SpawnManager.Instance.GetReData(new(Block, 4001)));
    }

    /// A present, a parcel: there is no first place.
    [Fact]
    public void What_was_made_in_play_and_falls_into_the_bin_does_not_come_back()
    {
        // Created directly, so it has no first place, although canRebuild is true. Neither the bin
        // nor its earlier record may then leave anything waiting to come back.
        var toy = (Toys)SpawnManager.Instance.CreateObject(Block, _room.Room)!.entityBase;
        Assert.True(toy.canRebuild);
        var record = SaveCtrl.GetChildGoodsData(toy);
        toy.InTrash();
        SaveCtrl.RebuildChildGoodsData(record);
        Assert.Empty(SpawnManager.Instance.reDataDic);
    }
}
