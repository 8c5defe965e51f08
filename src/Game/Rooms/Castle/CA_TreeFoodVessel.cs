using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A twig with a fruit. A while after it was picked, another grows.
public sealed class CA_TreeFoodVessel : Vessel
{
    const float GrowTime = 0.6f;

    /// Seconds until the next, a random number between the two.
    public Vector2 delayCreat = new(5, 8);

    Routine? delayCreatCoro;
    Tween? scaleTween;

    public CA_TreeFoodVessel() => (Mytitle, maxCount, onlyInclude, putInEase) = (_MyTitleEnum.food, 1, true, Ease.OutQuad);

    public override void InitAll()
    {
        base.InitAll();
        onChildRemoved += _ => RegrowWhenEmpty();
        EventManager.Instance.Register(EventID.Init_Done, RegrowWhenEmpty);
    }

    void RegrowWhenEmpty()
    {
        if (childGoodss.Count > 0) return;
        delayCreatCoro?.Stop();
        delayCreatCoro = RoutineUtils.ThisDelayCall(this, Chance.Within(delayCreat), Regrow);
    }

    /// Not when somebody has hung something there meanwhile.
    void Regrow()
    {
        if (childGoodss.Count > 0 || SpawnManager.Instance.CreateObject(Chance.AnyOf(MyConst.CA_TreeFoods), Node, new Vector3(0, 100, 0))?.entityBase is not Goods fruit) return;
        InVessel_Rebuild(fruit);
        fruit.localPos = Hanging(fruit);
        scaleTween?.Kill();
        Node.LocalScale = default;
        scaleTween = Node.ScaleTo(1, GrowTime);
    }

    static Vector3 Hanging(Goods fruit) => new(0, -fruit.size.Y, 0);

    public override Vector3 GetEndPosInVessel(Goods goods, Vector3 dropPos) => Hanging(goods);
}
