/*
 * Moves the magnifying glass over things hidden in the rooms and checks when one counts as found,
 * what then appears in the room and what the save keeps. HoldOver does the handling: it brings
 * camera and glass near the hidden thing, grips the glass and steers its lens onto the target,
 * leaving the finger down. How long a test then plays decides the outcome, since finding takes a
 * moment of rest and the thing needs some seconds more to appear. One test walks through all rooms
 * and compares what they hide with the enum and with the shapes in the book.
 */
using System.Numerics;
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// What the home hides, and the magnifying glass.
public sealed class PieceTests : IDisposable
{
    const int Glass = 3235, Doughnut = 19;
    const HBRoomPuzzleType Chair = HBRoomPuzzleType.home_YiZi, Sweet = HBRoomPuzzleType.home_TianTianQuan;

    readonly Visit _visit = new();

    public PieceTests()
    {
        _visit.Start("Home");
        // In BookTests the first touch of a glass not yet unlocked brings up a panel; unlocked
        // beforehand, it can be used here at once.
        UI_HandBook.UnlockTar(Glass);
        Theatre.Play(1);
    }

    public void Dispose()
    {
        Assert.Empty(_visit.Errors);
        _visit.Dispose();
    }

    static Node House => MyGlobal.Instance.activeRoom_Tf!.Child("house")!;
    static Node GardenChair => House.Child("garden_chair")!;
    /// <summary>
    /// Gives null once the piece was found and its hiding place has gone.
    /// </summary>
    static HB_RoomPuzzleTar? Hidden(HBRoomPuzzleType piece) => Scene.FindAll<HB_RoomPuzzleTar>().Find(hidden => hidden.puzzleType == piece);
    static bool IsFound(HBRoomPuzzleType piece) => SaveManager.Instance.DataInfo.collectRoomHBInfo.Exists(found => found.puzzleType == piece);

    /// Takes the glass and moves it until its lens lies over a hidden thing, or beside it.
    static void HoldOver(HB_RoomPuzzleTar piece, Vector2 beside = default)
    {
        // Keeps the camera within this range, so for a piece near the end of the room the glass
        // has to go farther from the middle of the view.
        MoveCam.Instance.GoTo(Math.Clamp(piece.pos.X, -34.26f, 23.34f));
        var glass = Scene.Find<MagnifyingGlass>()!;
        glass.pos = new(Camera.Main.Node.Position.X + 3, -4.5f, -4.5f);
        Theatre.Step();
        var finger = glass.this_Coll2D!.Bounds.Centre;
        Fingers.Press(0, Camera.Main.WorldToScreen(finger));
        Theatre.Play(0.5f);
        var lens = glass.Node.Child("glassCanvas/glass")!;
        for (var left = 20; left > 0; left--)
        {
            // The lens does not lie under the finger, so the gap is measured anew in each round
            // and halved. If the glass follows the finger, 20 rounds leave less than a millionth
            // of it.
            finger += (piece.pos.Flat() + beside - lens.Position.Flat()) / 2;
            Fingers.Move(0, Camera.Main.WorldToScreen(finger));
            Theatre.Step();
        }
    }

    [Fact]
    public void The_glass_does_not_vanish_behind_what_it_found()
    {
        HoldOver(Hidden(Chair)!);
        Theatre.Play(1);
        Fingers.Release(0);
        Theatre.Play(3);
        Assert.True(GardenChair.IsActive);
        // The smaller Z lies nearer to the viewer.
        Assert.True(Scene.Find<MagnifyingGlass>()!.pos.Z < GardenChair.Position.Z);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_thing_is_invisible_until_the_glass_was_held_over_it(bool isLetGoEarly)
    {
        // Taken while the chair is still invisible, to show that appearing moves it neither in
        // place, turn nor size.
        var place = GardenChair.WorldPose;
        Assert.False(GardenChair.IsActive);
        HoldOver(Hidden(Chair)!);
        Theatre.Play(0.5f);
        Assert.True(IsFound(Chair));
        // The piece is found already, so letting go now must not stop it from appearing.
        if (isLetGoEarly) Fingers.Release(0);
        Theatre.Play(3.5f);
        Assert.Null(Hidden(Chair));
        Assert.True(GardenChair.IsActive);
        Assert.Equal(place, GardenChair.WorldPose);
        _visit.Go("Castle");
        _visit.Go("Home");
        Assert.True(GardenChair.IsActive);
        // Coming back shows only what was found; another hidden thing stays invisible.
        Assert.False(House.Child("pink_flower")!.IsActive);
    }

    /// The whole book can be filled: each piece is hidden once, where the glass can come, and has its shape on the page of its room.
    [Fact]
    public void Every_place_hides_all_its_pieces()
    {
        var hidden = new List<HBRoomPuzzleType>();
        foreach (var room in new[] { "FairyIsland", "Castle", "CrystalMine", "DragonRestaurant", "MermaidBeach", "HunterStore", "SnowMountain", "MagicLane", "Home" })
        {
            _visit.Go(room);
            // The room's own markers bound where a piece may lie.
            var (left, right) = (MyGlobal.Instance.leftRange!.Position.X, MyGlobal.Instance.rightDownRange!.Position.X);
            foreach (var piece in Scene.FindAll<HB_RoomPuzzleTar>())
            {
                Assert.StartsWith(room, piece.puzzleType.ToString(), StringComparison.OrdinalIgnoreCase);
                Assert.True(piece.pos.X > left && piece.pos.X < right && Math.Abs(piece.pos.Y) < 5.4f, $"{piece.puzzleType} is at {piece.pos}");
                hidden.Add(piece.puzzleType);
            }
        }
        // Both sides are in order and compared one by one, so a piece that is missing or hidden
        // twice fails.
        Assert.Equal(Enum.GetValues<HBRoomPuzzleType>().Except([HBRoomPuzzleType.none]), hidden.Order());
        GameUI.Instance.ShowUI(UIPanelEnum.UI_HandBook);
        // The pages of other rooms are inactive while one is open, so they are asked for too.
        Assert.Equal(hidden.Order(), Scene.FindAll<HB_RoomCard>(inactiveToo: true).SelectMany(card => card.puzzleConfigs).Select(config => config.puzzleType).Order());
    }

    /// They stand close together.
    [Theory]
    [InlineData(HBRoomPuzzleType.home_FenHua), InlineData(HBRoomPuzzleType.home_FenMoGu), InlineData(HBRoomPuzzleType.home_FengLingCao), InlineData(HBRoomPuzzleType.home_SaoBa)]
    public void The_glass_finds_what_stands_in_its_middle(HBRoomPuzzleType piece)
    {
        var found = SaveManager.Instance.DataInfo.collectRoomHBInfo;
        // There the glass is taken.
        found.Add(new() { puzzleType = HBRoomPuzzleType.home_LuoBoKuang });
        HoldOver(Hidden(piece)!);
        Theatre.Play(0.5f);
        // The last entry must be this piece, so a neighbour found after or instead of it fails the
        // test.
        Assert.Equal(piece, found[^1].puzzleType);
    }

    [Fact]
    public void The_glass_finds_nothing_that_its_lens_does_not_show()
    {
        // All others count as found already, which leaves the chair as the only thing the glass
        // could find.
        SaveManager.Instance.DataInfo.collectRoomHBInfo.AddRange(Enum.GetValues<HBRoomPuzzleType>().Except([Chair]).Select(piece => new HBPuzzleCollectData { puzzleType = piece }));
        // 1.6 aside and 1.6 up put the middle of the lens about 2.26 units away from the chair.
        HoldOver(Hidden(Chair)!, new(1.6f, 1.6f));
        Theatre.Play(1);
        Assert.False(IsFound(Chair));
    }

    [Fact]
    public void A_glass_that_sweeps_by_finds_nothing()
    {
        HoldOver(Hidden(Chair)!);
        // The glass leaves at once, without the half second of rest after which the chair is found
        // in the test above.
        Fingers.Move(0, new(300, 900));
        Theatre.Play(1);
        Assert.False(IsFound(Chair));
    }

    /// Left while it grows, and then the power fails.
    [Fact]
    public void What_was_found_is_there_whole_and_can_be_taken()
    {
        Assert.DoesNotContain(SaveManager.Instance.DataInfo.collectHBInfo, entry => entry.tarBaseId == Doughnut);
        var hidden = Hidden(Sweet)!;
        HoldOver(hidden);
        // Found by now but not finished: the test of the chair allows 4 seconds in all before it
        // looks.
        Theatre.Play(2.7f);
        _visit.Go("Castle");
        _visit.Kill();
        _visit.Go("Home");
        // Single also shows that the interrupted growing left exactly one such thing in the house,
        // neither none nor a second copy.
        var sweet = SpawnManager.Instance.GetUsingCacheBaseId(Doughnut)!.Select(copy => (Goods)copy.entityBase).Single(thing => thing.Node.IsInside(House));
        Assert.True(sweet.IsActive && sweet.canTouch && sweet.parentVessel is not null);
        Assert.Equal(1, sweet.localScale.X, 3);
        Assert.Equal(new Vector2(1), sweet.Node.WorldScale.Flat());
    }
}
