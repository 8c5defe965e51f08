/*
 * Plays the whole search for the slabs in one test, from Home to the hidden room. For each entry
 * of _journey it goes to the room, runs the way that frees the slab there and takes it into the
 * drawer. In the ruins it then drops each slab into the slot of its type and taps the tree that
 * this reveals. The ways look things up in the present room, so they may run only after Go has
 * brought that room in.
 */
using Mossmere.Stage;
using static Mossmere.Game.MermaidBeachCtrl;

namespace Mossmere.Game.Tests;

/// A child looks for the nine slabs, each in its room, and brings them to the ruins.
public sealed class RemainsJourneyTests() : ShippedRoom("Home")
{
    const int Scissors = 3241;

    /// <summary>
    /// Ways are stored as delegates because their lookups must wait until the room is there.
    /// </summary>
    static readonly (RoomNameType Room, Action Way)[] _journey =
    [
        (RoomNameType.Home, CutVine),
        (RoomNameType.MermaidBeach, HelpMermaid),
        (RoomNameType.SnowMountain, ClearSnow),
        (RoomNameType.HunterStore, () => The<HS_StoreShelfVessel>().OpenCloseShelfDoor(true)),
        (RoomNameType.MagicLane, DrawOnWheel),
        (RoomNameType.DragonRestaurant, FeedDragons),
        (RoomNameType.FairyIsland, () => Unlock(MyConst.key_flower, Slab.Node.GetAbove<FI_Cage>()!.Node)),
        (RoomNameType.Castle, EnterTower),
        (RoomNameType.CrystalMine, () => The<CM_LaserLightPuzzle>().OnEnterLaser()),
    ];

    /// <summary>
    /// Slabs collected earlier still exist outside the room, so the search is limited to it. Single
    /// fails if a room holds none or two.
    /// </summary>
    static MudSlab Slab => Scene.FindAll<MudSlab>().Single(slab => slab.Node.IsInside(Room));

    static void CutVine()
    {
        var scissors = All(Scissors)[0];
        scissors.OutVessel(true);
        scissors.pos = The<Ho_ScissorTar>().scPoint.Position;
        // The scissors are held at the vine for four seconds; letting go sooner could leave it
        // uncut.
        scissors.TouchDown();
        Theatre.Play(4);
        scissors.TouchUp();
    }

    static void HelpMermaid()
    {
        MermaidBeachTests.Call(AnimalType.mermaid, AnimalHealthState.oil);
        MermaidBeachTests.Help();
    }

    static void ClearSnow()
    {
        var drift = Slab.Node.GetAbove<SM_SnowCreat>()!;
        // One tap need not clear the drift. If taps had no effect, this would never end.
        while (!drift.IsGone)
        {
            Tap(drift.Node);
            Theatre.Play(1);
        }
    }

    static void DrawOnWheel()
    {
        MagicLaneTests.FillWheel();
        MagicLaneTests.Draw("0240");
        Theatre.Play(4);
    }

    static void FeedDragons()
    {
        foreach (var baby in Scene.FindAll<DR_DragonBaby>())
        {
            // Each baby gets the food its own hint asks for, and once they are fed the box can be
            // unlocked.
            var food = Make(baby.tarHintBaseId);
            baby.Node.Part<AnimalMouth>("mouth").InVessel(food);
        }
        Theatre.Play(5);
        Unlock(MyConst.key_redGem, The<Ho_TreasureBox>().Node);
    }

    static void EnterTower()
    {
        The<Castle>().UnlockLeftDoor();
        Theatre.Play(2);
        Unlock(MyConst.key_crow, The<CA_GateR>().Node);
    }

    /// With the key that lies in this room.
    static void Unlock(int key, Node door)
    {
        var found = All(key).First(one => one.Node.IsInside(Room));
        Drop(found, door.GetBelow<KeyVessel>()!.pos);
        Theatre.Play(3);
    }

    static void Take(MudSlab slab)
    {
        var place = slab.this_Coll2D!.Bounds.Centre;
        // The book shows what was just freed.
        GameUI.Instance.HideAllUI();
        // A slab at -8 or lower is first brought to the middle of the view. The camera keeps its
        // own depth.
        if (slab.pos.Y > -8) Tap(slab.Node);
        else
        {
            Camera.Main.Node.Position = place.At(Camera.Main.Node.Position.Z);
            RoomFinger.Tap(Camera.Main.WorldToScreen(place));
        }
        Theatre.Play(3);
        GameUI.Instance.HideAllUI();
        Assert.True(slab.parentVessel is IBagBanContentVessel, $"{slab.Node.Path} is not in the drawer");
    }

    [Fact]
    public void Nine_slabs_from_nine_rooms_open_the_hidden_room()
    {
        foreach (var (room, way) in _journey)
        {
            // The test begins in Home, so there is nowhere to go for the first slab.
            if (room != RoomNameType.Home) Go(room.ToString());
            way();
            Theatre.Play(2);
            Take(Slab);
        }
        Go("Remains");
        foreach (var slot in The<Rm_SlabPuzzle>().slabVessels)
        {
            // The drawer may be closed, so inactive slabs are searched too.
            var slab = BanShi.Instance.Node.GetAllBelow<MudSlab>(inactiveToo: true).Single(slab => slab.slabType == slot.tarMudSlabType);
            Drop(slab, slot.pos);
            Theatre.Play(1);
            Assert.Same(slot, slab.parentVessel);
        }
        Theatre.Play(5);
        Tap(Room.FindChild("place/hidden_way/tree")!);
        Mossmere.Workshop.Rooms.Await("HiddenRoom");
        Assert.Equal(RoomNameType.HiddenRoom, MyGlobal.Instance.activeRoomType);
    }
}
