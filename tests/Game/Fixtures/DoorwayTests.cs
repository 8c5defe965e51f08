/*
 * Follows a friend with a toy in her hand through the door from one room into the next, also when
 * the game ends on the way. The constructor prepares both near the door and PutIn lets her go over
 * it; an open door then starts the switch of rooms. Afterwards she and the toy are looked up by
 * id.
 */
using System.Numerics;
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// The store's door to the restaurant, and a friend who goes through it with a toy in her hand.
public sealed class DoorwayTests : IDisposable
{
    readonly Visit _visit = new();
    /// <summary>
    /// Ids are kept instead of objects, because the figures of the next room or the next run are
    /// different objects.
    /// </summary>
    readonly Id _friend, _toy;

    static HS_drRoor Door => Scene.Find<HS_drRoor>()!;

    public DoorwayTests()
    {
        _visit.Start("HunterStore");
        var friend = Scene.FindAll<Character>(inactiveToo: true).First(figure => figure.saveEntity.canBeSaved && figure.parentVessel is not null);
        var toy = Scene.FindAll<Toys>().First(toy => toy.Node.Name == "wooden_duck");
        // She sits in a vessel at first and has to leave it before she can be set down 4 to the
        // left of the door.
        friend.OutVessel(true);
        friend.DropInGroundLine(Door.pos.Flat() + new Vector2(-4, 0));
        friend.rHandVessel!.InVessel(toy);
        (_friend, _toy) = (friend.saveEntity.id, toy.saveEntity.id);
        Theatre.Play(1);
    }

    public void Dispose()
    {
        _visit.Dispose();
        // Looked at after the visit is closed, so errors raised while closing fail the test too.
        Assert.Empty(_visit.Errors);
    }

    /// <summary>
    /// Fails when nothing has this id and also when two things have it, so the call alone is a
    /// check against loss and doubling.
    /// </summary>
    static Goods TheOnly(Id id) => Assert.Single(Scene.FindAll<Goods>(inactiveToo: true), goods => goods.saveEntity.canBeSaved && goods.saveEntity.id == id);

    void PutIn()
    {
        var friend = TheOnly(_friend);
        // One above the vessel, from where HitVessel looks for a place to land.
        friend.pos = Door.doorVessel.pos + new Vector3(0, 1, 0);
        friend.HitVessel();
    }

    [Fact]
    public void Who_is_put_into_the_open_door_is_seen_in_the_drawer_of_the_other_room_with_all_she_holds()
    {
        // The first try meets a door that was not opened: no switch may begin and she may not stay
        // in its vessel.
        PutIn();
        Assert.False(DontDestory.Instance.IsSwitching);
        Assert.NotEqual(Door.doorVessel, TheOnly(_friend).parentVessel);
        Door.ChangeState(true, false);
        PutIn();
        Assert.False(Door.doorVessel.canUseVessel);
        Rooms.Await("DragonRestaurant");
        Assert.True(TheOnly(_friend).Node.IsInside(BanShi.Instance.Node));
        Assert.True(TheOnly(_friend).Node.IsActive && BanShi.Instance.isBanShiOpen);
        Assert.True(TheOnly(_toy).Node.IsInside(TheOnly(_friend).Node));
    }

    /// At once, while the loading screen closes, while the room is saved or read.
    [Theory, InlineData(0, false), InlineData(0, true), InlineData(0.5f, false), InlineData(0.5f, true), InlineData(1.5f, false), InlineData(1.5f, true)]
    public void Nobody_is_lost_or_doubled_when_the_game_ends_on_the_way(float seconds, bool isCutOff)
    {
        Door.ChangeState(true, false);
        PutIn();
        Theatre.Play(seconds);
        if (isCutOff) _visit.Kill();
        else _visit.Restart();
        TheOnly(_friend);
        // After an orderly restart the toy must still be in her hand. After a kill it need only
        // exist exactly once, wherever it lies.
        if (!isCutOff) Assert.True(TheOnly(_toy).Node.IsInside(TheOnly(_friend).Node));
        else TheOnly(_toy);
    }
}
