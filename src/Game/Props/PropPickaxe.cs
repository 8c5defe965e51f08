using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Held over an ore stone it goes there by itself and knocks until the stone opens or the finger pulls it away.
[NeedsChild("knockFitPoint"), NeedsChild("hintPs")]
public sealed class PropPickaxe : BagBanGoods_Back
{
    const float LetsGo = 1.5f, Struck = 30, WoundUp = -8;

    /// It still glitters, because nobody has used it.
    public bool needShowTHEff = true;

    OreStoneSeat? oreSeat;
    Node knockFitPoint = null!;
    Particles hintPs = null!;
    /// Where the finger was when it began to knock.
    Vector2? posOnHitTar;
    Routine? hitOreSeatCoro, knockStoneCoro;

    protected override bool IsCounted => true;

    public override void InitAll()
    {
        base.InitAll();
        (knockFitPoint, hintPs) = (Node.FindChild("knockFitPoint")!, Node.Part<Particles>("hintPs"));
        onDragOutBan += Seek;
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        needShowTHEff &= !IsInTab;
        hintPs.Node.IsOn = needShowTHEff;
    }

    /// It keeps its size in the hand, so that it fits the stone.
    public override void TouchDown()
    {
        base.TouchDown();
        if (IsInTab) return;
        scaleTween = null;
        Node.LocalScale = defScale;
        Seek();
        if (!needShowTHEff) return;
        needShowTHEff = false;
        hintPs.StopEmitting();
        RoutineUtils.ThisDelayCall(this, 2, () => hintPs.Node.IsOn = false);
    }

    public override void OnTouchDrag()
    {
        base.OnTouchDrag();
        if (IsInTab || posOnHitTar is not { } start || Vector2.Distance(start, touchPos_W.Flat()) <= LetsGo) return;
        StopKnockStone();
        RoutineUtils.ThisDelayCall(this, 0.2f, () => { if (FingerID >= 0) Seek(); });
    }

    public override void TouchUp()
    {
        if (!IsInTab) StopKnockStone();
        base.TouchUp();
    }

    void Seek() => hitOreSeatCoro ??= Run(HitOreSeat_Drag());

    public void StopKnockStone()
    {
        hitOreSeatCoro?.Stop();
        knockStoneCoro?.Stop();
        (hitOreSeatCoro, knockStoneCoro, oreSeat, posOnHitTar) = (null, null, null, null);
        canMove = true;
        move_Tween = null;
        Turn(0, 0.3f);
    }

    void Turn(float degrees, float seconds, Ease ease = Ease.OutQuad) =>
        rotateTween = Node.LocalAnglesTo(new(0, 0, degrees), seconds).With(ease);

    public IEnumerator HitOreSeat_Drag()
    {
        while ((oreSeat = HitSth.Instance.HitSthOnDrag<OreStoneSeat>(this_Coll2D!).FirstOrDefault()) is null) yield return null;
        knockStoneCoro = Run(KnockStone());
    }

    public IEnumerator KnockStone()
    {
        if (oreSeat is not { IsGone: false } seat) yield break;
        canMove = false;
        posOnHitTar = touchPos_W.Flat();
        var point = Angles.Around(knockFitPoint.LocalPosition.Flat(), default, Struck);
        move_Tween = Node.MoveTo(seat.knockPoint.Position - point.At(0), 0.5f);
        Turn(Struck, 0.4f);
        yield return Wait.Seconds(0.5f);
        while (seat is { IsGone: false, leftKnockTimes: > 0 })
        {
            Turn(WoundUp, 0.6f);
            yield return Wait.Seconds(0.7f);
            Turn(Struck, 0.2f, Ease.InSine);
            yield return Wait.Seconds(0.2f);
            // Somebody else's pickaxe may have opened it meanwhile.
            if (seat is { IsGone: false, leftKnockTimes: > 0 }) seat.OnKnock();
            yield return Wait.Seconds(0.3f);
        }
        CountUse();
        Turn(0, 0.3f);
        oreSeat = null;
        canMove = true;
    }
}

public class PropPickaxeSaveEntity(EEntityType type, IEntityBase owner) : BagBanGoods_BackSaveEntity(type, owner);

public class PropPickaxeSaveData : BagBanGoods_BackSaveData
{
    [OfThing] public bool needShowTHEff;
}
