/*
 * Checks the life of a spawned thing in SpawnManager: creation, pooling, reuse, delayed removal,
 * real destruction, its number and its temporary mark. The world holds two small templates whose
 * nodes carry a Probe, and each Probe writes its callbacks to one static list. A test acts on the
 * manager, and Tells then compares the whole list with one string and empties it, so that a check
 * covers only what happened since the one before.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// Tells what is asked of it.
public sealed class Probe : BasicEntity
{
    /// <summary>
    /// Shared by the probes of all nodes, so it holds their calls in the order they came. It
    /// outlives a test, which is why the constructor clears it.
    /// </summary>
    public static readonly List<string> Told = [];

    void Tell(string what) => Told.Add($"{Node.Name}.{what}");
    public override void InitAll() => Tell("InitAll");
    public override void InitCycle() => Tell("InitCycle");
    public override void Init_DoneData() => Tell("Init_DoneData");
    public override void OnCollect() => Tell("OnCollect");
    public override void OnDele() => Tell("OnDele");
}

public sealed class SpawnTests : IDisposable
{
    readonly World _world = new();

    public SpawnTests()
    {
        // The stalk has a Probe of its own to show how far a call reaches: InitAll and OnDele
        // arrive at both nodes, InitCycle, Init_DoneData and OnCollect at the top one only.
        _world.Write("apple.xml", "<Node name='apple'><Probe/><Node name='stalk'><Probe/></Node></Node>");
        _world.Write("pear.xml", "<Node name='pear'><Probe/></Node>");
        Assets.Load<Node>("apple");
        _world.Enter(RoomNameType.Home);
        Probe.Told.Clear();
    }

    public void Dispose() => _world.Dispose();

    static SpawnManager Things => SpawnManager.Instance;

    /// <summary>
    /// Compares order and number as well as names, so a call too many fails just like a missing
    /// one.
    /// </summary>
    static void Tells(string told)
    {
        Assert.Equal(told, string.Join(' ', Probe.Told));
        Probe.Told.Clear();
    }

    [Fact]
    public void A_thing_goes_to_the_pool_and_comes_back_until_it_is_thrown_away()
    {
        var apple = _world.Create(World.Apple);
        Tells("apple.InitAll stalk.InitAll apple.InitCycle apple.Init_DoneData");
        Assert.Equal(new Id(World.Apple, 4201), apple.saveEntity.id);
        Assert.Equal(4202, _world.Create(World.Apple).saveEntity.id.insId);
        // Drops what the second apple has told, or the next check would see it.
        Probe.Told.Clear();

        Things.MyDestory(apple, false);
        Tells("apple.OnCollect");
        Assert.False(apple.Node.IsActive);
        Assert.Same(apple, _world.Create(World.Apple, position: new Vector3(3, 0, 0)));
        // InitAll is not told again: it belongs to the making of a copy, while the other two run
        // at each use.
        Tells("apple.InitCycle apple.Init_DoneData");
        Assert.Equal(4201, apple.saveEntity.id.insId);
        Assert.Equal(apple.localPos, apple.endlocalPos);

        Things.MyDestory(apple, false);
        // A pooled copy is not kept for ever. Within 31 seconds unused it is really deleted, and
        // only then does the stalk hear of it.
        Theatre.Play(31);
        Tells("apple.OnCollect apple.OnDele stalk.OnDele");
        Assert.True(apple.Node.IsGone);
    }

    [Theory]
    [InlineData(false, "apple.OnCollect pear.OnCollect")]
    [InlineData(true, "apple.OnCollect apple.OnDele stalk.OnDele pear.OnCollect pear.OnDele")]
    public void Things_below_a_thing_share_its_fate_and_come_back_without_it(bool isReal, string told)
    {
        var apple = _world.Create(World.Apple);
        var pear = _world.Create(World.Pear, apple.Node.Child("stalk"));
        Probe.Told.Clear();
        Things.MyDestory(apple, isReal);
        Tells(told);
        // If the pear were still hanging on the pooled apple, it would come back here with it.
        Assert.Empty(_world.Create(World.Apple).Node.Child("stalk")!.Children);
        Assert.Equal(isReal, pear.Node.IsGone);
    }

    [Fact]
    public void A_delayed_removal_spares_a_copy_that_was_put_to_another_use()
    {
        var pear = _world.Create(World.Pear);
        Things.MyDestory(pear, 1f);
        // The copy goes to the pool and is taken out again before the second is over. The first
        // order is still pending then and must not hit the new use.
        Things.MyDestory(pear, false);
        Assert.Same(pear, _world.Create(World.Pear));
        Theatre.Play(2);
        Assert.Same(pear, Things.GetUsingGoData(World.Pear, 4201)?.entityBase);
        // With no reuse in between the same delay does remove it, so the copy above was spared for
        // its reuse alone.
        Things.MyDestory(pear, 1f);
        Theatre.Play(2);
        Assert.Null(Things.GetUsingGoData(World.Pear, 4201));
    }

    [Fact]
    public void Only_a_copy_that_was_made_as_temporary_is_saved_again_later()
    {
        // Pools the thing and takes a pear out again, to read the mark that reuse leaves on it.
        bool SavedAfter(IEntityBase thing)
        {
            Things.MyDestory(thing, false);
            return _world.Create(World.Pear).saveEntity.canBeSaved;
        }
        var pear = Things.CreateObject_Temp(World.Pear)!.entityBase;
        Assert.False(pear.saveEntity.canBeSaved);
        Assert.True(SavedAfter(pear));
        // Set by hand this time, not by CreateObject_Temp, so reuse must leave it as it is.
        pear.saveEntity.canBeSaved = false;
        Assert.False(SavedAfter(pear));
    }

    [Fact]
    public void When_all_numbers_are_taken_the_oldest_of_the_room_makes_way()
    {
        var first = _world.Create(World.Pear);
        // The first pear has 4201, and these 793 numbers take the rest, 4202 to 4994. The next
        // pear can only get a number if the first gives up its own.
        for (var number = 4202; number <= 4994; number++) SaveManager.Instance.AddId(new(World.Pear, number));
        Assert.Same(first, _world.Create(World.Pear));
        Assert.Equal(4201, first.saveEntity.id.insId);
        Assert.Contains("满了，回收一个旧的", _world.Errors);
    }

    [Fact]
    public void A_kind_without_a_template_gives_nothing()
    {
        // An unknown kind gives null and a logged error, not an exception.
        Assert.Null(Things.CreateObject(World.Gone));
        Assert.Null(Things.CreateObject(4600));
        Assert.NotEmpty(_world.Errors);
    }
}
