using System.Numerics;
using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// What the family does with the drawer: it takes out a friend, spends its diamonds, and looks there for whatever somebody wishes for.
sealed partial class Hour
{
    static readonly Dictionary<WanderTarType, (BagBanTitleType Tab, Func<IInBagBanStuff, bool> Grants)> _wanted = new()
    {
        [WanderTarType.propBrush] = (BagBanTitleType.magicProp, stuff => stuff is PropBrush),
        [WanderTarType.propToy] = (BagBanTitleType.magicProp, stuff => stuff is PropToy),
        [WanderTarType.propSponge] = (BagBanTitleType.magicProp, stuff => stuff is PropSponge),
        [WanderTarType.switchShapeWand] = (BagBanTitleType.magicProp, stuff => stuff is ShapeWand { leftPower: > 0 }),
        [WanderTarType.food] = (BagBanTitleType.food, stuff => stuff is Food),
        [WanderTarType.clothes] = (BagBanTitleType.clothes, stuff => stuff is WardrobeClothes_Drag),
    };

    static readonly Vector2 _inDrawer = new(700, 130);

    static BanShi Drawer => BanShi.Instance;

    /// A touch keeps it open, unless it is just closing by itself.
    void OpenDrawer()
    {
        if (Drawer.isBanShiOpen) Tap(Drawer.selectTitle.Node);
        Play(0.5f);
        if (Drawer.isBanShiOpen) return;
        Tap(Named("Open_Btn"));
        // Every sixth time.
        while (InterstitialAds.Instance.IsBusy) Step();
        Play(0.8f);
    }

    /// The case of the first such thing, in sight. None when there is none.
    BagBanCase? FindInDrawer(BagBanTitleType kind, Func<IInBagBanStuff, bool> isWanted, BanLockType? locked = null)
    {
        OpenDrawer();
        var tab = Drawer.GetTitleItem(kind);
        if (Drawer.selectTitle != tab) Tap(tab.Node);
        Play(0.8f);
        var strip = tab.tarContent;
        var frame = strip.GetChildStuff().Where(isWanted).Select(strip.GetConntentCase).FirstOrDefault(frame => frame is not null && frame.goodsLockData?.lockType == locked);
        frame?.FitInScene();
        Play(0.3f);
        return frame;
    }

    /// What was left in the room goes back into the drawer.
    void Tidy(BagBanTitleType kind, Func<IInBagBanStuff, bool> isWanted)
    {
        if (Scene.FindAll<BagBanGoods>().Find(thing => thing.saveEntity.canBeSaved && !thing.Node.IsInside(Drawer.Node) && isWanted(thing)) is not { } left) return;
        FindInDrawer(kind, _ => false);
        View(left.pos.X);
        Drag(Aim.PointOn(left.Node), _inDrawer);
        Play(0.5f);
    }

    void TakeOutFriend()
    {
        if (FindInDrawer(BagBanTitleType.chara, stuff => stuff is Character) is { tarStuff: Character friend }) Drag(Aim.PointOn(friend.Node), new(900, 520));
        Play(1);
    }

    static List<IWanderProp> Wishing => Scene.FindAll<IWanderProp>().FindAll(figure => figure.wanderProp.wanderType != WanderTarType.none && !((Component)figure).Node.IsInside(Drawer.Node));

    bool FulfilWish()
    {
        if (Wishing.Find(figure => _tried.GetValueOrDefault(figure, -100) < _diary.Now - 60) is not { } figure) return false;
        _tried[figure] = _diary.Now;
        var (wish, node) = (figure.wanderProp.wanderType, ((Component)figure).Node);
        View(node.Position.X);
        Play(0.7f);
        Picture("wish_" + wish);
        var (tab, grants) = _wanted[wish];
        if (wish != WanderTarType.food) Tidy(tab, grants);
        View(node.Position.X);
        if (FindInDrawer(tab, grants) is { tarStuff: Goods thing }) Give(thing, figure, wish);
        Play(0.5f);
        var isGranted = figure.wanderProp.wanderType != wish;
        if (isGranted) _diary.Came("granted " + wish);
        else _diary.Tell("fails", $"{wish} of {node.Name}");
        return true;
    }

    /// What is seen in the hand is brought there, not the finger. Tools are rubbed to and fro, and put back.
    void Give(Goods thing, IWanderProp figure, WanderTarType wish)
    {
        Press(Aim.PointOn(thing.Node));
        Move(OnScreen(Place()), 0.6f);
        if (thing.FingerID >= 0) Move(_finger + OnScreen(Place()) - OnScreen(thing.this_Coll2D!.Bounds.Centre), 0.2f);
        if (wish is not (WanderTarType.food or WanderTarType.clothes))
        {
            for (var i = 0; i < 8; i++) Move(_finger + new Vector2(i % 2 == 0 ? 40 : -40, 0), 0.2f);
            Move(_inDrawer, 0.5f);
        }
        Release();

        Vector2 Place() => wish == WanderTarType.food ? figure.mouthVessel!.Node.Position.Flat() : figure.this_Coll2D!.Bounds.Centre;
    }

    /// Until the diamonds are spent; then it watches a film for more.
    void Shop()
    {
        for (var left = 12; left > 0 && !_diary.Knows("UI_DiamondNotEnough"); left--)
        {
            if (FindInDrawer(BagBanTitleType.clothes, _ => true, BanLockType.lockByDiamond) is not { lockPanel: { } price }) return;
            Tap(price.Node);
            Rest();
        }
    }
}
