/*
 * Gives the castle's children their common body: limbs that trail while they are dragged, a vessel
 * in each hand, sitting, and a greeting when they are put down close together. InitAll builds
 * limbs from the rig, and the drag, sit and rest methods pass their work on to it. A drag runs
 * through TouchDown, OnTouchDrag and TouchUp, with last_V3 carrying the last position from call to
 * call; TouchUp then starts Meet if the subclass finds a Partner.
 */
using System.Collections;
using System.Numerics;
using Mossmere.Stage;
using static Mossmere.Game._MyTitleEnum;

namespace Mossmere.Game;

/// The children of the castle: they wear what they wear, but sit, and hold a thing in each hand. Put down side by side they are happy.
[NeedsChild("LArm"), NeedsChild("RArm")]
public abstract class CastleChild : Toys, ICharaInsideVesselPar, IRotateLimbs, ISitChair
{
    /// So near they are together.
    const float Together = 3;

    /// What turns each limb; rests as the rig does.
    public Node? _lArmTf, _rArmTf, _lLegTf, _rLegTf;

    Limbs limbs = new();
    Vector2 last_V3;

    protected CastleChild()
    {
        hitTitles = [ground, groundVessel, rock, chair, humanSize];
        hitCharaTitles = [];
    }

    /// The other one, when it is in the room.
    protected abstract CastleChild? Partner { get; }

    /// Gathered when first asked for, and never again.
    public Dictionary<_MyTitleEnum, List<CharaInsideVessel>> childCharaVesselDic => field is { Count: > 0 } ? field : field = CharaInsideVessel.AllOf(Node);

    public Node? lArmTf => limbs.LArm?.Node;
    public Node? rArmTf => limbs.RArm?.Node;
    public Node? lLegTf => limbs.LLeg?.Node;
    public Node? rLegTf => limbs.RLeg?.Node;
    /// <summary>
    /// Kept once found; while the arm or its vessel is missing, each call searches again and gives
    /// null.
    /// </summary>
    public CharaHandVessel? lHandVessel => field ??= Node.Child("LArm")?.Get<CharaHandVessel>();
    public CharaHandVessel? rHandVessel => field ??= Node.Child("RArm")?.Get<CharaHandVessel>();
    /// <summary>
    /// For a limb that is missing, reading gives null and setting does nothing.
    /// </summary>
    public Tween? lArm_Tween { get => limbs.LArm?.Turning; set => limbs.LArm?.Turning = value; }
    public Tween? rArm_Tween { get => limbs.RArm?.Turning; set => limbs.RArm?.Turning = value; }
    public Tween? lLeg_Tween { get => limbs.LLeg?.Turning; set => limbs.LLeg?.Turning = value; }
    public Tween? rLeg_Tween { get => limbs.RLeg?.Turning; set => limbs.RLeg?.Turning = value; }
    /// As people do.
    public float sitOffsetY => -0.6f;

    public override void InitAll()
    {
        base.InitAll();
        limbs = Limbs.OfRig(Node.GetBelow<Rig>()!, _lArmTf, _rArmTf, _lLegTf, _rLegTf);
    }

    public override void TouchDown()
    {
        base.TouchDown();
        // Without this the first step of a drag would be measured from the end of the drag before,
        // and the limbs would swing by the whole distance.
        last_V3 = pos.Flat();
    }

    public override void OnTouchDrag()
    {
        base.OnTouchDrag();
        var moved = pos.Flat() - last_V3;
        // Updated even when canMove is false, so that skipped steps do not add up to one big swing
        // later.
        last_V3 = pos.Flat();
        if (!canMove) return;
        limbs.TrailArms(moved, Limbs.IsFree(lHandVessel), Limbs.IsFree(rHandVessel));
        limbs.TrailLegs(moved);
    }

    public override void TouchUp()
    {
        // Has to come before the drop: if that seats the child, SitDown bends the legs, and a
        // reset afterwards would straighten them.
        ResetLimbsRotate();
        base.TouchUp();
        if (Partner is { } partner) Run(Meet(partner));
    }

    /// Held by the middle, as people are.
    protected override void ToHitAllVessel()
    {
        if (!IsTapped && HitSth.RestingPlace(this, this_Coll2D!.Bounds.Centre) is { } place) place.InVessel(this);
        else LetFall();
    }

    IEnumerator Meet(CastleChild partner)
    {
        // The distance is measured two frames after the release, not at the place where the finger
        // let go.
        yield return null;
        yield return null;
        PutTogether(partner.Node);
    }

    public void PutTogether(Node otherTf)
    {
        // The limit shrinks with the partner's size: a scale of 0.8 gives 2.4. Abs keeps a
        // mirrored partner, whose X scale is negative, from making a negative limit that no
        // distance could meet.
        if (Vector2.Distance(pos.Flat(), otherTf.Position.Flat()) > Together * MathF.Abs(otherTf.LocalScale.X)) return;
        MyAnalytics.LogEvent("把王子和公主放一起触发特效的次数");
        AudioManager.Instance.PlaySound(SoundType.princePrincessPutTogether);
        SpawnManager.Instance.CreatEffect(EffectBaseIdType.xinxin, MyGlobal.Instance.activeRoom_Tf, (pos + otherTf.Position) / 2);
    }

    public void SitDown() => limbs.BendLegs();
    public void StandUp() => ResetLimbsRotate();

    public void ResetLimbsRotate()
    {
        limbs.RestArms(lHandVessel, rHandVessel);
        limbs.RestLegs();
    }

    public void LArmHoldRotate(bool isHandsUp) => limbs.HoldLeft(lHandVessel, isHandsUp);
    public void RArmHoldRotate(bool isHandsUp) => limbs.HoldRight(rHandVessel, isHandsUp);
}
