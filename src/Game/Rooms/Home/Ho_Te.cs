using Mossmere.Stage;
using static Mossmere.Game._MyTitleEnum;

namespace Mossmere.Game;

/// The telescope. A tap opens its view; what was spotted there comes down as soon as the view is closed, and never shows in it again.
[NeedsChild("crePoint")]
public sealed class Ho_Te : MyCollButton
{
    public const string FairysOutfit = "Nerla";
    /// So that nobody hides another.
    const float Apart = 1;

    Node crePoint = null!;
    Ho_TelescopeUI? teUI;
    IDisposable? _open;
    BackKey? _backKey;

    /// Spotted, and still up there.
    public List<int> tarBaseIds { get; } = [];
    public List<int> createdBaseIds { get; set; } = [];
    /// Where the view was left.
    public float teUIContentAnchorX { get; set; }

    static Back_Btn backBtn => GameUI.Instance.backBtn!;

    public override void InitAll()
    {
        base.InitAll();
        crePoint = Node.FindChild("crePoint")!;
        OnMouseClick += OnClick;
    }

    void OnClick()
    {
        if (teUI is not null || SceneProperty.Instance.MainCam.Node is not { } camera) return;
        teUI = SpawnManager.Instance.CreateObject_Temp(MyConst.Ho_telescopeCanvas, camera, camera.Position)?.entityBase as Ho_TelescopeUI;
        if (teUI is null) return;
        AudioManager.Instance.PlaySound(SoundType.telescope);
        teUI.Init(this);
        LetOthersIn(false);
        MyAnalytics.LogEvent("望远镜的点击次数");
        backBtn.onBackShifty += CloseTelescope;
        _backKey = backBtn.Node.Add<BackKey>();
        _open = FinishNow.Register(() => CloseTelescope());
    }

    /// The view covers the drawer and whoever comes by.
    static void LetOthersIn(bool isIn)
    {
        BanShi.Instance.InitShowHideBanshi(isIn);
        ModuleManager.Instance.flyGiftModule?.PauseCdGift(!isIn, false);
        var fairy = ModuleManager.Instance.hintFairyModule?.hintFairy;
        if (isIn) fairy?.StartHintFairy();
        else fairy?.HideHintFairy();
    }

    /// True: the back button has done its work.
    public bool CloseTelescope()
    {
        if (teUI is not { } view) return true;
        _open?.Dispose();
        backBtn.onBackShifty -= CloseTelescope;
        _backKey?.Remove();
        // The next room lets them in itself.
        if (!DontDestory.Instance.IsSwitching) LetOthersIn(true);
        teUIContentAnchorX = view.ContentX;
        SpawnManager.Instance.MyDestory(view, false);
        teUI = null;
        for (var i = 0; i < tarBaseIds.Count; i++) BringDown(tarBaseIds[i], i * Apart);
        if (tarBaseIds.Count > 0) Effect.Puff(crePoint.Position);
        tarBaseIds.Clear();
        return true;
    }

    void BringDown(int baseId, float aside)
    {
        if (UI_HandBook.UnlockTar(baseId)) GameUI.Instance.ShowUI_DisallowMultiple(UIPanelEnum.UI_DisplayHandBookPiecePanel, baseId);
        createdBaseIds.Add(baseId);
        var place = crePoint.Position;
        place.X += Chance.Between(-0.2f, 0.2f);
        if (SpawnManager.Instance.CreateObject(baseId, MyGlobal.Instance.activeRoom_Tf, place)?.entityBase is not Goods found) return;
        found.HitVessel(new(crePoint.Position.X + aside, pos.Y - Chance.Between(0, 0.1f)));
        if (found is not BigFairy fairy) return;
        MyAnalytics.LogEvent("获得望远镜精灵的次数");
        fairy.First<CharaBodyVessel>(characters_body)?.ChangeClothes(FairysOutfit, null, true);
    }
}

public class Ho_TeSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class Ho_TeSaveData : BasicSaveData
{
    [OfThing] public List<int> createdBaseIds = [];
    [OfThing] public float teUIContentAnchorX;
}
