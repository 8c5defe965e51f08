using System.Numerics;
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// Every place of the map besides the home, as it is shipped.
public sealed class PlacesTests : IDisposable
{
    const int Strawberry = 17, Rabbit = 1011;

    readonly Visit _visit = new();

    public void Dispose() => _visit.Dispose();

    public static TheoryData<string> Places =>
        ["HunterStore", "MagicLane", "MermaidBeach", "SnowMountain", "Remains", "HiddenRoom", "CrystalMine", "Castle", "DragonRestaurant", "FairyIsland"];

    static Node Room => MyGlobal.Instance.activeRoom_Tf!;

    static List<Goods> Things()
    {
        SpawnManager.Instance.GetRoomData(out var all, out _);
        return [.. all.Select(thing => thing.entityBase).OfType<Goods>()];
    }

    /// With every door, cupboard and gate open.
    void Enter(string place)
    {
        _visit.Start(place);
        if (RoomBase.Instance is Castle castle)
        {
            castle.UnlockLeftDoor();
            castle.UnlockRightDoor();
            castle.SavePrincess();
            Theatre.Play(6);
        }
        Scene.Find<HS_StoreShelfVessel>()?.OpenCloseShelfDoor(true);
        foreach (var area in Scene.FindAll<Ho_AdsLockArea>()) area.UnlockArea();
        Theatre.Play(2);
    }

    /// Boards that wait for the wheel to turn, and the cave below the mine.
    static bool IsOutOfSight(Node node) => MathF.Abs(node.Position.Y) > Camera.Main.HalfHeight;

    /// A panel that was opened closes, a film ends, and whoever was carried down comes up again.
    static void ComeBack()
    {
        GameUI.Instance.HideAllUI();
        while (RewardedAds.Instance.IsBusy) Theatre.Play(1);
        if (RoomBase.Instance is not CrystalMineCtrl { feather: { isUp: false } feather }) return;
        feather.SwitchUpDown();
        Theatre.Play(8);
    }

    /// What lies in something else is gone with it; a picture of a thing stays.
    static void Remove(Goods thing)
    {
        if (thing.saveEntity is not { canBeSaved: true, id.insId: >= 0 }) return;
        thing.canRebuild = false;
        thing.InTrash();
    }

    [Theory, MemberData(nameof(Places))]
    public void Whatever_lies_or_stands_there_can_be_touched(string place)
    {
        Enter(place);
        var things = Things();
        Assert.True(things.Count >= 15, $"{things.Count} things");
        things.RemoveAll(thing => !thing.Node.IsActive || IsBuried(thing) || IsOutOfSight(thing.Node));
        Assert.All(things, thing => Assert.True(
            thing.parentVessel is null || thing.hitTitles.Concat(thing.hitCharaTitles).Contains(thing.parentVessel.Mytitle)
            || (thing as ICustomOrigin)?.specialVesselType == thing.parentVessel.Mytitle, $"{thing.Node.Path} does not belong there"));
        var faults = things.Where(thing => !IsGuarded(thing.Node) && RoomFinger.PointOn(thing.Node) is null).Select(thing => $"{thing.Node.Path} is covered").ToList();
        var buttons = from button in Room.GetAllBelow<MyCollButton>()
                      where button.Node.IsActive && button.CanClick() && !IsGuarded(button.Node) && !IsOutOfSight(button.Node) && button.Node.GetAbove<Goods>() is null
                      select button;
        foreach (var button in buttons.ToList())
        {
            var isClicked = false;
            button.OnMouseClick += () => isClicked = true;
            // A knock is heard at once, and a stroke begins at once.
            button.OnMouseDown_ += () => isClicked |= button is FI_WakeUpAnimal or CA_GuessPaint_LineRender or Paint_LineRenderer;
            // Some wait for their neighbours, and an owl is out with a letter for a while.
            for (var i = 0; i < 30 && !button.canClick; i++) Theatre.Play(2);
            if (RoomFinger.PointOn(button.Node) is { } point) RoomFinger.Tap(point);
            if (!isClicked) faults.Add($"{button.Node.Path} is not felt");
            Theatre.Play(1);
            ComeBack();
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));
        Assert.Empty(_visit.Errors);
    }

    /// Also those whose own play is still to come. What lies flat on the floor is no landmark, nor is what hides.
    [Theory, MemberData(nameof(Places))]
    public void Every_landmark_answers_a_touch(string place)
    {
        Enter(place);
        foreach (var thing in Things()) Remove(thing);
        static bool IsSeen(Node node) => node.GetBelow<HB_RoomPuzzleTar>() is null && node.GetAllBelow<Drawable>().Exists(picture => picture.Order > -50 && picture.Bounds.Size.Y > 0.8f);
        static bool Answers(Node node) => node.GetAllBelow<MyCollButton>().Count + node.GetAllBelow<TouchItem>().Count > 0;
        Assert.Equal("", string.Join(" ", Room.FindChild("place")!.Children.Where(landmark => IsSeen(landmark) && !Answers(landmark)).Select(landmark => landmark.Name)));
    }

    /// In ice or snow, until a child frees it, or in the nest, until it is won, or below who eats it.
    static bool IsBuried(Goods thing) => thing.parentVessel is { Mytitle: _MyTitleEnum.neverIn } or DR_EggVessel or FI_PathFindVessel;

    /// The little dragons of the restaurant lie in wait for whoever touches it, a film lies before it, or it waits for a key or for the stone face.
    static bool IsGuarded(Node thing) =>
        Scene.FindAll<FI_Cage>().Exists(cage => !cage.wasUnlocked && thing.IsInside(cage.Node))
        || Scene.FindAll<SM_RockMenCave>().Exists(cave => !cave.IsUnlockCave() && thing.IsInside(cave.cageVessel!.Node))
        || Scene.FindAll<DR_DragonLockedBtn>().Concat<MyCollButton>(Scene.FindAll<Rm_AdsLockArea_WeatherBall>()).Any(seal => thing.IsInside(seal.Node.Parent!));

    /// Tables, shelves, seats, boats, rocks and baskets, with everything opened: what is let go there stays there, and can be taken again.
    [Theory, MemberData(nameof(Places))]
    public void Whatever_looks_as_if_it_held_something_does(string place)
    {
        Enter(place);
        foreach (var shelf in Room.GetAllBelow<TwoLooks>()) shelf.ChangeState(true, true);
        foreach (var thing in Things()) Remove(thing);
        var faults = new List<string>();
        foreach (var vessel in Room.GetAllBelow<Vessel>().Where(vessel => !IsSpecial(vessel) && vessel.canUseVessel && vessel.Node.IsActive && !IsOutOfSight(vessel.Node)).ToList())
        {
            var isForPeople = vessel is Chair || vessel.Mytitle == _MyTitleEnum.humanSize;
            var thing = (Goods)SpawnManager.Instance.CreateObject(isForPeople ? Rabbit : Strawberry, Room)!.entityBase;
            // A child puts the middle of somebody on a seat, and the foot of a thing on a board.
            thing.pos = vessel.Node.ToWorld(vessel.GetEndPosInVessel(thing, vessel.pos)) + new Vector3(0, vessel is Chair ? -0.4f : 0.1f, 0);
            thing.HitVessel();
            Theatre.Play(2);
            if (thing.parentVessel != vessel) faults.Add($"{vessel.Node.Path} leaves it to {thing.parentVessel?.Node.Path ?? "the floor"}");
            else if (RoomFinger.PointOn(thing.Node) is null) faults.Add($"{vessel.Node.Path} hides what it holds");
            Remove(thing);
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));
        Assert.Empty(_visit.Errors);
    }

    /// Takes only some things, or does not keep them as they are.
    static bool IsSpecial(Vessel vessel) =>
        vessel.IsPassThrough || vessel.IsFloor || vessel is DoorwayVessel or CharaInsideVessel or Trash or KeyVessel or AnimalMouth or DR_CompFoodPotVessel or DR_PackPaper
            or DR_EggVessel or DR_DeliverymanVessel or SM_HangIceVessel or SM_RockMenVessel or CM_OreStoneVessel or Rm_MudSlabVessel or FI_SpillSeedVessel
            or HS_LetterPrintVessel or HS_TraderVessel or HS_CrocodileVessel or HS_LetterBoxVessel or HS_PostBelt or CA_PrinceHandVessel or CA_TreeFoodVessel
            or CM_SpecificOreStoneVessel or FireplaceVessel or ColorSoupVessel or CustomPointSpecialVessel
            or { Mytitle: _MyTitleEnum.petFairyEgg or _MyTitleEnum.neverIn or _MyTitleEnum.weatherBall or _MyTitleEnum.cup or _MyTitleEnum.oreStone
                or _MyTitleEnum.milkTea or _MyTitleEnum.milkTeaDeco or _MyTitleEnum.magicLane_potionElem or _MyTitleEnum.ml_Gear_mini or _MyTitleEnum.ml_Gear_large };

    /// All over the room, a row at a time.
    [Theory, MemberData(nameof(Places))]
    public void Wherever_a_thing_is_let_go_it_is_not_lost_behind_anything(string place)
    {
        Enter(place);
        foreach (var thing in Things()) Remove(thing);
        var lost = new List<string>();
        for (var y = 4.8f; y > -5; y -= 0.7f)
        {
            var berries = new List<Goods>();
            for (var x = MyGlobal.Instance.leftRange!.Position.X; x < MyGlobal.Instance.rightDownRange!.Position.X; x += 0.6f)
            {
                berries.Add((Goods)SpawnManager.Instance.CreateObject(Strawberry, Room, new(x, y, 0))!.entityBase);
                berries[^1].HitVessel();
            }
            Theatre.Play(2.5f);
            // What was eaten may already be the picture on a menu.
            lost.AddRange(berries.FindAll(berry => berry.Node.IsActive && berry.canTouch && IsCovered(berry)).ConvertAll(berry => $"{berry.Node.Path} {berry.pos}"));
            berries.FindAll(berry => berry.Node.IsActive).ForEach(Remove);
        }
        Assert.True(lost.Count == 0, string.Join("\n", lost));
    }

    /// By what stands in the room, at every point of it.
    static bool IsCovered(Goods thing)
    {
        var box = thing.this_Coll2D!.Bounds;
        bool IsSeen(float x, float y) => TouchFrame.Under(box.Centre + box.Extents * new Vector2(x, y)).Select(hit => hit.Node)
            .FirstOrDefault(node => node.Get<Goods>() is { } other ? other == thing : node.Get<MyCollButton>() is not null && node.IsInside(Room)) == thing.Node;
        float[] steps = [-0.8f, 0, 0.8f];
        return !steps.Any(x => steps.Any(y => IsSeen(x, y)));
    }

    /// It is gone for the rest of the visit, and grows again when the place is entered anew.
    [Fact]
    public void A_rock_of_the_mine_gives_a_stone()
    {
        static OreStoneSeat Rock() => Room.Part<OreStoneSeat>("place/ore_rock1");
        _visit.Start("CrystalMine");
        var before = Things().OfType<OreStone>().Count();
        for (var i = 0; i < 3; i++)
        {
            Assert.True(Rock().Node.IsOn);
            Rock().OnKnock();
        }
        Theatre.Play(10);
        Assert.Equal((false, before + 1), (Rock().Node.IsOn, Things().OfType<OreStone>().Count()));
        _visit.Go("Castle");
        _visit.Go("CrystalMine");
        Theatre.Play(7);
        Assert.Equal((true, 3, 1f, before + 1), (Rock().Node.IsOn, Rock().leftKnockTimes, Rock().Node.LocalScale.X, Things().OfType<OreStone>().Count()));
    }
}
