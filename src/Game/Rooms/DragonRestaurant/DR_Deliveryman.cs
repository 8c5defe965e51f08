using Mossmere.Stage;

namespace Mossmere.Game;

/// A delivery dragon. It flies off with a bag of its colour that somebody ordered; any other bag makes it angry,
/// and when nobody takes that back in time it throws it out and flies off without.
[NeedsChild("vessel"), NeedsAnimation("kaixin"), NeedsAnimation("shengqi"), NeedsAnimation("qifei"), NeedsAnimation("jiangluo"), NeedsAnimation("dian")]
public sealed class DR_Deliveryman : BasicEntity
{
    const int FlyingOrder = -8, Patience = 5;

    public DragonRestaurant.PackPaperType paperType;

    Rig skAnim = null!;
    DR_DeliverymanVessel foodBagVessel = null!;
    MyCollButton collBtn = null!;
    SortGroup sortingGroup = null!;
    int defSortingOrder;
    readonly CountDown madCd = new();
    /// As long as it holds a bag.
    IDisposable? _holding;
    bool _isDelivering;

    /// What was ordered in its colour, oldest first.
    public List<int> foodMenuIds { get; } = [];
    public bool isMadding { get; private set; }

    /// It has been away: with what was ordered, or without.
    public Action<bool>? onAddStar;
    /// It takes an order with it.
    public Action<int>? onTakeFoodBag;

    public override void InitAll()
    {
        base.InitAll();
        skAnim = Node.GetBelow<Rig>()!;
        sortingGroup = Node.Get<SortGroup>()!;
        defSortingOrder = sortingGroup.Order;
        foodBagVessel = Node.Part<DR_DeliverymanVessel>("vessel");
        foodBagVessel.onChildAdded += _ => _holding ??= FinishNow.Register(Leave);
        foodBagVessel.onChildAddedFin += OnAddFoodBagFin;
        foodBagVessel.onChildRemoved += OnRemovedFoodBagFin;
        collBtn = foodBagVessel.Button();
        collBtn.OnMouseClick += () => collBtn.Greet(skAnim);
        skAnim.Completed += play => AnimComplete(play.Name);
        madCd.onCDFin += OnMadFin;
        skAnim.Play("moren", loop: true);
    }

    void OnAddFoodBagFin(Goods goods)
    {
        MyAnalytics.LogEvent("给外卖的次数");
        if (goods is not DR_FoodBag bag) return;
        collBtn.canClick = false;
        // It may still have been coming down.
        sortingGroup.Order = defSortingOrder;
        if (bag.paperType == paperType && OrderIn(bag) is { } food) Accept(food);
        else GetMad();
    }

    /// The oldest order that lies in the bag, also on a plate.
    int? OrderIn(DR_FoodBag bag)
    {
        var packed = bag.packVessel.Node.GetAllBelow<IEntityBase>(inactiveToo: true).ConvertAll(thing => Math.Abs(thing.saveEntity.id.baseId));
        var order = foodMenuIds.FindIndex(packed.Contains);
        return order < 0 ? null : foodMenuIds[order];
    }

    void Accept(int food)
    {
        foodBagVessel.SetFree(false);
        (isMadding, _isDelivering) = (false, true);
        skAnim.Play("kaixin");
        onTakeFoodBag.Raise(food);
        foodMenuIds.Remove(food);
    }

    void GetMad()
    {
        MyAnalytics.LogEvent("给错外卖的次数");
        AudioManager.Instance.PlaySound(SoundType.deliverymenAngry);
        isMadding = true;
        skAnim.Play("shengqi", loop: true);
        madCd.StartCD(TimeSpan.FromSeconds(Patience));
    }

    void OnRemovedFoodBagFin(Goods goods)
    {
        _holding?.Dispose();
        _holding = null;
        if (!isMadding) return;
        isMadding = false;
        madCd.StopCD();
        Rest();
    }

    void Rest()
    {
        sortingGroup.Order = defSortingOrder;
        skAnim.Play("moren", loop: true);
        collBtn.canClick = true;
    }

    void OnMadFin()
    {
        // Nobody could take it back.
        if (QuitTime.IsSomethingInFront)
        {
            madCd.StartCD(TimeSpan.FromSeconds(Patience));
            return;
        }
        foodBagVessel.SetVesselCanUse(false);
        GiveBack();
        isMadding = true;
        collBtn.canClick = false;
        skAnim.Play("qifei");
    }

    void GiveBack()
    {
        foreach (var bag in foodBagVessel.childGoodss.ToList())
        {
            bag.OutVessel(false);
            bag.SetCanTouch(true);
            bag.HitVessel();
        }
    }

    void AnimComplete(string name)
    {
        if (name == "kaixin" && _isDelivering)
        {
            sortingGroup.Order = FlyingOrder;
            skAnim.Play("qifei");
        }
        else if (name == "qifei") TurnBack();
        else if (name == "jiangluo") Rest();
    }

    void TurnBack()
    {
        foodBagVessel.SetVesselCanUse(true);
        skAnim.Play("jiangluo");
        var isDelivered = !isMadding;
        isMadding = false;
        HandOver();
        onAddStar.Raise(isDelivered);
    }

    void HandOver()
    {
        _isDelivering = false;
        foodBagVessel.TrashAll();
    }

    /// The room is left: what it has accepted is delivered, any other bag is given back, and no star is lost.
    void Leave()
    {
        madCd.StopCD();
        if (!_isDelivering)
        {
            GiveBack();
            return;
        }
        HandOver();
        onAddStar.Raise(true);
    }
}
