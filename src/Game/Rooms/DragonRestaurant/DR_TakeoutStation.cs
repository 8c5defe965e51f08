/*
 * Runs a takeaway counter whose state is the set of lit order cards and the number of lit stars.
 * Init_DoneData starts a routine that tries to fill one free card every 10 seconds. The delivery
 * men answer through events: onTakeFoodBag clears the matching card, and onAddStar wins or loses a
 * star. A full row is paid by PayFullRow, which is reached from a delayed call, from the next star
 * and from the CloseLoading event.
 */
using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The counter. Orders come in as long as a card is free; each delivery is a star, and a full row of stars is rewarded.
[NeedsChild("effPoint"), NeedsChild("eggVessel")]
[SavedAs(EEntityType.DR_TakeawayStation)]
public sealed class DR_TakeoutStation : BasicEntity
{
    const float NextOrder = 10, GrowTime = 0.5f, ShownFull = 1;

    public List<Node> starTfs = [];
    public List<DR_FoodMenu> foodMenus = [];
    /// By colour of paper.
    [Names(AssetKind.Picture)] public List<string> foodMenuDetails = [];

    /// Of the present row.
    public int rewardStarCount;
    /// <summary>
    /// Counts stars won. Neither a lost star nor a paid row lowers it.
    /// </summary>
    public int finishedDeliveryTimes;

    List<DR_Deliveryman> deliverymens = [];
    Node effPoint = null!;
    Vessel eggVessel = null!;

    public override void InitAll()
    {
        base.InitAll();
        (effPoint, eggVessel) = (Node.Child("effPoint")!, Node.Part<Vessel>("eggVessel"));
        EventManager.Instance.Register(EventID.CloseLoading, PayFullRow);
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        deliverymens = Scene.FindAll<DR_Deliveryman>();
        foreach (var man in deliverymens)
        {
            man.onAddStar += OnGetStar;
            man.onTakeFoodBag += food => OnTakeFoodBag(man.paperType, food);
        }
        // The count serves as an index into starTfs, so a loaded value has to fit the row: 7 with
        // five stars becomes 5, a full row that PayFullRow will pay.
        rewardStarCount = Math.Clamp(rewardStarCount, 0, starTfs.Count);
        for (var i = 0; i < starTfs.Count; i++) starTfs[i].IsOn = i < rewardStarCount;
        foreach (var card in foodMenus) card.Node.IsOn = false;
        Run(CreTakeoutIE());
    }

    IEnumerator CreTakeoutIE()
    {
        for (; ; )
        {
            RandomSetFoodMenu();
            yield return Wait.Seconds(NextOrder);
        }
    }

    public void RandomSetFoodMenu()
    {
        var free = foodMenus.FindAll(card => !card.Node.IsOn);
        // With no free card or no delivery man this round is skipped, and CreTakeoutIE tries again
        // after NextOrder.
        if (free.Count == 0 || deliverymens.Count == 0) return;
        var (man, food) = (Chance.AnyOf(deliverymens), Chance.AnyOf(MyConst.DR_deliveryFoods));
        var card = Chance.AnyOf(free);
        card.Node.IsOn = true;
        // The paper colour is the index into foodMenuDetails, blue 0 and yellow 1, so that list
        // must follow the order of the enum.
        card.NewMenu(man.paperType, food, foodMenuDetails[(int)man.paperType]);
        man.foodMenuIds.Add(food);
    }

    /// The same food may be ordered in both colours.
    void OnTakeFoodBag(DragonRestaurant.PackPaperType paperType, int food)
    {
        // One bag clears one card, so two equal orders need two bags.
        if (foodMenus.Find(card => card.Node.IsOn && card.foodBaseId == food && card.paperType == paperType) is not { } done) return;
        done.ClearMenu();
        done.Node.IsOn = false;
    }

    /// The last star of a row is seen before the row is paid. Whoever leaves before that is paid at the next visit.
    public void OnGetStar(bool isGet)
    {
        // A star may come while a full row is still being shown. Paying first brings the count
        // from 5 of 5 back to 0, so WinStar does not index past the row; the delayed call then
        // finds 1 of 5 and does nothing.
        PayFullRow();
        if (isGet) WinStar();
        else if (rewardStarCount > 0) LoseStar();
        if (rewardStarCount >= starTfs.Count) RoutineUtils.ThisDelayCall(this, ShownFull, PayFullRow);
    }

    void PayFullRow()
    {
        if (rewardStarCount < starTfs.Count) return;
        HideAllStar();
        GetReward();
    }

    void WinStar()
    {
        finishedDeliveryTimes++;
        if (finishedDeliveryTimes is <= 5 or 10) MyAnalytics.LogEvent($"完成{finishedDeliveryTimes}次外卖的次数");
        AudioManager.Instance.PlaySound(SoundType.rewardAStar);
        var star = starTfs[rewardStarCount++];
        // A shrink begun by LoseStar may still run on this star and would switch it off at its
        // end.
        star.KillTweens();
        star.IsOn = true;
        star.LocalScale = default;
        star.ScaleTo(1, GrowTime).With(Ease.OutBack);
        // Its light shines behind it.
        SpawnManager.Instance.CreatEffect(EffectBaseIdType.showLightStar, star.Parent, star.Position + new Vector3(0, 0, 0.05f));
    }

    void LoseStar()
    {
        var star = starTfs[--rewardStarCount];
        star.KillTweens();
        star.ScaleTo(0, GrowTime).OnComplete(() => star.IsOn = false);
    }

    void HideAllStar()
    {
        // Reset before the reward is given, so that a later call finds the row unfilled and does
        // not pay twice.
        rewardStarCount = 0;
        foreach (var star in starTfs) star.IsOn = false;
    }

    void GetReward()
    {
        // Without an egg in the vessel the diamond gift is shown instead.
        if (eggVessel.childGoodss is not [var egg, ..])
        {
            GameUI.Instance.ShowUI(UIPanelEnum.UI_GiftDimond);
            return;
        }
        egg.OutVessel(true);
        ShowSpecial.Present(egg, effPoint.Position, egg.HitVessel);
    }
}

public class DR_TakeawayStationSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class DR_TakeawayStationSaveData : BasicSaveData
{
    [OfThing] public int rewardStarCount;
    [OfThing] public int finishedDeliveryTimes;
}
