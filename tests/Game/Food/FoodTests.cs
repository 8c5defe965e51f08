/*
 * Plays with food the way a child does and then looks at what is left. Each test makes foods in
 * its own Playroom, moves them by finger or by a direct call, lets time pass with Theatre.Play,
 * and compares names, places and saved records. What is in play is read from the static MyGlobal
 * and SpawnManager, so a food counts wherever it hangs. The room is made anew for each test and
 * disposed after it.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

public sealed class FoodTests : IDisposable
{
    /// <summary>
    /// Base ids: one finds the apple again through SpawnManager, the other tells that the finished
    /// dish is the pie.
    /// </summary>
    const int Apple = 5, Pie = 303;

    readonly Playroom _room = new();
    public void Dispose() => _room.Dispose();

    /// <summary>
    /// The cache may have no list for a kind, which counts as no copies.
    /// </summary>
    static List<Food> All(int kind) => [.. (SpawnManager.Instance.GetUsingCacheBaseId(kind) ?? []).Select(copy => (Food)copy.entityBase)];
    /// <summary>
    /// Sorted, so it does not matter which food was made first. Expected texts must therefore be in
    /// this order too: a doughnut dropped on bread_cut is still "bread_cut doughnut".
    /// </summary>
    static string Foods() => string.Join(' ', MyGlobal.AllFoods.Select(food => food.foodInfo.name).Order());

    /// <summary>
    /// Pressed and let go on the same spot, then a second for whatever the tap sets off.
    /// </summary>
    void Tap(Food food)
    {
        _room.Press(food);
        _room.LetGo();
        Theatre.Play(1);
    }

    /// The one that is let go, the one it is let go over, and what is there afterwards.
    [Theory]
    [InlineData("apple", "croissant", "apple_pie")]
    [InlineData("croissant", "apple", "apple_pie")]
    [InlineData("apple_cut", "croissant", "apple_pie")]
    [InlineData("apple", "doughnut", "apple doughnut")]
    [InlineData("apple", "carrot", "apple carrot")]
    [InlineData("apple", "bread_cut", "apple_cut bread_cut")]
    [InlineData("doughnut", "bread_cut", "bread_cut doughnut")]
    [InlineData("watermelon", "carrot", "carrot_cut watermelon_cut")]
    [InlineData("watermelon", "cheese", "melon_boat")]
    public void Foods_that_meet(string dragged, string lying, string after)
    {
        // They start eight units apart, so that they only meet by the drag. It ends a little above
        // the centre of the lying one, from where the dragged one comes down on it.
        var (one, other) = (_room.Make<Food>("food/" + dragged, -5), _room.Make<Food>("food/" + lying, 3));
        _room.Drag(one, other.this_Coll2D!.Bounds.Centre + new Vector2(0, 0.1f));
        Theatre.Play(1);
        Assert.Equal(after, Foods());
        // Whether they became a dish, were cut or just lie side by side, what remains must be
        // touchable, not left shrunken, and not have sunk below the floor.
        Assert.All(MyGlobal.AllFoods, food => Assert.True(food.canTouch && food.Node.WorldScale.X > 0.5f && food.pos.Y > -5.1f));
        Assert.Empty(_room.Errors);
    }

    [Theory]
    [InlineData("watermelon", "watermelon_cut"), InlineData("apple", "apple"), InlineData("doughnut", "doughnut"), InlineData("cake_cut", "cake_cut")]
    public void A_tap_cuts_what_is_too_big_to_bite(string food, string after)
    {
        Tap(_room.Make<Food>("food/" + food, 0));
        Assert.Equal(after, Foods());
    }

    /// A finger that vanishes is no tap.
    [Fact]
    public void Leaving_the_room_with_a_melon_in_hand_does_not_cut_it()
    {
        // Pressed but never let go: the room is left with the finger still down. With a release in
        // the same place the melon would be cut, as the test above shows.
        _room.Press(_room.Make<Food>("food/watermelon", 0));
        _room.LeaveAndReturn();
        Assert.Equal("watermelon", Foods());
    }

    [Fact]
    public void Slices_make_a_pile_that_goes_along_and_is_kept()
    {
        var bottom = _room.Make<Food_Cut>("food/bread_cut", 3);
        foreach (var next in new[] { "food/cheese_cut", "food/tomato" })
        {
            // Each slice hangs below the one it lies on, and the list begins with the bottom slice
            // itself, so its last entry is the top of the pile. In the first round that is the
            // bread alone.
            var top = bottom.Node.GetAllBelow<Food_Cut>()[^1];
            _room.Drag(_room.Make<Food>(next, -5), top.this_Coll2D!.Bounds.Centre + new Vector2(0, 0.1f));
            Theatre.Play(1);
        }
        // The tomato was dropped whole and has been cut on its way into the pile.
        Assert.Equal(["bread_cut", "cheese_cut", "tomato_cut"], Pile());
        // By the crust that looks out below.
        _room.Drag(bottom, new Vector2(-3, -3), new(0, bottom.this_Coll2D!.Bounds.Min.Y + 0.03f - bottom.this_Coll2D.Bounds.Centre.Y));
        Theatre.Play(1);
        _room.LeaveAndReturn();
        Assert.Equal(["bread_cut", "cheese_cut", "tomato_cut"], Pile());

        // Single also guards the pile's unity: a slice that fell off would be a second one without
        // a vessel, and the call would throw.
        static IEnumerable<string> Pile() => MyGlobal.AllFoods.OfType<Food_Cut>().Single(slice => slice.parentVessel is null).Node.GetAllBelow<Food_Cut>().Select(slice => slice.foodInfo.name);
    }

    [Theory]
    [InlineData("cheese", "bread"), InlineData("apple", "carrot")]
    public void What_is_let_go_on_a_filled_roll_goes_into_it(params string[] fillings)
    {
        var roll = _room.Make<Food_Cut>("food/ham_roll", 3);
        foreach (var filling in fillings)
        {
            _room.Drag(_room.Make<Food>("food/" + filling, -5), roll.this_Coll2D!.Bounds.Centre);
            Theatre.Play(1);
        }
        // The order counts here: fillings lie in the roll as they were dropped, each of them cut.
        Assert.Equal(fillings.Select(filling => filling + "_cut"), roll.pileVessel!.childGoodss.Select(slice => ((Food)slice).foodInfo.name));
    }

    [Fact]
    public void Slices_that_meet_in_the_air_fall_together()
    {
        var (bread, cheese) = (_room.Make<Food>("food/bread", 0, 4), _room.Make<Food>("food/cheese", 0, 3.2f));
        bread.HitVessel();
        Theatre.Play(0.1f);
        // Asked directly, without a finger, while the bread has been falling for only a tenth of a
        // second.
        Assert.True(HitSth.Instance._CompoundFood(cheese, null));
        Theatre.Play(2);
        var lower = Assert.Single(MyGlobal.AllFoods, food => food.parentVessel is null);
        // The bread started higher than the cheese, yet it ends as the lower slice, on the floor
        // at -2.5, and carries the other.
        Assert.Equal(("bread_cut", -2.5f), (lower.foodInfo.name, MathF.Round(lower.pos.Y, 1)));
        Assert.Empty(_room.Errors);
    }

    /// In the middle of becoming a dish: neither is lost, and no half thing is left.
    [Fact]
    public void Leaving_the_room_finishes_the_dish()
    {
        var croissant = _room.Make<Food>("food/croissant", 3);
        // The ids are noted before the foods are used up, the dragged apple first, because the pie
        // must list its parts in just this order.
        var parts = new[] { _room.Make<Food>("food/apple", -5), croissant }.Select(food => food.saveEntity.id).ToList();
        _room.Drag(All(Apple)[0], croissant.this_Coll2D!.Bounds.Centre);
        // No time is played after the drag, so this shows that the dish has been begun but the
        // croissant is already taken.
        Assert.False(croissant.canTouch);
        _room.LeaveAndReturn();
        var pie = Assert.Single(MyGlobal.AllFoods);
        // Full size and touchable: the growing was brought to its end, not stopped halfway.
        Assert.Equal((Pie, 1f, true), (pie.foodInfo.baseId, pie.localScale.X, pie.canTouch));
        Assert.Equal(parts, pie.foodElemIds);
        pie.InTrash();
        // With the pie gone, both the apple and the croissant have a record to come back from.
        Assert.All(parts, part => Assert.NotNull(SpawnManager.Instance.GetReData(part)));
        Assert.Empty(_room.Errors);
    }

    /// Two hands bring them together in the air.
    [Theory]
    [InlineData("apple", "croissant"), InlineData("carrot", "watermelon")]
    public void What_is_made_in_a_hand_stays_in_it(string held, string dropped)
    {
        // The finger stays down at the end, so the caller has to release it. The first tenth of a
        // second lets the food be lifted before it is carried.
        static void Hold(int finger, Food food, Vector2 to)
        {
            Fingers.Press(finger, Camera.Main.WorldToScreen(food.this_Coll2D!.Bounds.Centre));
            Theatre.Play(0.1f);
            Fingers.Move(finger, Camera.Main.WorldToScreen(to));
            Theatre.Play(0.5f);
        }
        Hold(1, _room.Make<Food>("food/" + held, 4), new(0, 2));
        Hold(2, _room.Make<Food>("food/" + dropped, -4), new(0, 2.1f));
        Fingers.Release(2);
        Theatre.Play(1);
        // Finger 2 let go, so whatever came of the two must now hang on finger 1. Foods lying on
        // another have a vessel and are left out.
        Assert.Equal(1, MyGlobal.AllFoods.Single(food => food.parentVessel is null).FingerID);
        Fingers.Release(1);
        Theatre.Play(2);
        Assert.Equal(-2.5f, MyGlobal.AllFoods.Single(food => food.parentVessel is null).pos.Y, 1);
    }

    [Fact]
    public void A_stack_grows_and_is_small_again_when_it_was_thrown_away()
    {
        var node = new Node("stack", _room.Room);
        node.Add(new BoxCollider { Size = new(1, 1) });
        var top = new Node("UpFood", node) { LocalPosition = new(0, 1, 0) };
        var stack = node.Add<StackFood_StackTarget>();
        stack.InitAll();
        for (var i = 0; i < 2; i++) stack.ToStack(new Node("slice", _room.Room).Add(new StackFood_FoodItem { stackedMoveY = 0.2f }) as StackFood_FoodItem ?? throw new InvalidOperationException());
        // Two slices of 0.2 raise the box from 1 to 1.4, but UpFood only from 1 to 1.2.
        Assert.Equal((1.2f, 1.4f, 2), (top.LocalPosition.Y, MathF.Round(stack.this_Coll2D!.Bounds.Size.Y, 3), stack.stackedFoodPar!.Children.Count));
        stack.InTrash();
        Assert.Equal((1f, 1f, 0), (top.LocalPosition.Y, stack.this_Coll2D.Bounds.Size.Y, stack.stackedFoodPar.Children.Count));
    }

    /// What was made of them takes their memories along.
    [Fact]
    public void Used_up_foods_come_back_only_when_the_last_of_them_is_gone()
    {
        var melon = _room.Make<Food>("food/watermelon", 0);
        var id = melon.saveEntity.id;
        Tap(melon);
        // The melon is used up, but its slice is still in play, so there is no record yet. Only
        // throwing the slice away brings it.
        Assert.Null(SpawnManager.Instance.GetReData(id));
        MyGlobal.AllFoods[0].InTrash();
        Assert.NotNull(SpawnManager.Instance.GetReData(id));
    }
}
