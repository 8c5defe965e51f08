using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// The hunter's store as it is shipped.
public sealed class HunterStoreTests() : ShippedRoom("HunterStore")
{
    static readonly int[] Presents = [7503, 7509, 8502, 13038, 12501, 11039];

    static HS_GiftCar Cart => Scene.FindAll<HS_GiftCar>(inactiveToo: true).Single();
    static HS_GiftRope Rope => The<HS_GiftRope>();

    /// Left while the cart comes, when it stands there, while it is being unloaded, and not at all.
    [Theory, InlineData(1, 0.1f), InlineData(5, 0.1f), InlineData(5, 1), InlineData(5, 0)]
    public void The_bell_calls_a_cart_whose_presents_come_once(float seconds, float leftAfter)
    {
        Assert.False(Cart.Node.IsActive);
        var before = Presents.Select(present => All(present).Count).ToList();
        Tap(Rope.Node);
        Theatre.Play(seconds);
        if (leftAfter == 0.1f) LeaveAndComeBack();
        Assert.False(Rope.canTouch);
        Tap(Cart.giftBtn.Node);
        Theatre.Play(leftAfter);
        if (leftAfter == 1) LeaveAndComeBack();
        Theatre.Play(10);
        Assert.False(Cart.Node.IsActive);
        Assert.Equal(before.Select(count => count + 1), Presents.Select(present => All(present).Count));
        foreach (var present in Presents) Assert.Contains(All(present), one => one.parentVessel is null && one.CanTouch() && one.localScale == one.defScale);

        LeaveAndComeBack();
        Tap(Rope.Node);
        Theatre.Play(5);
        Assert.False(Cart.Node.IsActive);
    }

    /// Left while the stone falls into the slot, or when the compartment is open.
    [Theory, InlineData(0), InlineData(2)]
    public void A_stone_opens_the_compartment_for_good(float seconds)
    {
        var shelf = The<HS_FloorShelf>();
        Assert.False(shelf.Node.FindChild("Closed")!.Get<MyCollButton>()!.canClick);
        var slot = shelf.Node.FindChild("Closed/oreVessel")!;
        var (stone, before) = (Make(MyConst.oreStone_blue), All(MyConst.oreStone_blue).Count);
        stone.pos = slot.Position;
        stone.HitVessel();
        Assert.Equal(slot, stone.parentVessel?.Node);
        Theatre.Play(seconds);
        LeaveAndComeBack();
        shelf = The<HS_FloorShelf>();
        Assert.Equal((true, true, before - 1), (shelf.wasUnlocked, shelf.isOpened, All(MyConst.oreStone_blue).Count));
        Assert.NotNull(RoomFinger.PointOn(Named("seal_fish").Node));
        shelf.ChangeState(false, false);
        shelf.ChangeState(true, false);
        Assert.True(shelf.isOpened);
    }
}
