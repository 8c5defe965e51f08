/*
 * Visits the places of the game and checks that things neither move when they are locked nor get
 * lost, whatever is tapped. Two tests run once for each name in Places, while the pool is tested
 * in the hidden room alone. Each opens its own Visit, starts a room and works on what lies inside
 * the active one. Fingers and buttons then act on the things, and the result is read from their
 * parents or from SpawnManager.
 */
using System.Numerics;
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// What may happen to a child's things in no room at all.
public sealed class EveryRoomTests
{
    public static TheoryData<string> Places =>
        ["Home", "FairyIsland", "Castle", "MagicLane", "HunterStore", "CrystalMine", "SnowMountain", "DragonRestaurant", "MermaidBeach", "Remains"];

    static Node Room => MyGlobal.Instance.activeRoom_Tf!;

    /// A finger is on a thing that has a button of its own, or one before it.
    [Theory, MemberData(nameof(Places))]
    public void What_is_locked_under_a_finger_stays_where_it_is_when_the_finger_moves(string room)
    {
        using var visit = new Visit();
        visit.Start(room);
        foreach (var thing in Scene.FindAll<Goods>().FindAll(thing => thing.Node.IsInside(Room)))
        {
            // The thing must be in view, and a step must have passed, before its centre is turned
            // into a point on the screen.
            MoveCam.Instance.GoTo(thing.pos.X);
            Theatre.Step();
            var finger = Camera.Main.WorldToScreen(thing.this_Coll2D!.Bounds.Centre);
            Fingers.Press(0, finger);
            Theatre.Step();
            // Goes on just when the press holds a single thing that is not yet being dragged. It
            // is this wait between press and drag in which a lock could be overlooked.
            if (TouchFrame.Instance.pressedTouchItems is [{ touchOn: false } waiting])
            {
                var place = waiting.Node.Parent;
                waiting.SetCanTouch(false);
                Fingers.Move(0, finger + new Vector2(100, 100));
                Theatre.Step();
                Assert.Equal((place, false), (waiting.Node.Parent, waiting.touchOn));
                // Unlocked before the finger is lifted, so that the things tried next find it as
                // it was.
                waiting.SetCanTouch(true);
            }
            Fingers.Release(0);
            Theatre.Step();
        }
        Assert.Empty(visit.Errors);
    }

    /// It reaches as far down as they sink, and no higher than it is seen: whoever is let go above it stands behind it.
    [Fact]
    public void Whoever_is_only_tapped_in_the_pool_of_the_hidden_room_stays_in_it()
    {
        const int rabbit = 1011;
        using var visit = new Visit();
        visit.Start("HiddenRoom");
        var pool = Scene.Find<WaterVessel>()!;
        var friend = (Goods)SpawnManager.Instance.CreateObject(rabbit, Room, pool.pos)!.entityBase;
        friend.HitVessel();
        Theatre.Play(1.5f);
        // The eyes are tapped five times, with 1.5 seconds after each for the friend to settle
        // again.
        for (var taps = 0; taps < 5; taps++) RoomFinger.TapAt(friend.Node.FindChild("EyesPos")!, then: 1.5f);
        Assert.Same(pool, friend.parentVessel);
        friend.OutVessel(true);
        // Two units above the pool's position is already outside it, so letting go there must find
        // no vessel.
        friend.pos = pool.pos + new Vector3(0, 2, 0);
        friend.HitVessel();
        Assert.Null(friend.parentVessel);
    }

    /// Everything is tapped again and again.
    [Theory, MemberData(nameof(Places))]
    public void However_much_lies_in_a_place_nothing_is_lost(string room)
    {
        const int many = 14;
        using var visit = new Visit();
        visit.Start(room);
        var stones = new Dictionary<Id, string>();
        // A negative maxCount means no limit, so these places can be filled with many things;
        // those that await something are left out.
        foreach (var place in Scene.FindAll<Vessel>().FindAll(place => place is { maxCount: < 0 } and not IAwaits && place.Node.IsInside(Room)))
            for (var i = 0; i < many && Fill(place, MyConst.oreStoneList[i % MyConst.oreStoneList.Count]) is { } stone; i++) stones.Add(stone.saveEntity.id, place.Node.Path);
        // Buttons are raised directly, so one that is covered is pressed as well. Each round then
        // plays 17 seconds for what was set going.
        for (var round = 0; round < 3; round++)
        {
            // But for the ways into other rooms.
            foreach (var button in Scene.FindAll<MyCollButton>().Where(button => button.Node.IsInside(Room) && button.Node.Name is not "tree" && !button.Node.Name.Contains("oor")))
                if (button is { IsGone: false, Node.IsActive: true } && button.CanClick()) button.OnMouseClick.Raise();
            Theatre.Play(17);
        }
        // A stone is lost when no object in use has its id any more. The paths of the places where
        // such stones were laid are what a failure shows.
        Assert.Empty(stones.Where(stone => SpawnManager.Instance.GetUsingGoData(stone.Key) is null).Select(stone => stone.Value));
    }

    /// <summary>
    /// Returns null when the place refuses the stone, which is then destroyed, or when it takes it
    /// without keeping it as a child. Either ends the filling of that place, so just stones that
    /// really lie there are counted.
    /// </summary>
    static Goods? Fill(Vessel place, int kind)
    {
        var thing = (Goods)SpawnManager.Instance.CreateObject(kind, place.Node, place.pos)!.entityBase;
        if (place.CanInVessel(thing)) place.InVessel(thing);
        else SpawnManager.Instance.MyDestory(thing, false);
        return thing.parentVessel is null ? null : thing;
    }
}
