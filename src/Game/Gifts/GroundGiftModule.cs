using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Puts two presents into every room, and a new one for each that was opened.
public sealed class GroundGiftModule : IModule
{
    const int maxGiftCount = 2;
    const float Pause = 60;

    /// Those that stand in the room.
    readonly List<GiftCtrl> createdGifts = [];
    Routine? delayCreatGiftCoro;

    public void Start()
    {
        EventManager.Instance.Register(EventID.StartLoading, OnStartLoading);
        EventManager.Instance.Register(EventID.DoneLoading, OnDoneLoading);
    }

    public void Delete()
    {
        delayCreatGiftCoro?.Stop();
        EventManager.Instance.UnRegister(EventID.StartLoading, OnStartLoading);
        EventManager.Instance.UnRegister(EventID.DoneLoading, OnDoneLoading);
    }

    void OnStartLoading()
    {
        delayCreatGiftCoro?.Stop();
        delayCreatGiftCoro = null;
        createdGifts.Clear();
    }

    void OnDoneLoading()
    {
        // One may have burst while the last room was being left.
        OnStartLoading();
        if (!MyGlobal.Instance.makesOffers) return;
        for (var i = 0; i < maxGiftCount; i++) CreatOnFreePoint();
    }

    /// Where a finger can take it; none when presents stand everywhere.
    GiftCtrl? CreatOnFreePoint()
    {
        var free = MyGlobal.Instance.giftPoints.FindAll(point =>
            !createdGifts.Exists(gift => gift.giftPoint == point) && RoomBase.Instance?.IsDarkAt(point.pos.Flat()) != true);
        return free.Count > 0 ? CreatAGift(Chance.AnyOf(free)) : null;
    }

    /// In the container that the point lies in, if it does.
    public GiftCtrl? CreatAGift(GiftPoint giftPoint)
    {
        if (SpawnManager.Instance.CreateObject_Temp(MyConst.gift, MyGlobal.Instance.activeRoom_Tf, giftPoint.pos)?.entityBase is not GiftCtrl gift) return null;
        createdGifts.Add(gift);
        gift.giftPoint = giftPoint;
        gift.onOpenedGift += OnOpenedGift;
        giftPoint.Node.Parent?.Get<Vessel>()?.InVessel(gift);
        return gift;
    }

    void OnOpenedGift(GiftCtrl giftCtrl)
    {
        createdGifts.Remove(giftCtrl);
        delayCreatGiftCoro ??= RoutineUtils.StartRoutine_z(Refill());
    }

    IEnumerator Refill()
    {
        while (createdGifts.Count < maxGiftCount)
        {
            yield return Wait.Seconds(Pause);
            if (CreatOnFreePoint() is not { } gift) continue;
            gift.localScale = default;
            gift.scaleTween = gift.Node.ScaleTo(gift.defScale, 0.5f);
        }
        delayCreatGiftCoro = null;
    }
}
