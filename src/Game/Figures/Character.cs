using System.Numerics;
using Mossmere.Stage;
using static Mossmere.Game._MyTitleEnum;

namespace Mossmere.Game;

/// A person, or one of the forest folk. Breathes, sits, calls its name, and becomes half as big on a miniature board.
[NeedsChild("LArm"), NeedsChild("RArm"), NeedsChild("LLeg"), NeedsChild("RLeg"), NeedsChild("Head"), NeedsChild("base")]
[SavedAs(EEntityType.Chara)]
public class Character : LimbFigure, IHaveMultVessel, IHuman, IChara
{
    /// Draw orders of what is worn and held.
    public enum InsideOrder
    {
        backEffecr = -25, wing = -20, backHat = -15, backHair = -11, cape = -10, armLeg = -5, armLeg_c = -4, body = 0, body_c = 1,
        skeletonSk = 10, faceMask = 25, eyeMask = 26, hood = 27, hat = 30, glasses = 40, handStuff = 50, headEffect = 55,
        hintBubble = 57, petFairyVessel = 60, shapeWand = 65,
    }

    public const float HalfSize = 0.5f;

    List<Rig> face_Sk = [];
    Node baseTf = null!;
    Tween? idleScaleTween;
    int nameAudioId;

    /// On a miniature board, or carried over one.
    public bool isInMiniPlay { get; private set; }

    protected override IReadOnlyList<Rig> Faces => face_Sk;
    public override CharaHandVessel? lHandVessel => lArmTf?.Get<CharaHandVessel>();
    public override CharaHandVessel? rHandVessel => rArmTf?.Get<CharaHandVessel>();
    public float sitOffsetY => -0.6f;
    public override Vector2 size => parentVessel is MiniPlayVessel ? HalfSize * base.size : base.size;

    public Character()
    {
        hitTitles = [ground, groundVessel, rock, chair, humanSize, justCharacter, door, bagBan];
        hitCharaTitles = [];
    }

    public override void InitAll()
    {
        limbs = new(Limb("LArm"), Limb("RArm"), Limb("LLeg"), Limb("RLeg"));
        face_Sk = Node.FindChild("Head")!.GetAllBelow<Rig>();
        baseTf = Node.FindChild("base")!;
        CharaPetFairyVessel.AddFairyVessel(this);
        base.InitAll();
        canEdgeMoveCam = false;
        defScale = Node.LocalScale;
        MyOnTouchClick += SayHelloInTab;
        foreach (var place in Node.GetAllBelow<Vessel>()) LockInTab(place);
    }

    Limb? Limb(string name) => Node.FindChild(name) is { } limb ? new(limb) : null;

    /// What a figure in the drawer holds stays with it.
    void LockInTab(Vessel place)
    {
        place.onChildAdded += item =>
        {
            if (!IsInTab) return;
            item.SetCanTouch(false);
            BanShi.Instance.CloseBanshi_Coro();
        };
        place.onChildRemoved_B += item =>
        {
            if (IsInTab) BanShi.Instance.CloseBanshi_Coro();
            item.SetCanTouch(true);
        };
    }

    public override void InitCycle()
    {
        base.InitCycle();
        IdleAnim(true, Chance.Between(0, 1));
    }

    /// A worn thing shows its owner's state again when the room is read.
    public override void Init_DoneData()
    {
        base.Init_DoneData();
        if (parentVessel is MiniPlayVessel) GoOnBoard(0);
    }

    public override void OnCollect()
    {
        base.OnCollect();
        IdleAnim(false, 0);
    }

    /// One motion with its delay inside, so that nothing is left running when a figure is picked up again at once.
    public void IdleAnim(bool toPlay, float delay)
    {
        idleScaleTween?.Kill();
        baseTf.LocalScale = new(baseTf.LocalScale.X);
        if (toPlay) idleScaleTween = baseTf.ScaleYTo(baseTf.LocalScale.Y * 1.03f, Chance.Between(1.3f, 1.7f)).Sway().After(delay);
    }

    protected override void BeginCarrying()
    {
        IdleAnim(false, 0);
        ResetLimbsRotate();
    }

    public override void OnTouchDrag()
    {
        base.OnTouchDrag();
        if (canMove) DecInMiniPlay();
    }

    /// Carried over a miniature board a figure is as small as it will be there. A bed or a seat behind the board is meant when the finger is on that.
    public void DecInMiniPlay()
    {
        isInMiniPlay = false;
        if (RoomBase.Instance is not { miniPlayRange: { Count: > 0 } areas }) return;
        isInMiniPlay = areas.Exists(area => MyHelper.IsInPolygon(pos, area) || MyHelper.IsInPolygon(Grip.At(0), area)) && HitSth.RestingPlace(this, Grip) is null or MiniPlayVessel;
        localScale = defScale * MyConst.dragScale * (isInMiniPlay ? HalfSize : 1);
    }

    /// Who is pulled out of the drawer calls his name; hello says who is only tapped there.
    public override void PlayTouchSound()
    {
        if (!IsInTab) base.PlayTouchSound();
    }

    void SayHelloInTab()
    {
        if (IsInTab) base.PlayTouchSound();
    }

    public override void TouchUp()
    {
        IdleAnim(true, 0.2f);
        base.TouchUp();
    }

    public override void DropInGroundLine(Vector2 rayOrigin)
    {
        scaleTween = Node.ScaleTo(defScale, 0.1f);
        base.DropInGroundLine(rayOrigin);
    }

    public virtual void SitDown()
    {
        limbs.DrawUpLegs();
        if (!IsInDress) limbs.BendLegs();
    }

    public virtual void StandUp()
    {
        limbs.LetDownLegs();
        ResetLimbsRotate();
    }

    protected override void OnInVessel(Vessel vessel)
    {
        if (vessel is MiniPlayVessel) GoOnBoard(0.1f);
        else scaleTween = Node.ScaleTo(defScale, 0.1f);
    }

    protected override void OnOutVessel(Vessel vessel)
    {
        if (vessel is MiniPlayVessel) SetBodyPartsCanUse(true);
    }

    void GoOnBoard(float seconds)
    {
        isInMiniPlay = true;
        SetBodyPartsCanUse(false);
        scaleTween = Node.ScaleTo(defScale * HalfSize, seconds);
    }

    void SetBodyPartsCanUse(bool canUse)
    {
        foreach (var part in new Vessel?[] { this.First<CharaInsideVessel>(_MyTitleEnum.characters_Tou), bodyVessel, lHandVessel, rHandVessel })
            part?.SetVesselCanUse(canUse);
    }

    public override void OnInBanShi()
    {
        base.OnInBanShi();
        lHandVessel?.isHang = false;
        rHandVessel?.isHang = false;
    }

    /// Says its name when a finger takes it out.
    public override void OnOutBanShi()
    {
        base.OnOutBanShi();
        if (FingerID < 0) return;
        AudioManager.Instance.StopSound(nameAudioId);
        if (Node.Name.Split('_') is [_, var name, ..] && Enum.TryParse<SoundType>(name, out var sound)) nameAudioId = AudioManager.Instance.PlaySound(sound, false);
    }

    public override void SwitchRoomReturnBan()
    {
        if (parentVessel is IVessel_LoadScene place) place.BackBan(this);
        if (SpawnManager.Instance.CreateObject(MyConst.returnCharaPoint, Node.Parent, pos)?.entityBase is CharacterPoint point) point.SetData(this);
        BanShi.Instance.bagBanVessel.PutInBagBan(this);
    }

    /// Its face is being painted, and nothing else may change it meanwhile.
    public void ShowPainted(string picture)
    {
        Paint(picture);
        ChangeFace(CharaFaceAnimType.huazhuang, FinishNow.Register(() =>
        {
            Paint("");
            canChangeFace = true;
            ChangeFace(Rest, true);
        }).End);
        canChangeFace = false;
    }

    void Paint(string picture)
    {
        foreach (var face in face_Sk) face.SetPicture("paint", picture);
    }

    /// Chews, and then shows what it thinks of it; the mouth has begun with a happy face already.
    protected override void OnEatFood(Goods eatGoods)
    {
        var food = eatGoods.saveEntity.id.baseId;
        if (hbConfigModel is not { } book) return;
        if (book.favFoodBaseIds.Contains(food)) Taste(CharaFaceAnimType.kaixin2);
        else if (book.hateFoodBaseIds.Contains(food)) Taste(Chance.Toss() ? CharaFaceAnimType.exin : CharaFaceAnimType.bukaixin);
    }

    void Taste(string verdict) => ChangeFaceBack(CharaFaceAnimType.chi, 1.6f, () => ChangeFaceBack(verdict, 2));
}
