/*
 * Lets a fairy hover where it is put down and play a mood when it eats. InitAll finds the rig and
 * the mouth and makes the Floating helper, so it has to run before any animation or floating call.
 * From then on the mouth's onChildAdded leads to OnEatFood, which plays one reaction and queues
 * the idle animation behind it. Dropping and saving are handed to the same Floating object.
 */
using System.Numerics;
using Mossmere.Stage;
using static Mossmere.Game._MyTitleEnum;

namespace Mossmere.Game;

/// A small fairy that floats where it is let go, and shows what it thinks of its food.
[NeedsChild("mouth"), NeedsAnimation("moren"), NeedsAnimation("kaixin"), NeedsAnimation("bukaixin")]
public class LittleFairy : BagBanGoods, IWanderProp, IBasicAnim
{
    protected const string animName_moren = "moren", animName_kaixin = "kaixin", animName_bukaixin = "bukaixin";

    protected Rig skAnim = null!;
    AnimalMouth mouthVesel = null!;
    Floating _floating = null!;

    public Vessel? mouthVessel => mouthVesel;
    public WanderProp wanderProp { get => field ??= new(this, Node, new(0.3f, 0.95f, 0)); set; }

    public LittleFairy()
    {
        belongTitle = BagBanTitleType.fairy;
        hitTitles = [ground, groundVessel, rock, chair, bagBan, littleFairy];
        hitCharaTitles = [characters_hand];
    }

    protected override bool IsCounted => true;

    public override void InitAll()
    {
        base.InitAll();
        (_floating, skAnim) = (new(this), Node.GetBelow<Rig>(inactiveToo: true)!);
        mouthVesel = Node.Part<AnimalMouth>("mouth");
        mouthVesel.onChildAdded += OnEatFood;
        SetAnim(animName_moren, true);
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        _floating.BeginHere();
    }

    public override void SaveRoomData_Before()
    {
        base.SaveRoomData_Before();
        _floating.RestForSave();
    }

    public override void DropInGroundLine(Vector2 rayOrigin) => _floating.Settle(rayOrigin);

    public RigPlay? SetAnim(string animName, bool isLoop) => skAnim.Play(animName, isLoop);
    public RigPlay? AddAnim(string animName, bool isLoop) => skAnim.Queue(animName, isLoop);
    public void FloatAnim(bool isInit) => _floating.FloatAnim(isInit);

    protected virtual void OnEatFood(Goods inGoods)
    {
        // Without a list of favourite foods nothing is shown, not even for a food that is hated.
        if (inGoods is not Food { foodInfo.id: var food } || hbConfigModel is not { favFoodIds: { } liked } book) return;
        // Favourites are looked up first, so a food in both lists counts as liked; one in neither
        // leaves the idle animation running.
        var mood = liked.Contains(food) ? animName_kaixin : book.hateFoodIds?.Contains(food) == true ? animName_bukaixin : null;
        if (mood is null) return;
        SetAnim(mood, false);
        AddAnim(animName_moren, true);
    }

    public void ChangeFaceAnimCommon(CommonAnimType animType, Action? onPlayFin)
    {
        // The enum member's name is used as the animation's name, so the two must match. With
        // none, or when no play comes back, onPlayFin isn't called.
        if (animType == CommonAnimType.none || SetAnim(animType.ToString(), false) is not { } play) return;
        play.Completed += _ =>
        {
            SetAnim(animName_moren, true);
            onPlayFin?.Invoke();
        };
    }
}
