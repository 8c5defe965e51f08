using System.Numerics;
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// The restaurant as it is shipped.
public sealed class DragonRestaurantTests : IDisposable
{
    const int Apple = 5, Sausage = 113, Bread = 131, HotDog = 306;

    readonly Visit _visit = new();

    public DragonRestaurantTests() => _visit.Start("DragonRestaurant");

    public void Dispose() => _visit.Dispose();

    static Node Room => MyGlobal.Instance.activeRoom_Tf!;

    static T The<T>() where T : class => Scene.Find<T>()!;

    static Goods Make(int baseId) => (Goods)SpawnManager.Instance.CreateObject(baseId, Room)!.entityBase;

    static List<Goods> All(int baseId) => (SpawnManager.Instance.GetUsingCacheBaseId(baseId) ?? []).Select(copy => copy.entityBase).OfType<Goods>().Where(goods => goods.saveEntity.canBeSaved).ToList();

    void LeaveAndComeBack()
    {
        _visit.Go("Home");
        _visit.Go("DragonRestaurant");
    }

    static void Cook(params int[] foods)
    {
        foreach (var baseId in foods)
        {
            var food = Make(baseId);
            food.canRebuild = false;
            food.pos = The<DR_CompFoodPotVessel>().pos + new Vector3(0, 0.5f, 0);
            food.HitVessel();
            Theatre.Play(0.1f);
        }
    }

    [Theory, InlineData(Bread, Sausage, HotDog), InlineData(Sausage, Bread, HotDog), InlineData(Apple, Sausage, MyConst.DR_failFood)]
    public void Two_foods_come_out_of_the_pot_as_one_dish(int first, int second, int dish)
    {
        var (before, ingredients) = (All(first).Count, All(second).Count);
        Cook(first, second);
        Theatre.Play(1);
        Assert.False(The<DR_CompFoodPotVessel>().canUseVessel);
        Theatre.Play(4);
        Assert.True(The<DR_CompFoodPotVessel>().canUseVessel);
        var made = Assert.Single(All(dish));
        Assert.Null(made.parentVessel);
        Assert.Contains(SaveManager.Instance.DataInfo.collectHBInfo, found => found.tarBaseId == dish);
        Assert.Equal((before, ingredients), (All(first).Count, All(second).Count));
        Assert.Empty(_visit.Errors);
    }

    /// While the second food falls, while both sink, while the dish is shown, and when it has dropped.
    [Theory, InlineData(0), InlineData(0.5f), InlineData(1.5f), InlineData(3.5f)]
    public void Who_leaves_while_it_cooks_finds_the_dish(float seconds)
    {
        Cook(Bread, Sausage);
        Theatre.Play(seconds);
        LeaveAndComeBack();
        var dish = Assert.Single(All(HotDog));
        Assert.Null(dish.parentVessel);
        Assert.NotNull(RoomFinger.PointOn(dish.Node));
        Assert.Empty(The<DR_CompFoodPotVessel>().childGoodss);
        Assert.Empty(_visit.Errors);
    }

    [Fact]
    public void One_food_waits_in_the_pot_for_another()
    {
        Cook(Bread);
        Theatre.Play(2);
        LeaveAndComeBack();
        Assert.Single(The<DR_CompFoodPotVessel>().childGoodss);
        Cook(Sausage);
        Theatre.Play(5);
        Assert.Single(All(HotDog));
    }
}
