using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

public enum CharaHandVesselType { none, lHand, rHand }

/// A hand, on the arm it belongs to. Holds one thing, with the arm raised, and gives it up beside itself when another comes.
public class CharaHandVessel : CharaInsideVessel
{
    /// A thing is shrunk to this in a hand when it is larger than a unit both ways.
    const float InHand = 0.7f;
    /// Where things hang that are too tall to be held by their middle.
    const float TallGrip = 0.34f, Tall = 0.599f;
    /// So far towards the body small things are held, or a neighbour's hand would hide them.
    const float Close = 0.3f;

    Node? _handStuffParent, _hitArmPoint;
    CharaHandVesselType _handVesselType;

    /// The arm goes up when something is carried over the hand.
    public bool canHold = true;
    public bool isHold => childGoodss.Count > 0;
    /// The figure hangs by its hands, which then take nothing.
    public bool isHang;

    public CharaHandVessel() => (Mytitle, maxCount, onlyInclude) = (_MyTitleEnum.characters_hand, 1, true);

    /// A left hand has an L in its name.
    public CharaHandVesselType handVesselType =>
        _handVesselType != CharaHandVesselType.none ? _handVesselType : _handVesselType = Node.Name.Contains('L') ? CharaHandVesselType.lHand : CharaHandVesselType.rHand;

    bool IsLeft => handVesselType == CharaHandVesselType.lHand;

    public override Node? HitPointTf => _hitArmPoint ??= Node.FindChild("HitArmPoint") ?? new Node("HitArmPoint", Node);

    /// What is held hangs here. Upright when the arm is raised.
    public Node HandStuffParent => _handStuffParent ??= Node.FindChild("HandStuffParent") ?? new Node("HandStuffParent", Node)
    {
        LocalPosition = HitPointTf!.LocalPosition - new Vector3(0, 0, 0.01f),
        LocalTurn = IsLeft ? MyConst.handHoldRotate : -MyConst.handHoldRotate,
    };

    public override void InitAll()
    {
        base.InitAll();
        onChildRemoved_B += LetGo;
        onChildRemoved += _ => Rest();
    }

    void LetGo(Goods goods)
    {
        HandStuffParent.KillTweens();
        HandStuffParent.LocalScale = Vector3.One;
        PassOverSeat(goods);
    }

    void Rest()
    {
        (insideVesselPar as IRotateLimbs)?.ResetLimbsRotate();
        if (insideVesselPar is ISitChair sitter and Goods { parentVessel: Chair }) sitter.SitDown();
    }

    public override void SetVesselCanUse(bool canUse)
    {
        canUseVessel = canUse;
        if (isHold) HandStuffParent.SetAllCanTouch(canUse);
    }

    public override bool CanInVessel(Goods goods) => !isHang && IsOpen && Covers(goods, HitPointTf) && !IsSunk(goods) && !IsBehindSth(goods);

    /// In water or sand, where nobody would see what it holds, or its face.
    bool IsSunk(Goods goods) => Owner is Goods { mpb: { Cuts: true, Height: var line } } && HitPointTf!.Position.Y - (goods.HasFace ? InHand * goods.size.Y / 2 : 0) < line;

    /// Of a figure on the floor, where a chest or the like would hide the face of whoever it holds.
    bool IsBehindSth(Goods goods) => Owner is Goods owner && goods.HasFace && Sight.LiesFree(owner)
        && !Sight.IsSeenAt(goods, HitPointTf!.Position.Flat() - new Vector2(0, goods.size.Y / 2), owner.pos.Z);

    public override bool InitInVessel(Goods goods)
    {
        if (IsFull()) return false;
        InVessel(goods, InHand, true);
        return true;
    }

    public override void InVessel(Goods goods, Vector3 dropPos) => NearerHand(goods).InVessel(goods, InHand, false);

    public void TakeFrom(CharaHandVessel other) => InVessel(other.childGoodss[0], InHand, false);

    CharaHandVessel? Other => insideVesselPar is IBothHand hands && (IsLeft ? hands.rHandVessel : hands.lHandVessel) is { canUseVessel: true, isHang: false } other ? other : null;
    public CharaHandVessel? FreeOther => Other is { isHold: false } other ? other : null;

    /// The other hand of the figure takes it too when it is not farther away.
    CharaHandVessel NearerHand(Goods goods)
    {
        if (Other is not { } other) return this;
        var centre = goods.this_Coll2D!.Bounds.Centre;
        return Vector2.Distance(centre, Node.Position.Flat()) < Vector2.Distance(centre, other.Node.Position.Flat()) ? this : other;
    }

    public void InVessel(Goods goods, float inHandScale, bool isInit)
    {
        if (!isInit) Smile();
        if (goods.IsLetGo) AudioManager.Instance.PlaySound(SoundType.takeInHand);
        LeaveOldVessel(goods);
        if (PutInSth(goods) is { } old) PutBeside(old);
        goods.rotateTween = goods.move_Tween = goods.moveX_Tween = goods.moveY_Tween = null;
        Raise(true);
        if (goods.Node.Child("HandPoint") is { } grip) HoldAt(goods, grip, isInit);
        else HoldByMiddle(goods, inHandScale);
        goods.ThisSortingOrder = (int)Character.InsideOrder.handStuff;
    }

    public override Goods? PutInSth(Goods goods)
    {
        onChildAdded_B.Raise(goods);
        childGoodss.Add(goods);
        HandStuffParent.LocalScale = Vector3.One;
        goods.HangBelow(HandStuffParent);
        var old = maxCount != -1 && childGoodss.Count > maxCount ? GetLastGoods() : null;
        if (old is not null) OutVessel(old);
        goods.parentVessel = this;
        goods.onInVessel.Raise(this);
        onChildAdded.Raise(goods);
        return old;
    }

    /// Its arm, towards something; down again only while the hand is empty.
    public void Raise(bool isUp)
    {
        var limbs = insideVesselPar as IRotateLimbs;
        if (IsLeft) limbs?.LArmHoldRotate(isUp);
        else limbs?.RArmHoldRotate(isUp);
    }

    /// Looks at what it holds as that will be when the arm has risen.
    public bool WithArmUp(Func<bool> look)
    {
        var now = Node.LocalTurn;
        Node.LocalTurn = -HandStuffParent.LocalTurn;
        try { return look(); }
        finally { Node.LocalTurn = now; }
    }

    /// The thing says itself how it sits in a left hand; a right hand mirrors it.
    void HoldAt(Goods goods, Node grip, bool isInit)
    {
        goods.localAngle = grip.LocalAngles;
        goods.move_Tween = goods.Node.LocalMoveTo(grip.LocalPosition, 0.2f);
        goods.scaleTween = goods.Node.ScaleTo(grip.LocalScale, 0.2f);
        HandStuffParent.LocalScale = new(grip.LocalScale.X >= 0 == IsLeft ? 1 : -1, 1, isInit ? 0.2f : 1);
    }

    void HoldByMiddle(Goods goods, float inHandScale)
    {
        var half = goods.size.Y / 2;
        goods.move_Tween = goods.Node.LocalMoveTo(half < Tall ? new(IsLeft ? Close : -Close, -half, -0.01f) : new(0, -TallGrip, -0.01f), 0.2f);
        var share = goods.size is { X: > 1, Y: > 1 } ? inHandScale : 1;
        goods.scaleTween = goods.Node.ScaleTo(goods.defScale * new Vector3(share, share, 1), 0.2f);
        // As seen from the hand: its figure may be laid to bed meanwhile. Where no arm rises, the thing is turned instead.
        goods.rotateTween = goods.Node.LocalTurnTo(insideVesselPar is IRotateLimbs ? 0 : Owner!.Node.Turn - HandStuffParent.Turn, 0.2f);
    }

    float Outward(float x) => IsLeft ? x - 1 : x + 1;

    void PutBeside(Goods old)
    {
        old.scaleTween = old.Node.ScaleTo(old.defScale, 0.3f);
        var beside = Owner!.Node.Position with { X = Outward(old.pos.X) };
        if (howDoWenSetFull == SetFull.useGroundLine) old.DropInGroundLine(beside.Flat());
        else if (howDoWenSetFull == SetFull.toOtherBox) HitSth.Instance.LastTfReInVessel(old, beside.Flat());
    }

    /// Lets go of everything.
    public void SetEmpty()
    {
        foreach (var held in childGoodss.ToArray())
        {
            OutVessel(held);
            held.scaleTween = held.Node.ScaleTo(held.defScale, 0.3f);
            HitSth.Instance.LastTfReInVessel(held, new(Outward(held.pos.X), Owner!.Node.Position.Y));
        }
    }
}
