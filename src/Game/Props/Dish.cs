using System.Numerics;
using Mossmere.Stage;
using static Mossmere.Game._MyTitleEnum;

namespace Mossmere.Game;

/// Serves food: let go at somebody's mouth it feeds them. Dishes are stacked.
[NeedsComponent(typeof(BoxCollider))]
public class Dish : Toys
{
    /// What lies on it leaves little of it free: then it is felt so far beyond its rim.
    const float Rim = 0.25f;

    Vector2 _box;

    BoxCollider Box => (BoxCollider)this_Coll2D!;
    public DishVessel? dishVessel { get; private set; }

    public Dish()
    {
        touchDownSoundType = SoundType.none;
        hitTitles.Add(food);
    }

    public override void InitAll()
    {
        base.InitAll();
        dishVessel = Node.GetBelow<DishVessel>(inactiveToo: true);
        _box = Box.Size;
        dishVessel?.onChildAdded += _ => FeelRim();
        dishVessel?.onChildRemoved += _ => FeelRim();
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        FeelRim();
    }

    void FeelRim() => Box.Size = _box + new Vector2(dishVessel is { childGoodss.Count: > 0 } ? 2 * Rim : 0);

    public override void TouchDown()
    {
        base.TouchDown();
        Clink(dishVessel);
    }

    /// An empty piece of crockery sounds of itself.
    internal static void Clink(Vessel? vessel)
    {
        if (vessel is { childGoodss.Count: > 0 }) DontDestory.Instance.PlayClickSound();
        else AudioManager.Instance.PlaySound(AudioManager.RandomSoundType(SoundType.clickEmptyDish1, SoundType.clickEmptyDish2));
    }

    /// Lands at the feet of whoever was fed.
    protected override void ToHitAllVessel()
    {
        if (dishVessel?.childGoodss is [var served, ..] && served.hitCharaTitles.Contains(character_Mouth)
            && HitSth.Instance.HitCharaVessel(served, [character_Mouth]) is { insideVesselPar: Component eater })
            HitVessel(eater.Node.Position.Flat() - new Vector2(0, 0.1f));
        else base.ToHitAllVessel();
    }
}

public class DishVessel : StackVessel
{
    public DishVessel() => (Mytitle, pointCount) = (food, 2);

    protected override bool Stacks(Goods goods) => goods is Dish;
    public override bool CanInVessel(Goods goods) => (goods is Dish || goods.hitTitles.Contains(food)) && base.CanInVessel(goods);
}
