using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// From the touch of a finger until it falls from it.
public partial class Goods
{
    /// What is left of the way into the hand after a frame.
    const float Slipping = 0.75f;

    /// Where it was taken, seen from where it is held. It slips into the hand instead of jumping there.
    Vector2 _slip;
    /// Where it lay when it was taken, or was about to lie; in water before it sank.
    Vector3 _rest;
    /// Where the thing was then that carried it.
    Vector2 _carrierThen;

    Vector2 CarrierPlace => TakenFrom?.Node.GetAbove<Goods>()?.pos.Flat() ?? default;

    /// The place out of which a finger last took it.
    public Vessel? TakenFrom { get; internal set; }

    /// The finger has not moved on with it yet. What is only tapped, however often, stays where it is.
    public bool IsTapped { get; internal set; }
    /// A finger is on it and has not moved on yet: it may lie in its place again at once.
    public bool IsJustPressed => IsTapped && FingerID >= 0;
    /// It was tapped where it lay on the floor, not in a place that let it go.
    public bool StaysPut => IsTapped && TakenFrom?.IsFloor != false;

    /// A finger that has carried it is just letting it go: it will be heard where it lands.
    public bool IsLetGo { get; private set; }

    /// Whether its touches are counted in the log.
    protected virtual bool IsCounted => false;

    void CountTouch()
    {
        if (IsCounted && hbConfigModel is not null) MyAnalytics.LogEvent(hbConfigModel.codeName + "的点击次数");
    }

    public virtual void TouchDown()
    {
        OutVessel(true);
        KillTweens();
        HangBelow(MyGlobal.Instance.activeRoom_Tf);
        rotateTween = Node.LocalTurnTo(0, 0.2f);
        ThisSortingOrder = MyConst.DragAddSorting;
        scaleTween = Node.ScaleTo(defScale * MyConst.dragScale, 0.1f);
        Node.SetPosZ(MyGlobal.Instance.ondragZPos);
        NoteInBook();
    }

    protected void NoteInBook()
    {
        if (UI_HandBook.UnlockTar(saveEntity.id.baseId)) OnFirstTouch();
    }

    /// The child has never had one of these in hand.
    protected virtual void OnFirstTouch() => ModuleManager.Instance.vibrationModule?.TriggerMediumImpact();

    /// What another thing handed over is in the hand at once.
    void TakeInHand()
    {
        var finger = touchPos_W.Flat();
        IsTapped = this_Coll2D?.Contains(finger) == true;
        TakenFrom = parentVessel;
        _carrierThen = CarrierPlace;
        _slip = IsTapped ? pos.Flat() - finger - offset : default;
        _rest = parentVessel is WaterVessel water ? water.PlaceOf(this)
            : move_Tween is { HasEnded: false } || moveY_Tween is { HasEnded: false } ? Node.Parent?.ToWorld(endlocalPos) ?? endlocalPos : pos;
    }

    public override void OnTouchDragMoving(Vector3 posW)
    {
        IsTapped &= startTouchPos == touchPos;
        if (!IsTapped) base.OnTouchDragMoving(posW + (_slip *= Slipping).At(0));
    }

    public override void OnTouchDrag()
    {
        base.OnTouchDrag();
        if (!IsTapped) this.EdgeCamMove_Drag(this);
        ToHitVesselOnDrag();
    }

    protected virtual void ToHitVesselOnDrag()
    {
        Node? hand = null;
        if (hitCharaTitles.Contains(_MyTitleEnum.characters_hand)) HitSth.Instance._HitHand_OnDrag(this, out hand);
        if (hand is null && hitTitles.Contains(_MyTitleEnum.trash)) HitSth.Instance._HitVessel_OnDrag(this_Coll2D!, _MyTitleEnum.trash);
    }

    void LetGo()
    {
        IsLetGo = !IsTapped;
        TouchUp();
        IsLetGo = false;
    }

    public virtual void TouchUp()
    {
        scaleTween = Node.ScaleTo(defScale, 0.1f);
        rotateTween = Node.LocalAnglesTo(default, 0.2f);
        ThisSortingOrder = 0;
        ToHitAllVessel();
        if (TouchFrame.Instance.fingerCount <= 0) MyGlobal.Instance.ResetAllArms();
    }

    /// Figures first, then whatever lies below.
    protected virtual void ToHitAllVessel()
    {
        if (!GoesWhereItIsAwaited() && HitSth.Instance.HitCharaVessel(this) is null) LetFall();
    }

    protected bool GoesWhereItIsAwaited()
    {
        if (IsTapped) return false;
        var place = Hits.At(this_Coll2D!.Bounds.Centre).Select(hit => hit.Node.Get<IAwaits>()?.PlaceFor(this)).FirstOrDefault(place => place?.CanInVessel(this) == true);
        // What was just taken out of it may be meant for somebody there.
        if (place is not null && (place != TakenFrom || HitSth.Instance.HitCharaVessel(this) is null)) place.InVessel(this);
        return place is not null;
    }

    /// From where the finger took it to; what was only tapped goes back.
    protected void LetFall()
    {
        var rest = (HitOrigin - pos + _rest).Flat();
        if (IsTapped && TakenFrom is null) DropInGroundLine(rest);
        else if (IsTapped && MayGoBack) TakenFrom!.InVessel(this, rest.At(0));
        else if (IsTapped) HitVessel(rest);
        else if (this_Coll2D!.Bounds.Centre is var middle && IsMeantByMiddle(middle)) HitVessel(middle);
        else HitVessel();
    }

    /// Not into what another finger has carried away or thrown away meanwhile. Whoever sleeps takes nothing, but keeps what he has.
    bool MayGoBack => TakenFrom is { IsActive: true } place && (place is CharaInsideVessel || place.CanInVessel(this)) && Vector2.Distance(CarrierPlace, _carrierThen) < 1;

    bool IsMeantByMiddle(Vector2 middle) =>
        Hits.At(middle).Exists(hit => hit.Node.Get<Vessel>() is { IsOn: true } place && place.TakesByMiddle(this) && place.CanInVessel(this));

    Vector3 HitOrigin => Node.Child("hitOriginPoint")?.Position ?? pos;

    public virtual void HitVessel() => HitVessel(HitOrigin.Flat());

    /// Falls from a point into the container that fits best, or to the floor.
    public virtual void HitVessel(Vector2 rayOrigin) => HitSth.Instance.Drop(this, rayOrigin);

    public virtual void DropInGroundLine(Vector2 rayOrigin)
    {
        if (parentVessel is not null) OutVessel(true);
        MyGroundLine.Instance.DropDown(this, rayOrigin.At(0));
    }
}
