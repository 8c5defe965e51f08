using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Opens the collection book, everywhere but on the title. It tells when something new stands in it, and new things fly into it.
[NeedsChild("redPoint")]
public sealed class HandBookBtn : Component
{
    const int FlyingOrder = 290;
    const float FlightTime = 1;

    Node redPointTf = null!;
    Particles? unReadPs;
    Tween collectScaleTween = null!;
    /// Every second press brings an advertisement first.
    int clickTimes;

    /// What flies in becomes as small as this, in pixels.
    public Vector2 stuffClampSize = new(82, 100);

    protected override void OnFirstFrame()
    {
        (redPointTf, unReadPs) = (Node.Child("redPoint")!, Node.Child("unReadPs")?.Get<Particles>());
        collectScaleTween = Node.ScaleTo(1.12f, 0.1f).Loop(2, LoopKind.ThereAndBack).Keep();
        collectScaleTween.Pause();
        this.AddOrGetComponent<Button>().Does(BtnClick);
        EventManager.Instance.Register(EventID.DoneLoading, OnLoadSceneDone);
        EventManager.Instance.Register(EventID.onUpdateHBBtnRedPoint, UpdateRedPoint);
        EventManager.Instance.Register(EventID.onCloseHandBook, UpdateRedPoint);
        EventManager.Instance.Register(EventID.onCollHintRoomTar, UpdateRedPoint);
        UpdateRedPoint();
    }

    void OnLoadSceneDone(object[] args) => ShowHideBtn((RoomNameType)args[0] != RoomNameType.StartRoom);

    public void ShowHideBtn(bool isShow) => Node.IsOn = isShow;

    void UpdateRedPoint()
    {
        redPointTf.IsOn = UI_HandBook.HasNews;
        unReadPs?.PlaysWhenShown = redPointTf.IsOn;
        if (redPointTf.IsOn) unReadPs?.Play();
        else unReadPs?.StopEmitting();
    }

    void BtnClick()
    {
        MyAnalytics.LogEvent("图鉴按钮的点击次数");
        clickTimes = (clickTimes + 1) % 2;
        if (clickTimes == 1) OpenBook();
        else InterstitialAds.Instance.ShowAds(OpenBook);
    }

    /// Two fingers open one book.
    static void OpenBook() => GameUI.Instance.ShowUI_DisallowMultiple(UIPanelEnum.UI_HandBook);

    /// A picture flies in as a copy; a thing that hangs below it flies in itself.
    public void CollectHBPiece(Sprite stuff)
    {
        var thing = stuff.Node.Children.FirstOrDefault();
        var flying = thing ?? stuff.Node.Copy(Node, stuff.Node.Position);
        thing?.SetParent(Node);
        var size = thing is null ? Pictures.Box(stuff.Picture).Size : thing.Get<Collider>()!.Bounds.Size / thing.LocalScale.Flat() * 100;
        flying.AddOrGetComponent<SortGroup>().Order = FlyingOrder;
        // Sparkles run after it.
        if (Node.Child("newPs") is { } sparkles) (sparkles.IsOn, sparkles.Position, sparkles.IsOn) = (false, flying.Position, true);
        var aim = MathF.Min(stuffClampSize.X / size.X, stuffClampSize.Y / size.Y);
        flying.ScaleTo(aim, FlightTime).With(Ease.OutCubic);
        flying.LocalMoveTo(default, FlightTime).With(Ease.InCubic).OnComplete(() => Take(flying));
    }

    void Take(Node flown)
    {
        AudioManager.Instance.PlaySound(SoundType.collectHBPieceFin);
        ModuleManager.Instance.vibrationModule?.TriggerLightImpact();
        collectScaleTween.Restart();
        if (flown.Get<IEntityBase>() is { } entity) SpawnManager.Instance.MyDestory(entity, true);
        else flown.Remove();
    }
}
