/*
 * Swaps goods laid on the paper for a bag that holds them. ChildAdded has CrePackFood spawn the
 * bag that fits paperType, moves the goods into it, and then lays the bag on the paper.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// Wraps what is put on it into a bag of its colour, at once.
[NeedsChild("packPoint")]
public sealed class DR_PackPaper : Vessel
{
    public DragonRestaurant.PackPaperType paperType;

    Node packPoint = null!;

    public override void InitAll()
    {
        base.InitAll();
        packPoint = Node.Child("packPoint")!;
        onChildAdded += ChildAdded;
    }

    /// A plate with something on it goes in as well.
    public override bool CanInVessel(Goods goods) => goods is Dish && goods.childVessel is [{ childGoodss.Count: > 0 }, ..]
        ? canUseVessel && maxCount != 0 && (!IsFull() || canOverride)
        : base.CanInVessel(goods);

    void ChildAdded(Goods goods)
    {
        // A bag is not wrapped in another one, and if none could be spawned the goods stay on the
        // paper as they are.
        if (goods is DR_FoodBag || CrePackFood() is not { } bag) return;
        goods.OutVessel(true);
        bag.PackFood(goods);
        // Clears the paper of whatever else lies on it before the bag takes its place.
        DropAll();
        InVessel_Rebuild(bag);
        bag.localPos = HitSth.SortingGoods(this, GetEndPosInVessel(bag, packPoint.Position), bag);
    }

    public DR_FoodBag? CrePackFood()
    {
        MyAnalytics.LogEvent("外卖打包的次数");
        AudioManager.Instance.PlaySound(SoundType.packFoodBag);
        var baseId = paperType == DragonRestaurant.PackPaperType.blue ? MyConst.DR_foodBag_blue : MyConst.DR_foodBag_yellow;
        var bag = SpawnManager.Instance.CreateObject(baseId, Node, packPoint.Position)?.entityBase as DR_FoodBag;
        bag?.paperType = paperType;
        Effect.Puff(packPoint.Position);
        return bag;
    }
}
