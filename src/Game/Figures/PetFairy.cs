using System.Numerics;
using Mossmere.Stage;
using static Mossmere.Game._MyTitleEnum;

namespace Mossmere.Game;

/// Hatched from an egg; floats beside somebody or in the room. It wants food every five minutes, or it flies off and its egg is there again.
[NeedsChild("mouth"), NeedsAnimation("moren"), NeedsAnimation("kaixin"), NeedsAnimation("bukaixin")]
public class PetFairy : BagBanGoods
{
    const string moren = "moren", kaixin = "kaixin", bukaixin = "bukaixin";

    public static readonly TimeSpan leaveWithoutFeedTime = TimeSpan.FromMinutes(5);

    /// Floats where it is let go instead of falling.
    public bool canFly;
    /// Where it floats, seen from its person.
    public Vector2 followCharaLPos;
    /// What it came from, if that comes back to its first place; else kind 0.
    public Id eggId = new(0, 0);

    readonly CountDown countDown = new();
    AnimalMouth mouthVesel = null!;
    Rig skAnim = null!;
    Floating _floating = null!;
    /// Where it was before it flew off.
    Vector3? _flownFrom;

    public PetFairy()
    {
        belongTitle = BagBanTitleType.fairy;
        hitTitles = [ground, groundVessel, rock, chair, shelf, bagBan, petFairy];
        hitCharaTitles = [];
    }

    bool isFlyingAway => _flownFrom is not null;
    protected override bool IsCounted => true;

    /// Until it has had enough of waiting for food.
    public TimeSpan LeaveTime { get => countDown.GetLeftCD(); set => countDown.SetLeftCD(value); }
    /// The same in ticks of 100 nanoseconds.
    long leftLeaveTime { get => LeaveTime.Ticks; set => LeaveTime = value >= 0 && value <= leaveWithoutFeedTime.Ticks ? TimeSpan.FromTicks(value) : leaveWithoutFeedTime; }

    public override void InitAll()
    {
        base.InitAll();
        (_floating, skAnim) = (new(this), Node.GetBelow<Rig>(inactiveToo: true)!);
        mouthVesel = Node.Part<AnimalMouth>("mouth");
        mouthVesel.onChildAdded += OnEatFood;
        countDown.onSetTextValue += KeepPatience;
        countDown.onCDFin += FlyAway;
        onOutVessel += place => { if (isFlyingAway) place.SetVesselCanUse(true); };
        EventManager.Instance.Register(EventID.OnSwitchShape_Before, SwitchShapeBefore);
        skAnim.Play(moren, loop: true);
    }

    /// Its minutes begin anew in the drawer, behind a door and inside an animal. Behind a panel they go on, but do not end.
    void KeepPatience(TimeSpan left)
    {
        if (!Node.IsActive || Node.IsInside(BanShi.Instance.Node) || left <= TimeSpan.Zero && QuitTime.IsSomethingInFront) LeaveTime = leaveWithoutFeedTime;
    }

    public override void InitCycle()
    {
        base.InitCycle();
        countDown.StartCD(leaveWithoutFeedTime);
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        if (canFly) _floating.BeginHere();
    }

    public override void OnCollect()
    {
        base.OnCollect();
        countDown.StopCD();
        skAnim.Node.KillTweens();
        skAnim.Alpha = 1;
        (_flownFrom, eggId) = (null, new(0, 0));
    }

    public void FloatAnim(bool isInit) => _floating.FloatAnim(isInit);

    public void StopFly()
    {
        if (canFly) moveY_Tween?.Kill();
    }

    public override void DropInGroundLine(Vector2 rayOrigin)
    {
        if (canFly) _floating.Settle(rayOrigin);
        else base.DropInGroundLine(rayOrigin);
    }

    /// What it hates closes its mouth until it has stopped complaining.
    void OnEatFood(Goods inGoods)
    {
        if (inGoods is not Food { foodInfo.id: var food } || hbConfigModel is not { favFoodIds: { } liked } book) return;
        var (isLiked, isHated) = (liked.Contains(food), book.hateFoodIds?.Contains(food) == true);
        if (!isHated) LeaveTime = leaveWithoutFeedTime;
        if (isLiked) React(kaixin);
        else if (isHated)
        {
            mouthVesel.SetVesselCanUse(false);
            React(bukaixin)?.Completed += _ => mouthVesel.SetVesselCanUse(true);
        }
    }

    RigPlay? React(string mood) => skAnim.PlayOnce(mood, moren);

    public void FlyAway()
    {
        countDown.StopCD();
        if (FingerID >= 0) TouchFrame.Instance.RemoveTouchItem_Up(this, true);
        _flownFrom = pos;
        parentVessel?.SetVesselCanUse(false);
        SetCanTouch(false);
        KillTweens();
        move_Tween = Node.LocalMoveTo(Node.LocalPosition + new Vector3(1, 2, 0), 5).With(Ease.InSine);
        var fading = skAnim.FadeTo(0, 4).After(1);
        var leaving = FinishNow.Register(fading.Complete);
        fading.OnComplete(InTrash).OnEnded(leaving.Dispose);
    }

    public override void InTrash()
    {
        if (eggId.baseId > 0) MyGlobal.Instance.WaitRebuild(eggId);
        else if (!ComesBack) LayEgg();
        base.InTrash();
    }

    /// On the floor below: there no bin, fire or nest takes it.
    void LayEgg()
    {
        var from = _flownFrom ?? pos;
        var kind = ConfigManager.Rows<MagicPropConfigModel>().First(row => row.tarPetFairyBaseId == saveEntity.id.baseId).baseId;
        if (SpawnManager.Instance.CreateObject(kind, MyGlobal.Instance.activeRoom_Tf, from)?.entityBase is not Goods egg) return;
        egg.DropInGroundLine(from.Flat() with { X = MyGlobal.Instance.Fit_InScene(egg, from).X });
        HitSth.Instance.RebuildAnim_JustScale(egg, null);
    }

    public override void SaveRoomData_Before()
    {
        if (isFlyingAway) InTrash();
        else if (canFly) _floating.RestForSave();
        base.SaveRoomData_Before();
    }

    /// Its person is about to vanish inside an animal.
    void SwitchShapeBefore(object[] args)
    {
        if (args is [Goods figure, CharaShapeType.human or CharaShapeType.orc, CharaShapeType.animal] && Node.IsInside(figure.Node)) SaveRoomData_Before();
    }
}

public class PetFairySaveEntity(EEntityType type, IEntityBase owner) : BagBanGoodsSaveEntity(type, owner);

public class PetFairySaveData : BagBanGoodsSaveData
{
    [OfThing] public long leftLeaveTime;
    [OfThing] public Id eggId = new(0, 0);
}
