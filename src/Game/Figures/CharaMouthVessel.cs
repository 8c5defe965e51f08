using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Eats, and tells what.
public interface IMouth
{
    Action<Goods>? onEatFood { get; set; }
}

/// Can be drunk into while a cup is carried over it.
public interface ICharaMouthVessel
{
    void EatFood(Goods goods);
}

/// The mouth of a person or a big fairy.
public class CharaMouthVessel : CharaInsideVessel, ICharaMouthVessel, IMouth
{
    public FoodEatType catEatFood = FoodEatType.human | FoodEatType.animal;
    /// Where food flies to; none = the mouth itself.
    public Node? _effectPoint;

    public CharaMouthVessel() => (Mytitle, onlyInclude) = (_MyTitleEnum.character_Mouth, true);

    public Action<Goods>? onEatFood { get; set; }
    public override Node? HitPointTf => Node;

    public override void InitAll() { }

    bool IsAwake => insideVesselPar is not Character { MayReact: false };

    public bool CanEatFood(Food food) => (food.foodInfo.foodEatType & catEatFood) != 0 && IsAwake;

    public override bool CanInVessel(Goods goods) => IsOpen && goods switch
    {
        Food food => CanEatFood(food),
        Cup cup => !cup.isEmpty && IsAwake,
        _ => false,
    } && (IsAtMouth(goods) || IsGivenToHungry(goods));

    bool IsAtMouth(Goods goods) =>
        Covers(goods, Node) || Vector2.Distance(goods.this_Coll2D!.Bounds.Centre, Node.Position.Flat()) < HitSth.hitCharaVesselDis[_MyTitleEnum.character_Mouth];

    /// Whoever wishes for food eats it, too, when it comes into the hand, on the head or before the belly.
    bool IsGivenToHungry(Goods goods) => goods is Food { IsTapped: false } && insideVesselPar is IWanderProp figure && figure.wanderProp.IsHungryFor(goods)
        && insideVesselPar.childCharaVesselDic.Values.SelectMany(kind => kind).Any(part => part != this && (part.CanInVessel(goods) || Covers(goods, part.HitPointTf)));

    public override void InVessel(Goods goods, Vector3 dropPos)
    {
        LeaveOldVessel(goods);
        var old = PutInSth(goods);
        Swallow.Begin(goods, () => goods.Node.MoveTo((_effectPoint ?? Node).Position, 0.2f));
        EatFood(goods);
        (goods as Food)?.onEatFood.Raise(this);
        if (old is not null) OutGoodsMove(old);
    }

    public virtual void EatFood(Goods goods)
    {
        Swallow.Sound(goods);
        if (insideVesselPar is Character character)
            character.ChangeFaceAMinites(CharaFaceAnimType.chi, 1.6f, () => character.ChangeFaceAMinites(CharaFaceAnimType.kaixin, 2, () => character.ChangeFace(CharaFaceAnimType.moren, true)));
        Effect.Puff(Node.Position);
        onEatFood.Raise(goods);
    }
}

/// The mouth of a miniature figure: the food must cover it.
public sealed class CharaMiniMouthVessel : CharaInsideVessel
{
    public Node? _effectPoint;

    public CharaMiniMouthVessel() => (Mytitle, onlyInclude) = (_MyTitleEnum.character_Mouth, true);

    public override Node? HitPointTf => Node;

    public override bool CanInVessel(Goods goods) => goods is Food && IsOpen && Covers(goods, Node);

    public override void InVessel(Goods goods, Vector3 dropPos)
    {
        LeaveOldVessel(goods);
        Swallow.Begin(goods, () => goods.Node.MoveTo((_effectPoint ?? Node).Position, 0.2f));
        EatFood(goods);
        (goods as Food)?.onEatFood.Raise(this);
    }

    public void EatFood(Goods goods)
    {
        Swallow.Sound(goods);
        Effect.Puff(Node.Position);
    }
}

/// The mouth of an animal or a small fairy. Its first child is where food goes.
public class AnimalMouth : Vessel, IMouth, IAwaits
{
    public SoundType sundType = SoundType.horseEat;

    public AnimalMouth() => (Mytitle, pointCount, onlyInclude) = (_MyTitleEnum.food, 1, true);

    public Action<Goods>? onEatFood { get; set; }

    public override bool TakesByMiddle(Goods goods) => true;

    /// What it wishes for.
    public Vessel? PlaceFor(Goods goods) => Node.GetAbove<IWanderProp>()?.wanderProp.wanderType == WanderTarType.food ? this : null;

    /// Plates are stacked as food is, but nobody eats them.
    public override bool CanInVessel(Goods goods) => goods is not Dish && base.CanInVessel(goods);

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        var end = Node.Children[0];
        Swallow.Begin(goods, () => goods.Node.LocalMoveTo(end.LocalPosition - new Vector3(0, goods.size.Y / 2, 0), 0.2f), () =>
        {
            AudioManager.Instance.PlaySound(sundType, false);
            Effect.Puff(end.Position);
        });
        onEatFood.Raise(goods);
        (goods as Food)?.onEatFood.Raise(this);
    }
}
