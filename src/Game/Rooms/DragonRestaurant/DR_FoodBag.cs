using Mossmere.Stage;

namespace Mossmere.Game;

/// A bag of food to take away. A tap unpacks it.
[NeedsChild("packVessel")]
public sealed class DR_FoodBag : Toys
{
    public DragonRestaurant.PackPaperType paperType;

    MyCollButton collBtn = null!;

    /// Never seen, so that what is packed is neither seen nor touched.
    public Vessel packVessel { get; private set; } = null!;

    public override void InitAll()
    {
        base.InitAll();
        packVessel = Node.Part<Vessel>("packVessel");
        packVessel.Node.IsOn = false;
        collBtn = this.Button();
        collBtn.OnMouseClick += UnPackFood;
    }

    public override void TouchDown()
    {
        base.TouchDown();
        collBtn.canClick = false;
    }

    public override void TouchUp()
    {
        base.TouchUp();
        collBtn.canClick = canTouch;
    }

    public override void SetCanTouch(bool canDrag)
    {
        base.SetCanTouch(canDrag);
        collBtn.canClick = canDrag;
    }

    public void PackFood(Goods food)
    {
        packVessel.InVessel_Rebuild(food);
        food.localPos = default;
    }

    /// The food does not fall back onto the paper, which would wrap it again.
    public void UnPackFood()
    {
        foreach (var food in packVessel.childGoodss.ToList())
        {
            food.OutVessel(true);
            food.wasInVessels.AddRange(Scene.FindAll<DR_PackPaper>());
            food.HitVessel();
        }
        AudioManager.Instance.PlaySound(SoundType.packPaper);
        Effect.Puff(this_Coll2D!.Bounds.Centre.At(pos.Z));
        InTrash();
    }
}

public class DR_FoodBagSaveEntity(EEntityType type, IEntityBase owner) : GoodsSaveEntity(type, owner);

public class DR_FoodBagSaveData : GoodsSaveData
{
    [OfThing] public DragonRestaurant.PackPaperType paperType;
}
