using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The crown of a tree: a fruit on each point, and another five seconds after it was picked.
public sealed class FI_TreeFood : Vessel
{
    const float GrowAgain = 5, Near = 0.5f;

    public List<Node> foodPoints = [];

    readonly Dictionary<Node, Goods?> foodSeatDic = [];

    public override void InitAll()
    {
        base.InitAll();
        onChildRemoved_B += ChildRemove;
        EventManager.Instance.Register(EventID.Init_Done, ApplyRoomData_Done);
    }

    /// Plates are served as food is, but do not hang on trees.
    public override bool CanInVessel(Goods goods) => goods is Food && base.CanInVessel(goods);

    void ApplyRoomData_Done()
    {
        var left = childGoodss.ToList();
        foreach (var point in foodPoints)
        {
            var food = left.Find(food => Vector2.Distance(food.pos.Flat(), point.Position.Flat()) < Near);
            if (food is null) ReCreatFood(point, isInit: true);
            else left.Remove(foodSeatDic[point] = food);
        }
    }

    void ReCreatFood(Node point, bool isInit)
    {
        if (SpawnManager.Instance.CreateObject(Chance.AnyOf(MyConst.FI_treeFoods), Node, point.Position)?.entityBase is not Goods food) return;
        food.InitInVessel();
        foodSeatDic[point] = food;
        if (isInit) return;
        food.Node.LocalScale = default;
        food.scaleTween = food.Node.ScaleTo(food.defScale, Chance.Between(0.5f, 0.8f)).After(Chance.Between(0, 2));
    }

    /// What is only tapped hangs there again.
    void ChildRemove(Goods goods)
    {
        if (foodPoints.Find(point => foodSeatDic.GetValueOrDefault(point) == goods) is not { } point) return;
        foodSeatDic[point] = null;
        RoutineUtils.ThisDelayWhileCall(this, () => goods.IsJustPressed, () =>
        {
            if (goods.parentVessel == this) foodSeatDic[point] = goods;
            else RoutineUtils.ThisDelayCall(this, GrowAgain, () => ReCreatFood(point, isInit: false));
        });
    }
}
