using Mossmere.Stage;

namespace Mossmere.Game;

/// Lies over a treasure. As long as it is pressed, the hungry little dragons fly around it.
public sealed class DR_DragonLockedBtn : MyCollButton
{
    DragonRestaurant? dragonRestaurant;
    Node? tarGoods;

    public Action<DR_DragonLockedBtn>? onMouseUp;

    public void Init(DragonRestaurant restaurant, Node treasure)
    {
        (dragonRestaurant, tarGoods) = (restaurant, treasure);
        restaurant.onFulfillAllDragons += OnFulfillAllDragons;
        if (treasure.GetBelow<Collider>()?.Bounds is { } bounds && this_Coll2D is BoxCollider box)
        {
            pos = bounds.Centre.At(pos.Z);
            box.Size = bounds.Size;
        }
        treasure.Get<TouchItem>()?.SetCanTouch(false);
        treasure.Get<Ho_TreasureBox>()?.HideHintKey();
    }

    protected override void MouseDown()
    {
        base.MouseDown();
        AudioManager.Instance.PlaySound(SoundType.dragonLock);
        dragonRestaurant?.onTryMoveLockBtn.Raise(this);
    }

    protected override void MouseUp()
    {
        base.MouseUp();
        onMouseUp.Raise(this);
    }

    /// Whoever flies around it leaves it, also when a finger is still on it.
    public void OnFulfillAllDragons()
    {
        onMouseUp.Raise(this);
        tarGoods?.Get<TouchItem>()?.SetCanTouch(true);
        if (tarGoods?.Get<Ho_TreasureBox>() is { isOpened: false, canUse: false } box) box.ShowHintKey();
        SpawnManager.Instance.MyDestory(this, true);
    }

    public override void OnDele()
    {
        base.OnDele();
        dragonRestaurant?.onFulfillAllDragons -= OnFulfillAllDragons;
    }
}
