/*
 * Fills the cup at the milk tea stand and checks that its recipe outlives both leaving the room
 * and a restart, and what the cow's machine adds to it. PutIn drops goods from just above the cup,
 * while SetTea pours straight in. Cup looks the cup up at each use, so it can still be used after
 * the room was loaded again.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// The milk tea stand of the lane.
public sealed class MilkTeaTests() : ShippedRoom("MagicLane")
{
    static ML_MilkTea Cup => The<ML_MilkTea>();

    static void PutIn(string name)
    {
        var goods = Named(name);
        goods.OutVessel(true);
        goods.pos = Cup.pos + new Vector3(0, 1.1f, 0);
        goods.HitVessel(goods.pos.Flat());
    }

    static string Layer(string name) => Path.GetFileName(Cup.Node.Child(name)!.Get<Sprite>()!.Picture);

    /// Left while the last thing still falls in, and later.
    [Theory, InlineData(0), InlineData(2)]
    public void A_cup_keeps_its_recipe(float seconds)
    {
        foreach (var name in new[] { "snack_pearls", "snack_cream", "straw_curly", "snack_jelly" }) PutIn(name);
        Cup.SetTea("tea_rose", new(1, 0.5f, 0.5f));
        Theatre.Play(seconds);
        LeaveAndComeBack();
        Restart();
        Cup.GetSaveData(out var tea, out var milk, out var straw, out var top);
        Assert.Equal(("tea_rose", "", "straw_curly", new Color(1, 0.5f, 0.5f)), (tea, milk, straw, top));
        // Three snacks went in, but the first, the pearls, is gone; the later two remain, newest
        // first.
        Assert.Equal(["snack_jelly", "snack_cream"], Cup.Node.GetAllBelow<ML_MT_Snack>().Select(snack => snack.Node.Name));
        Assert.All(Cup.Node.GetAllBelow<ML_MT_Snack>(), snack => Assert.False(snack.CanTouch()));
    }

    /// <summary>
    /// An empty tea name gets the cow's cocoa, while rose tea stays and gains only the milk.
    /// </summary>
    [Theory, InlineData("", "tea_cocoa"), InlineData("tea_rose", "tea_rose")]
    public void The_cow_gives_milk_and_tea_where_there_is_none(string tea, string then)
    {
        Cup.SetTea(tea, Color.White);
        var place = The<ML_MT_MilkMachine>().Node.Part<Vessel>("milkTeaVessel");
        Cup.OutVessel(true);
        place.InVessel(Cup);
        Theatre.Play(2);
        Assert.Equal((then, "milk_cloud"), (Layer("tea"), Layer("milk")));
    }
}
