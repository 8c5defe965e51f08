using System.Numerics;
using Mossmere.Stage;
using static Mossmere.Game.MermaidBeachCtrl;

namespace Mossmere.Game.Tests;

/// The mermaid beach as it is shipped.
public sealed class MermaidBeachTests() : ShippedRoom("MermaidBeach")
{
    const int Lemon = 70, Scissors = 3241, VacuumBag = 3242;

    // The rock

    static MB_MerRock Rock => The<MB_MerRock>();
    static MB_StuckedAnimal Guest => Rock.stuckedAnimal!;
    static List<MB_Pollutant> Dirt => Guest.Node.GetAllBelow<MB_Pollutant>();

    static void Call(AnimalType type, AnimalHealthState state)
    {
        Rock.SitNewMermaidOrAnimal(type, state);
        Theatre.Play(3);
    }

    /// Holds a tool so that a part of it is at a point, as long as it takes.
    static void Hold(Goods tool, Func<Vector3> part, Vector3 over, float seconds)
    {
        Fingers.Press(3, Show(tool.Node));
        Theatre.Play(0.1f);
        MoveCam.Instance.GoTo(Rock.pos.X);
        // It slips into the hand.
        for (var i = 0; i < 3; i++)
        {
            Fingers.Move(3, Camera.Main.WorldToScreen((tool.touchPos_W + over - part()).Flat()));
            Theatre.Play(0.2f);
        }
        Theatre.Play(seconds);
        Fingers.Release(3);
        GameUI.Instance.HideAllUI();
        Theatre.Play(0.1f);
    }

    [Theory]
    [InlineData(AnimalType.mermaid, AnimalHealthState.oil, Lemon, 1.2f)]
    [InlineData(AnimalType.mermaid, AnimalHealthState.trash, VacuumBag, 0.8f)]
    [InlineData(AnimalType.mermaid, AnimalHealthState.plastic, Scissors, 5)]
    [InlineData(AnimalType.animal, AnimalHealthState.plastic, Scissors, 5)]
    public void Who_is_cleaned_with_the_right_tool_is_thankful_and_dives_home(AnimalType type, AnimalHealthState state, int toolId, float seconds)
    {
        Call(type, state);
        Assert.All(Dirt, piece => Assert.Equal(state, piece.healthState));
        Assert.NotEmpty(Dirt);
        var tool = Make(toolId);
        var part = tool.Node.Child("suctionPort")?.Get<Collider>() ?? tool.this_Coll2D!;
        while (Rock.stuckedAnimal is not null && Dirt is [var piece, ..])
        {
            tool.pos = new(-8, -3, -6);
            Theatre.Play(0.3f);
            Hold(tool, () => part.Bounds.Centre.At(0), piece.this_Coll2D!.Bounds.Centre.At(0), seconds);
            Assert.True(piece.isCleanFin);
        }
        Theatre.Play(7);
        Assert.Equal(1, Rock.scoreboard!.nowScore);
        Assert.Null(Rock.stuckedAnimal);
        Assert.True(Rock.Node.Child("conch")!.Get<MyCollButton>()!.canClick);
        var slab = All(MyConst.mudSlab_fish);
        if (type == AnimalType.mermaid) Assert.NotNull(RoomFinger.PointOn(Assert.Single(slab).Node));
        else Assert.Empty(slab);
    }

    static void CleanAll()
    {
        foreach (var stain in Dirt.OfType<MB_Poll_Oil>().ToList())
            for (var i = 0; i < 70; i++) stain.OnClean();
    }

    /// While it rises, when it sits, half cleaned, and happy.
    [Theory, InlineData(0.8f, 0), InlineData(3, 0), InlineData(3, 1), InlineData(3, 3)]
    public void Who_sat_there_when_the_room_was_left_sits_there_again(float seconds, int cleaned)
    {
        Rock.SitNewMermaidOrAnimal(AnimalType.mermaid, AnimalHealthState.oil);
        Theatre.Play(seconds);
        var who = Guest.saveEntity.id.baseId;
        foreach (var stain in Dirt.Take(cleaned).Cast<MB_Poll_Oil>().ToList())
            for (var i = 0; i < 70; i++) stain.OnClean();
        LeaveAndComeBack();
        Assert.Equal((who, AnimalHealthState.oil), (Guest.saveEntity.id.baseId, Guest.healthState));
        Assert.Equal(3, Dirt.Count);
        Assert.Single(Scene.FindAll<MB_StuckedAnimal>());
        CleanAll();
        Theatre.Play(7);
        Assert.Null(Rock.stuckedAnimal);
    }

    /// While the reward flies, and when it lies there.
    [Theory, InlineData(1.8f), InlineData(2.6f), InlineData(5)]
    public void A_reward_is_never_lost_and_the_slab_is_given_once(float seconds)
    {
        for (var i = 0; i < 2; i++)
        {
            Call(AnimalType.mermaid, AnimalHealthState.oil);
            CleanAll();
            Theatre.Play(seconds);
            LeaveAndComeBack();
        }
        Assert.NotNull(RoomFinger.PointOn(Assert.Single(All(MyConst.mudSlab_fish)).Node));
        Assert.NotNull(RoomFinger.PointOn(Assert.Single(MyConst.MB_pearls.SelectMany(All)).Node));
        Assert.Equal(2, Rock.scoreboard!.nowScore);
    }

    /// To its end, and left when the board has just filled, when they rise, and when they sing.
    [Theory, InlineData(0), InlineData(0.5f), InlineData(3), InlineData(6)]
    public void A_full_board_is_a_concert(float leftAfter)
    {
        for (var i = 0; i < 4; i++) Rock.GetScoreHeart();
        Call(AnimalType.mermaid, AnimalHealthState.oil);
        CleanAll();
        Assert.True(Rock.scoreboard!.IsFull);
        if (leftAfter > 0)
        {
            Theatre.Play(leftAfter);
            LeaveAndComeBack();
            if (leftAfter < 1) CleanAll();
            else Rock.SitNewMermaidOrAnimal(AnimalType.mermaid, AnimalHealthState.oil);
        }
        if (leftAfter < 1)
        {
            Theatre.Play(6);
            Assert.Equal(0, Rock.scoreboard.nowScore);
            Assert.Equal(3, Scene.FindAll<MB_Mermaid>().Count);
            Assert.All(Rock.shellLights, light => Assert.True(light.isOpened));
            Theatre.Play(60);
            Assert.Empty(Scene.FindAll<MB_Mermaid>());
            Assert.True(Rock.Node.Child("conch")!.Get<MyCollButton>()!.canClick);
        }
        else Assert.Equal(0, Rock.scoreboard!.nowScore);
        Assert.All(Rock.shellLights, light => Assert.Equal((false, true), (light.isOpened, light.canUse)));
    }

    // The gull

    static Goods Chips => (Goods)SpawnManager.Instance.GetUsingCacheBaseId(MyConst.MB_chipsItem)![0].entityBase;

    static void DropChips()
    {
        Fingers.Press(0, Show(Chips.Node));
        Theatre.Play(0.2f);
        Fingers.Move(0, new(1300, 980));
        Theatre.Play(0.3f);
        Fingers.Release(0);
    }

    /// While it comes, while it flies off, and when it is gone.
    [Theory, InlineData(0.2f), InlineData(1.5f), InlineData(2), InlineData(2.5f), InlineData(12)]
    public void A_gull_takes_the_chips_and_leaves_its_egg_once(float seconds)
    {
        DropChips();
        Theatre.Play(seconds);
        LeaveAndComeBack();
        Assert.Empty(Scene.FindAll<MB_SeaGull>());
        if (All(MyConst.petFairyEgg_16).Count == 0)
        {
            DropChips();
            Theatre.Play(12);
        }
        Assert.True(Assert.Single(All(MyConst.petFairyEgg_16)).CanTouch());
        LeaveAndComeBack();
        Assert.NotNull(RoomFinger.PointOn(Chips.Node));
        Assert.Single(All(MyConst.petFairyEgg_16));
    }

    [Fact]
    public void Chips_that_are_picked_up_in_time_stay()
    {
        var resting = ((MermaidBeachCtrl)RoomBase.Instance!).restingGull!;
        DropChips();
        Theatre.Play(0.2f);
        Assert.False(resting.IsOn);
        Fingers.Press(0, Show(Chips.Node));
        Theatre.Play(10);
        Assert.Empty(Scene.FindAll<MB_SeaGull>());
        Assert.True(resting.IsOn);
        Assert.True(Chips.CanTouch());
        Fingers.Release(0);
    }

    // The fish

    /// All of them, in the water, and none of them twice after a visit elsewhere.
    [Fact]
    public void A_school_swims_in_the_deep_sea()
    {
        for (var visits = 0; visits < 2; visits++)
        {
            List<MB_Fish> fishs = Scene.FindAll<MB_Fish>();
            Assert.Equal(configModel!.seaFishData.Sum(kind => kind.fishCount), fishs.Count);
            var before = fishs.ConvertAll(fish => fish.pos.X);
            Theatre.Play(14);
            Assert.All(fishs.Zip(before), fish => Assert.NotEqual(fish.First.pos.X, fish.Second));
            Assert.All(fishs, fish => Assert.InRange(Vector2.Distance(The<NavMesh>().Nearest(fish.pos.Flat()), fish.pos.Flat()), 0, 0.15f));
            LeaveAndComeBack();
        }
    }
}
