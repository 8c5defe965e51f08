using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Gives things to one figure, or finds a mouth or a head for them.
public sealed partial class HitSth
{
    static IEnumerable<CharaInsideVessel> FrontFirst(_MyTitleEnum kind) =>
        MyGlobal.AllCharaVesselDic.GetValueOrDefault(kind, []).OrderBy(vessel => vessel.Node.Position.Z).Where(vessel => vessel is { IsActive: true, canUseVessel: true });

    /// Into the hand nearest to the thing.
    public void _HitHand(ICharaInsideVesselPar owner, Goods goods)
    {
        if (!goods.hitCharaTitles.Contains(_MyTitleEnum.characters_hand)) return;
        owner.childCharaVesselDic.GetValueOrDefault(_MyTitleEnum.characters_hand)?
            .MinBy(hand => Vector2.Distance((hand.HitPointTf ?? hand.Node).Position.Flat(), goods.pos.Flat()))?.InVessel(goods);
    }

    /// Onto the frontmost head that the thing on this collider covers. False = nobody's.
    public bool _HitTou(Collider coll)
    {
        if (coll.Node.Get<Goods>() is not { } goods || !goods.hitCharaTitles.Contains(_MyTitleEnum.characters_Tou)) return false;
        var head = FrontFirst(_MyTitleEnum.characters_Tou).FirstOrDefault(head => coll.Bounds.Contains(head.Node.Position.Flat()) && head.CanInVessel(goods));
        head?.InVessel(goods);
        return head is not null;
    }

    /// Into the frontmost mouth that the food covers and that eats it. False = nobody's.
    public bool _HitMouth(Food food, Action<CharaMouthVessel>? onEaten = null, Action? onFinished = null)
    {
        var mouth = FrontFirst(_MyTitleEnum.character_Mouth).OfType<CharaMouthVessel>()
            .FirstOrDefault(mouth => food.this_Coll2D!.Bounds.Contains(mouth.HitPointTf!.Position.Flat()) && mouth.CanEatFood(food));
        if (mouth is null) return false;
        food.move_Tween = food.Node.MoveTo(mouth.Node.Position, 0.2f);
        mouth.EatFood(food);
        onEaten.Raise(mouth);
        food.scaleTween = food.Node.ScaleTo(0, 0.2f).OnComplete(() => onFinished.Raise());
        return true;
    }

    /// Nothing is given to one kind of body part alone.
    public bool _HitCharaVessel(Goods goods, _MyTitleEnum kind) => false;

    /// The frontmost mouth that would take what is held over it, or what this part of it covers.
    public bool _HitMouth_OnDrag(Goods goods, out ICharaMouthVessel? mouth, Collider? part = null)
    {
        mouth = FrontFirst(_MyTitleEnum.character_Mouth).FirstOrDefault(vessel => vessel.CanInVessel(goods) && part?.Bounds.Contains(vessel.Node.Position.Flat()) != false) as ICharaMouthVessel;
        return mouth is not null;
    }
}
