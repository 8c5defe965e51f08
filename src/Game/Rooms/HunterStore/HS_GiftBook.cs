/*
 * Delivers presents by cart. Init_DoneData gathers those that are due, letting go of the rope runs
 * CallCar, the film's arrived call halts the cart in OnCarArrived, a tap on the load runs GetGift,
 * and two seconds later GiftCarMoveOut lets the film run on. The flags getNewcomer and isCarEnter
 * are saved, and the room's giftVersion tells which versions were received, so a cart that was
 * called but not unloaded stands there again on the next visit.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Presents that came with a new version of the game. A pull at the bell calls the cart, a tap on its load unloads them all, and it drives off.
[NeedsChild("rope"), NeedsChild("giftCar"), NeedsChild("dropGift_ld"), NeedsChild("dropGift_ru"), NeedsCall("arrived")]
public sealed class HS_GiftBook : BasicEntity
{
    /// When the cart stands, in seconds of its film.
    const float StopTime = 3.05f;

    /// The way of the cart.
    public Rig giftBookPlayableDirector = null!;

    /// Those that wait.
    readonly List<HS_GiftConfig> giftConfigs = [];
    HS_GiftRope giftRope = null!;
    Rig ropeSkAnim = null!;
    HS_GiftCar giftCar = null!;
    Node dropGift_ld = null!, dropGift_ru = null!;
    int maxGiftVersion;
    float ropeDefLPosY;
    Tween? ropeMoveYTween;

    /// The presents of the first delivery were taken; the cart was called and is still full.
    bool getNewcomer, isCarEnter;

    /// <summary>
    /// Without a row for the gift area the list is empty, and the rope then never calls the cart.
    /// </summary>
    static List<HS_GiftConfig> AllGifts => ConfigManager.RowOf<HunterStoreConfigModel>(MyConst.HS_giftArea)?.giftConfigModel ?? [];

    public override void InitAll()
    {
        base.InitAll();
        (giftRope, giftCar) = (Node.Part<HS_GiftRope>("rope"), Node.Part<HS_GiftCar>("giftCar"));
        (dropGift_ld, dropGift_ru) = (Node.FindChild("dropGift_ld")!, Node.FindChild("dropGift_ru")!);
        (ropeSkAnim, ropeDefLPosY) = (giftRope.Node.GetBelow<Rig>()!, giftRope.Node.LocalPosition.Y);
        giftRope.MyOnTouchDown += OnRopeClickDown;
        giftRope.MyOnTouchUp += OnRopeClickUp;
        giftCar.giftBtn.OnMouseClick += GetGift;
        giftBookPlayableDirector.WhenCalled("arrived", OnCarArrived);
        // Switching the cart off here and on again in CallCar is also what makes HS_GiftCar choose
        // a new load, since it does so when enabled.
        giftBookPlayableDirector.Completed += _ => giftCar.Node.IsOn = false;
        maxGiftVersion = HunterStoreConfigModel.OfRoom.giftConfigModel is [var present, ..] ? present.giftVersion : -1;
        giftCar.Node.IsOn = false;
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        // The first version not yet received. With 3 saved and a present version of 5, rows 3 to 5
        // are due; GetGift then saves 6, and none is left.
        var (gifts, next) = (AllGifts, Math.Min(SaveManager.Instance.DataInfo_Room.giftVersion, maxGiftVersion + 1));
        // Emptied first, so that running this again does not double the presents.
        giftConfigs.Clear();
        // Rows marked -1 hang on getNewcomer, the range below on the saved version.
        if (!getNewcomer) giftConfigs.AddRange(gifts.Where(gift => gift.giftVersion == -1));
        giftConfigs.AddRange(gifts.Where(gift => gift.giftVersion >= next && gift.giftVersion <= maxGiftVersion));
        ropeSkAnim.Play(maxGiftVersion >= next ? "xiao" : "shuijiao", loop: true);
        if (isCarEnter) ShowWaitingCar();
    }

    /// The child had called it before leaving.
    void ShowWaitingCar()
    {
        // Skips the drive by starting the film at its stopping time. OnCarArrived is then called
        // directly, which halts the film there and makes the load ready to take.
        giftBookPlayableDirector.Play("drive")!.Time = StopTime;
        giftCar.Node.IsOn = true;
        giftRope.SetCanTouch(false);
        OnCarArrived();
    }

    public void OnRopeClickDown()
    {
        MyAnalytics.LogEvent("礼物拉绳的点击次数");
        MoveRope(ropeDefLPosY - 1, 0.2f);
    }

    public void OnRopeClickUp()
    {
        MoveRope(ropeDefLPosY, 1).With(Ease.OutElastic);
        // The list decides and not the rope's look, so a first delivery alone is enough to call
        // the cart.
        if (giftConfigs.Count > 0)
        {
            CallCar();
            return;
        }
        AudioManager.Instance.PlaySound(SoundType.giftRope_empty);
        ropeSkAnim.PlayOnce("guilian", "shuijiao");
    }

    Tween MoveRope(float y, float seconds)
    {
        // Down and up both move the same height, so a pull that is still running has to end before
        // the spring back starts.
        ropeMoveYTween?.Kill();
        return ropeMoveYTween = giftRope.Node.LocalMoveYTo(y, seconds);
    }

    void CallCar()
    {
        AudioManager.Instance.PlayVoice_limitTimes(SoundType.c_clickGiftRope);
        AudioManager.Instance.PlaySound(SoundType.giftRope_gift);
        isCarEnter = true;
        // Stays locked until GetGift, so the cart cannot be called again while it is on its way or
        // waiting.
        giftRope.SetCanTouch(false);
        giftBookPlayableDirector.Halted = false;
        giftBookPlayableDirector.Play("drive", blend: 0);
        giftCar.Node.IsOn = true;
        giftCar.Walk(true);
        // The load is seen during the drive, but a tap counts only after OnCarArrived allows it.
        giftCar.SetGift(isThere: true, canTake: false);
    }

    /// The film calls this when the cart stands, and once more when it goes on from there.
    public void OnCarArrived()
    {
        // GetGift has cleared the flag by the time the film goes on, so the second call ends here.
        // Otherwise it would halt the cart again and offer the load anew.
        if (!isCarEnter) return;
        giftBookPlayableDirector.Halted = true;
        giftCar.Walk(false);
        giftCar.SetGift(isThere: true, canTake: true);
    }

    public void GetGift()
    {
        (getNewcomer, isCarEnter) = (true, false);
        SaveManager.Instance.DataInfo_Room.giftVersion = maxGiftVersion + 1;
        AudioManager.Instance.PlaySound(SoundType.packFoodBag);
        var load = giftCar.giftBtn.this_Coll2D!.Bounds.Centre.At(pos.Z);
        Effect.Puff(load);
        // Each present gets its own strip between the two drop points and lands near the middle of
        // it: with 4 presents, the one at index 1 falls between 1.3 / 4 and 1.7 / 4 of the way,
        // which is 0.325 to 0.425.
        for (var i = 0; i < giftConfigs.Count; i++)
            if (SpawnManager.Instance.CreateObject(giftConfigs[i].giftBaseId, MyGlobal.Instance.activeRoom_Tf, load)?.entityBase is Goods goods)
                goods.HitVessel(DropPoint(i + Chance.Between(0.3f, 0.7f)));
        // Not before the loop is done, because DropPoint divides by the count of this list.
        giftConfigs.Clear();
        giftCar.SetGift(isThere: false, canTake: false);
        giftRope.SetCanTouch(true);
        ropeSkAnim.Play("shuijiao", loop: true);
        RoutineUtils.ThisDelayCall(this, 2, GiftCarMoveOut);
    }

    /// Side by side, some nearer than others.
    Vector2 DropPoint(float place) =>
        new(float.Lerp(dropGift_ld.Position.X, dropGift_ru.Position.X, place / giftConfigs.Count), Chance.Between(dropGift_ld.Position.Y, dropGift_ru.Position.Y));

    public void GiftCarMoveOut()
    {
        giftBookPlayableDirector.Halted = false;
        giftCar.Walk(true);
    }
}

public class HS_GiftBookSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class HS_GiftBookSaveData : BasicSaveData
{
    [OfThing] public bool getNewcomer, isCarEnter;
}
