using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Makes dishes and slices of what lies together.
public sealed partial class HitSth
{
    const float MixTime = 0.2f;

    /// Makes a dish of the food that was let go and one it touches, or cuts both and piles them up. False = there is nothing that goes with it.
    public bool _CompoundFood(Food dragFood, EffectBaseIdType? foodEffectBaseIdType)
    {
        var box = dragFood.this_Coll2D!.Bounds;
        var touched = MyGlobal.AllFoods.Where(food => food != dragFood && food is { IsGone: false, canMove: true, canTouch: true, Node.IsActive: true }
            && !food.Node.IsInside(dragFood.Node) && food.this_Coll2D!.Bounds.Overlaps(box)).OrderBy(food => food.pos.Z).ToList();
        foreach (var food in touched)
            if (FoodCompose.CanComFood(dragFood, food) is { } dish)
            {
                Mix(dragFood, food, dish, foodEffectBaseIdType);
                return true;
            }
        if (!dragFood.canClickCut || touched.ConvertAll(TopOfPile).Find(food => food.canTouch && CanBeCutTogether(dragFood, food)) is not { } other) return false;
        Pile(dragFood, other, foodEffectBaseIdType);
        return true;
    }

    static Food TopOfPile(Food food) => food is Food_Cut ? food.Node.GetAllBelow<Food_Cut>()[^1] : food;

    /// Both end as slices.
    static bool CanBeCutTogether(Food one, Food other) =>
        !(one is Food_Cut && other is Food_Cut) && FoodCompose.CanCutFood(one, other)
        && (one is Food_Cut || FoodCompose.HasSlice(one)) && (other is Food_Cut || FoodCompose.HasSlice(other));

    void Mix(Food dragged, Food food, FoodConfigModel dish, EffectBaseIdType? effect)
    {
        Log.Info($"{dragged.Node.Name}***{food.Node.Name}");
        AudioManager.Instance.PlaySound(SoundType.compoundFood);
        foreach (var ingredient in new[] { dragged, food })
        {
            ingredient.SetCanTouch(false);
            if (effect is { } puff) Puff(ingredient, puff);
        }
        var scale = food.endlocalScale;
        void Finish()
        {
            if (Serve(dragged, food, dish, scale)) return;
            foreach (var ingredient in new[] { dragged, food })
            {
                ingredient.SetCanTouch(true);
                ingredient.scaleTween = ingredient.Node.ScaleTo(ingredient.defScale, 0.2f);
            }
            dragged.HitVessel();
        }
        var open = FinishNow.Register(Finish);
        dragged.move_Tween = dragged.Node.MoveTo(food.pos, MixTime);
        food.scaleTween = food.Node.ScaleTo(0, MixTime);
        dragged.scaleTween = dragged.Node.ScaleTo(0, MixTime).OnComplete(open.End);
    }

    /// The dish takes the place of the one that lay there. False = there is no dish, and nothing is used up.
    static bool Serve(Food dragged, Food food, FoodConfigModel row, Vector3 scale)
    {
        if (SpawnManager.Instance.CreateObject(row.baseId, MyGlobal.Instance.activeRoom_Tf, food.pos)?.entityBase is not Food dish) return false;
        var follow = Successor(food);
        food.OutVessel(true);
        dish.localScale = scale;
        dish.AddFoodElemIds(dragged);
        dish.AddFoodElemIds(food);
        dragged.InTrash(false);
        food.InTrash(false);
        follow(dish);
        return true;
    }

    /// What is made of a food goes on where that was: in its container, in another hand, or on its way down.
    static Action<Food> Successor(Food food)
    {
        var (place, finger, isLying) = (food.parentVessel, food.FingerID, Vector3.Distance(food.localPos, food.endlocalPos) < 0.01f);
        return made =>
        {
            if (place is not null) place.InVessel(made);
            else if (finger >= 0) TouchFrame.Instance.AddTouchItem_Down(made, finger);
            else if (!isLying) made.HitVessel();
        };
    }

    void Pile(Food dragged, Food food, EffectBaseIdType? effect)
    {
        AudioManager.Instance.PlaySound(SoundType.compoundFood);
        Food_Cut? Slice(Food whole)
        {
            if (whole is Food_Cut slice) return slice;
            if (effect is { } puff) Puff(whole, puff);
            return CutFood(whole);
        }
        var follow = Successor(food);
        if (Slice(dragged) is not { } upper || Slice(food) is not { } lower) return;
        // What is still falling goes on with the other on it, and cannot land on that.
        var isCarrying = lower.pileVessel?.CanInVessel(upper) == true;
        if (isCarrying) lower.pileVessel!.InVessel(upper);
        if (lower != food) follow(lower);
        if (isCarrying) return;
        if (upper.pileVessel?.CanInVessel(lower) == true)
        {
            lower.OutVessel(true);
            upper.pileVessel.InVessel(lower);
        }
        upper.HitVessel();
    }

    /// Nothing is stacked by being let go.
    public bool _StackFood(StackFood_FoodItem foodItem, EffectBaseIdType? foodEffectBaseIdType) => false;

    /// Puts the slice of a food in its place.
    public Food_Cut? CutFood(Food food1)
    {
        if (FoodCompose.GetFoodInfo(food1.foodInfo.id, FoodStateType.cut) is not { } row) return null;
        if (SpawnManager.Instance.CreateObject(row.baseId, food1.Node.Parent, food1.pos)?.entityBase is not Food_Cut slice) return null;
        slice.localScale = Vector3.One;
        slice.ThisSortingOrder = food1.ThisSortingOrder;
        slice.AddFoodElemIds(food1);
        food1.InTrash(false);
        return slice;
    }

    /// A puff in the food's colour before it.
    internal void Puff(Food food, EffectBaseIdType effect) => CreateFoodEffect(effect, food.this_Coll2D!.Bounds.Centre.At(food.pos.Z - 1), food.foodInfo.color);

    /// An effect in another colour than its own.
    public void CreateFoodEffect(EffectBaseIdType effectBaseIdType, Vector3 pos, Color color)
    {
        if (SpawnManager.Instance.CreatEffect(effectBaseIdType, MyGlobal.Instance.activeRoom_Tf, pos) is not { entityBase: Effect effect }
            || effect.Node.GetBelow<Particles>() is not { } particles) return;
        var own = particles.StartColor;
        particles.StartColor = color;
        effect.onCollect += () => particles.StartColor = own;
    }
}
