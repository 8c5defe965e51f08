using Mossmere.Stage;
using static Mossmere.Game._MyTitleEnum;

namespace Mossmere.Game;

/// The place on a head where an ornament sits.
public enum TouShiBaseEnum { TopHead, Eyes, Jaw }

/// What an ornament is worn as; a head has room for one of each.
public enum TouShiEnum { hat, glasses, eyeMask, faceMask, hoods }

public enum HatTypeEnum { Nothing, InTou, Hold }

/// A hat, glasses, a mask or a hood. May look and be touched otherwise when worn: a child Head is the picture for that, a second collider the shape.
[NeedsChild("Point")]
public class TouShi : Toys
{
    public TouShiBaseEnum baseTouType;
    public List<TouShiEnum> touShiTypes = [];

    Collider? tou_Coll;
    Drawable? head_SR, hold_SR;
    bool _isInTou;

    /// What comes to lie on the head's own place.
    public Node Point => field ??= Node.FindChild("Point") ?? Node;

    public TouShi()
    {
        hitTitles = [ground, groundVessel, rock, chair, shelf];
        // Large ones cover the hands too when they are held to a head.
        hitCharaTitles = [characters_Tou, characters_hand];
        canRebuild = false;
    }

    public override void InitAll()
    {
        base.InitAll();
        tou_Coll = Node.GetAll<Collider>().ElementAtOrDefault(1);
        head_SR = Node.FindChild("Head")?.Get<Drawable>();
        hold_SR = Node.Get<Drawable>();
        EnableColl(Node.GetAbove<CharaTouVessel>() is not null);
    }

    /// Told by the head that takes it on or off.
    public virtual void EnableColl(bool isInTou)
    {
        _isInTou = isInTou;
        SetCanTouch(true);
        ChangeHatType(isInTou ? HatTypeEnum.InTou : HatTypeEnum.Hold);
    }

    public void ChangeHatType(HatTypeEnum hatType)
    {
        if (head_SR is null || hatType == HatTypeEnum.Nothing) return;
        head_SR.IsOn = hatType == HatTypeEnum.InTou;
        hold_SR?.IsOn = hatType == HatTypeEnum.Hold;
    }

    /// Its colliders decide whether it can be touched, not the flag.
    public override void SetCanTouch(bool canDrag)
    {
        this_Coll2D?.IsOn = canDrag && (tou_Coll is null || !_isInTou);
        tou_Coll?.IsOn = canDrag && _isInTou;
    }
}

/// An ornament with hair that shows behind the head.
public sealed class TouShi_WithBackHair : TouShi
{
    public Node? backHair;

    public override void EnableColl(bool isInTou)
    {
        base.EnableColl(isInTou);
        Node.Get<SortGroup>()?.IsOn = !isInTou;
        backHair?.IsOn = isInTou;
    }
}
