/*
 * Plays with bowls, a dish, cups and food in a Playroom and checks which vessel holds what after
 * each drag. Things are made at a given x, moved by a finger and looked up again after the room is
 * left, since the old references no longer stand for what is in the room.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

public sealed class CrockeryTests : IDisposable
{
    readonly Playroom _room = new();
    public void Dispose() => _room.Dispose();

    [Fact]
    public void Bowls_are_stacked_and_take_soup_one_at_a_time()
    {
        var (lower, upper) = (_room.Make<Bowl>("kitchen/wood_bowl", 2), _room.Make<Bowl>("kitchen/pot_bowl", -2));
        // A bowl with soup in it takes no other bowl; emptied with null, it does. While the upper
        // one lies in it, soup is refused, also after a return, until that bowl is dragged away.
        lower.Fill("#FF0000");
        _room.Drag(upper, lower.Node);
        Assert.Null(upper.parentVessel);
        lower.ChangeCupState(null);
        _room.Drag(upper, lower.Node);
        Theatre.Play(1);
        Assert.Same(lower.bowlVessel, upper.parentVessel);
        Assert.Equal(lower.bowlVessel!.Node.Child("fitPoint")!.Position.Flat(), upper.pos.Flat());
        Assert.False(lower.CanAddWater("#FF0000"));
        _room.LeaveAndReturn();
        lower = Playroom.Only<Bowl>(4106);
        Assert.False(lower.canLadleSoup);
        _room.Drag(Playroom.Only<Bowl>(4108), new Vector2(-4, -3));
        Assert.True(lower.CanAddWater("#FF0000"));
    }

    [Fact]
    public void A_dish_feeds_whoever_it_is_held_to()
    {
        var (dish, apple, person) = (_room.Make<Dish>("kitchen/daisy_plate", 3), _room.Make<Food>("food/apple", 6), _room.Person("human_mao", -4));
        _room.Drag(apple, dish.Node);
        Theatre.Play(1);
        Assert.Same(dish.dishVessel, apple.parentVessel);
        // Close below it, where the apple does not cover it.
        var rim = new Vector2(0, dish.this_Coll2D!.Bounds.Min.Y + 0.1f - dish.this_Coll2D.Bounds.Centre.Y);
        // The grip lies 0.1 above the lower edge, measured from the collider's centre. This first
        // drag goes to an empty place and shows that the apple travels along.
        _room.Drag(dish, new Vector2(0, -3), rim);
        Theatre.Play(1);
        Assert.Same(dish.dishVessel, apple.parentVessel);
        _room.Drag(dish, person.mouthVessel!.Node.Position.Flat() - new Vector2(0, 0.3f), rim);
        Theatre.Play(1);
        Assert.Empty(dish.dishVessel!.childGoodss);
        Assert.InRange(dish.pos.X, person.pos.X - 0.1f, person.pos.X + 0.1f);
        Assert.Empty(_room.Errors);
    }

    [Theory, InlineData("kitchen/tea_cup"), InlineData("kitchen/ladle")]
    public void What_somebody_drinks_from_is_held_and_is_no_hat(string kind)
    {
        var (cup, person) = (_room.Make<Cup>(kind, 3), _room.Person("human_mao", -4));
        // Held to the mouth the cup must not be taken by any vessel; only the hand keeps it.
        _room.Drag(cup, person.mouthVessel!.Node);
        Assert.Null(cup.parentVessel);
        _room.Drag(cup, person.lHandVessel!.HitPointTf!);
        Assert.Same(person.lHandVessel, cup.parentVessel);
    }

    [Fact]
    public void A_thing_can_be_taken_down_and_made_again_with_what_lies_in_it()
    {
        var (dish, apple) = (_room.Make<Dish>("kitchen/daisy_plate", 3), _room.Make<Food>("food/apple", 6));
        dish.dishVessel!.InVessel(apple);
        // Taken while the apple is still inside, because the dish is destroyed next and only this
        // data can bring both back, with the same id and at x 3.
        var (id, inside) = (dish.saveEntity.id, SaveCtrl.GetChildGoodsData(dish));
        SpawnManager.Instance.MyDestory(dish, isReal: false);
        var again = (Dish)SaveCtrl.SetChildGoodsData(inside, null)!.entityBase;
        Assert.Equal((id, 3), (again.saveEntity.id, again.pos.X));
        Assert.Equal(["apple"], again.dishVessel!.childGoodss.Select(food => food.Node.Name));
        Assert.Empty(_room.Errors);
    }
}
