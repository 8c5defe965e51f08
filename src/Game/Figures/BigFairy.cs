using System.Numerics;
using Mossmere.Stage;
using static Mossmere.Game._MyTitleEnum;

namespace Mossmere.Game;

/// A fairy as tall as a grown-up, drawn by one rig from top to toe. Its limbs are objects that drive the rig's bones while they are away from rest.
[NeedsAnimation("moren"), NeedsAnimation("kaixin"), NeedsAnimation("bukaixin"), NeedsAnimation("chi"), NeedsAnimation("shuijiao")]
public class BigFairy : LimbFigure
{
    /// It sinks this much deeper into a seat than the seat says.
    const float Sinks = 0.6f;
    /// So narrow are its wings on a seat and in a bed.
    const float Folded = 0.6f;

    /// What turns each limb; rests as the rig does.
    public Node? _lArmTf, _rArmTf, _lLegTf, _rLegTf;
    public CharaHandVessel? _lHandVessel, _rHandVessel;
    /// Folds both wings while it is on.
    public Node wings = null!;

    Rig[] skAnim = [];

    protected override IReadOnlyList<Rig> Faces => skAnim;
    public override CharaHandVessel? lHandVessel => _lHandVessel;
    public override CharaHandVessel? rHandVessel => _rHandVessel;

    public float lArmStartRotateZ => limbs.LArm?.Rest ?? 0;
    public float rArmStartRotateZ => limbs.RArm?.Rest ?? 0;
    public float lLegStartRotateZ => limbs.LLeg?.Rest ?? 0;
    public float rLegStartRotateZ => limbs.RLeg?.Rest ?? 0;

    public BigFairy()
    {
        belongTitle = BagBanTitleType.fairy;
        hitTitles = [ground, groundVessel, rock, chair, humanSize, bagBan];
        hitCharaTitles = [];
    }

    public override void InitAll()
    {
        skAnim = [Node.GetBelow<Rig>(inactiveToo: true)!];
        limbs = Limbs.OfRig(skAnim[0], _lArmTf, _rArmTf, _lLegTf, _rLegTf);
        skAnim[0].Drive("wing_l", wings);
        skAnim[0].Drive("wing_r", wings);
        base.InitAll();
    }

    public void EnableLimbsOverrideBone(bool isEnable)
    {
        foreach (var limb in new[] { limbs.LArm, limbs.RArm, limbs.LLeg, limbs.RLeg }) limb?.Node.IsOn = isEnable;
    }

    protected override void BeginCarrying() => EnableLimbsOverrideBone(true);

    /// Hanging by its hands it still swings.
    protected override bool MaySwing(CharaHandVessel? hand) => hand is not { isHold: true };

    /// Joy and the worst come at once.
    public override List<RigPlay>? ChangeFace(string animName, bool isLoop, float? blend = null) =>
        base.ChangeFace(animName, isLoop, blend ?? (animName is BigFairyAnimType.kaixin or BigFairyAnimType.tu ? 0 : null));

    /// Cut short, it drops endOfChange.
    public override List<RigPlay>? ChangeFaceAMinites(string animName, float duration, Action? endOfChange = null, float? blend = null) =>
        canChangeFace ? ShowFor(animName, duration, null, endOfChange, blend) : null;

    public virtual void SitDown()
    {
        limbs.DrawUpLegs();
        limbs.BendLegs();
    }

    public virtual void StandUp()
    {
        limbs.LetDownLegs();
        ResetLimbsRotate();
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        if (parentVessel is { } place) FoldWings(IsForRest(place), 0);
        if (parentVessel is Chair) SitDown();
        else if (parentVessel is Bed_Vessel) Sleep(true);
    }

    protected override void OnInVessel(Vessel vessel)
    {
        FoldWings(IsForRest(vessel), 0.3f);
        if (vessel is Bed_Vessel) Sleep(true);
        else if (vessel is Chair)
        {
            SitDown();
            RoutineUtils.ThisDelayEndFrameCall(this, () => SinkInto(vessel));
        }
    }

    void SinkInto(Vessel seat)
    {
        if (parentVessel != seat) return;
        var end = HitSth.Instance._HitRock_EndLPos(this, pos, seat);
        // As near as the people beside her.
        HitSth.Instance.DropAnim_Nomal(this, HitSth.SortingGoods(seat, end with { Y = end.Y - Sinks }, this), seat);
    }

    static bool IsForRest(Vessel place) => place.Mytitle == chair || place is Bed_Vessel;

    void FoldWings(bool folded, float seconds)
    {
        wings.IsOn = true;
        wings.ScaleTo(new Vector3(folded ? Folded : 1, 1, 1), seconds).OnComplete(() => wings.IsOn = folded);
    }

    protected override void OnOutVessel(Vessel vessel)
    {
        FoldWings(false, 0.3f);
        if (vessel is Bed_Vessel) Sleep(false);
        else if (vessel is Chair) StandUp();
    }

    void Sleep(bool isAsleep)
    {
        ChangeFace(isAsleep ? BigFairyAnimType.shuijiao : BigFairyAnimType.moren, true);
        this.SetInsideVesselCanUse(!isAsleep);
    }

    /// It finds whatever it does not hate delicious.
    protected override void OnEatFood(Goods eatGoods)
    {
        if (hbConfigModel is not { } book) return;
        var verdict = book.hateFoodBaseIds.Contains(eatGoods.saveEntity.id.baseId) ? BigFairyAnimType.bukaixin : BigFairyAnimType.kaixin;
        ChangeFaceBack(BigFairyAnimType.chi, 1.6f, () => ChangeFaceBack(verdict, 2));
    }
}

public class BigFairySaveEntity(EEntityType type, IEntityBase owner) : BagBanGoods_BackSaveEntity(type, owner)
{
    /// In the outfit of its row.
    public override void Init_FirstRun()
    {
        base.Init_FirstRun();
        if (ConfigManager.Instance.GetConfigModelItem(id.baseId) is FairyConfigModel { clothesName: { Length: > 0 } garment }) ((BigFairy)entityBase).bodyVessel?.ChangeClothes(garment, null, true);
    }
}

public class BigFairySaveData : CharaSaveData;
