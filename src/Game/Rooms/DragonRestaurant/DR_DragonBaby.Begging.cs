using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// At the table: one little dragon begs at each chair that is taken.
public partial class DR_DragonBaby
{
    /// Where it begs, seen from the chair.
    static readonly Vector2 BesideChair = new(1.41f, -0.47f);

    /// The chair it begs at, or flies to.
    public DR_FoodChair? tarFoodChair { get; private set; }

    void OnCharaSitInChair(DR_FoodChair chair)
    {
        if (nowStateType != DragonBabyState.beggingFood) DecBeggingFood(null);
    }

    /// Nobody is left at its own chair.
    void OnCharaSitOutChair(DR_FoodChair chair)
    {
        if (tarFoodChair is not { chairVessel.childGoodss.Count: 0 }) return;
        tarFoodChair = null;
        DecBeggingFood(null);
    }

    /// After a meal it tries somebody else, if there is anybody.
    void LookForMore()
    {
        if (tarFoodChair is not { } old || FindEmptyFoodChair().Count == 0) return;
        tarFoodChair = null;
        DecBeggingFood(old);
    }

    /// Flies to somebody to beg, rather not at the chair it comes from; home when there is nobody. Who guards a treasure stays there.
    void DecBeggingFood(DR_FoodChair? ignoreFoodChair)
    {
        if (IsGuarding) return;
        var chairs = FindEmptyFoodChair();
        if (ignoreFoodChair is not null && chairs.Count > 1) chairs.Remove(ignoreFoodChair);
        if (chairs.Count > 0) MoveToChair(Chance.AnyOf(chairs));
        else if (nowStateType == DragonBabyState.beggingFood)
        {
            MoveBackWithMom();
            skAnim.Play(Calm, loop: true);
        }
    }

    /// Those that are taken, and at which nobody begs yet.
    List<DR_FoodChair> FindEmptyFoodChair() => dragonRestaurant is null ? [] :
        dragonRestaurant.foodChairs.FindAll(chair => chair.chairVessel.childGoodss.Count > 0 && !dragonRestaurant.dragonBabies.Exists(baby => baby.tarFoodChair == chair));

    void MoveToChair(DR_FoodChair chair)
    {
        SwitchState(DragonBabyState.beggingFood);
        tarFoodChair = chair;
        Node.SetPosZ(FlyingDepth);
        var aside = chair.isLeftChair ? -BesideChair.X : BesideChair.X;
        FlyTo(new(chair.pos.X + aside, chair.pos.Y + BesideChair.Y, FlyingDepth), looksRightThere: chair.isLeftChair, () =>
        {
            AudioManager.Instance.PlaySound(SoundType.dragonBabyBeggingFood);
            skAnim.Play(Begging, loop: true);
        });
    }
}
