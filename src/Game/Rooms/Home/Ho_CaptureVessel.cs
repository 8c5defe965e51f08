using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The bell in which little fairies are caught: whoever finds the home with a fairy's favourite food in it finds the fairy there instead.
public sealed class Ho_CaptureVessel : Vessel
{
    const float FloatHeight = 0.5f, GlideTime = 0.7f, Aside = 2.4f;

    /// The rows of the little fairies, in the book's order.
    public List<HandBookConfigModel> guideConfigModels { get; private set; } = [];

    /// New to the book, and not shown yet.
    int justHBFairyBaseId;

    public override void InitAll()
    {
        base.InitAll();
        guideConfigModels = LittleFairyRows();
        EventManager.Instance.Register(EventID.DoneLoading, DoneLoading);
        EventManager.Instance.Register(EventID.CloseLoading, CloseLoading);
        Node.LocalMoveYTo(Node.LocalPosition.Y + FloatHeight, 1).Sway();
    }

    public static List<HandBookConfigModel> LittleFairyRows()
    {
        var fairies = ConfigManager.Rows<FairyConfigModel>()
            .Where(row => row.fairyType == FairyType.littleFairy).Select(row => row.baseId).ToHashSet();
        return UI_HandBook.handBookConfigModels.FindAll(row => fairies.Contains(row.tarBaseId));
    }

    void DoneLoading() => CreateCapturedFairy();

    void CloseLoading() => ShowNew();

    void ShowNew()
    {
        if (justHBFairyBaseId > 0) GameUI.Instance.ShowUI_DisallowMultiple(UIPanelEnum.UI_DisplayHandBookPiecePanel, justHBFairyBaseId);
        justHBFairyBaseId = 0;
    }

    public override bool CanInVessel(Goods goods) =>
        (goods is LittleFairy || goods.hitTitles.Contains(_MyTitleEnum.shelf)) && base.CanInVessel(goods);

    public override void HowDoInVessel(Goods goods, Vector3 dropPos) => goods.move_Tween = goods.Node.LocalMoveTo(default, GlideTime);

    /// Beside the bell: before it, it would hide who comes next.
    public override void OutGoodsMove(Goods goods) => goods.HitVessel(Node.Parent!.Position.Flat() + new Vector2(Aside, 0));

    /// Who comes for what lies here.
    HandBookConfigModel? Guest => childGoodss is [{ saveEntity.id.baseId: var bait }, ..]
        ? guideConfigModels.Find(row => row.favFoodBaseIds?.Contains(bait) == true) : null;

    public bool CanCreatFairy() => Guest is not null;

    /// False = there is no bait.
    public bool CreateCapturedFairy()
    {
        if (Guest is not { } guest) return false;
        MyAnalytics.LogEvent("召唤小精灵的次数");
        childGoodss[0].onInTrash.Raise();
        Capture(guest.tarBaseId);
        return true;
    }

    public void RandomCreateCapturedFairy() => Capture(Chance.AnyOf(MyConst.Ho_randomCaptureLittleFairys));

    void Capture(int baseId)
    {
        if (SpawnManager.Instance.CreateObject(baseId, null, pos)?.entityBase is not Goods fairy) return;
        InVessel(fairy);
        SaveManager.Instance.DataInfo_Room.wasCaptureLittleFairys.Add(baseId);
        if (UI_HandBook.UnlockTar(baseId)) justHBFairyBaseId = baseId;
    }

    /// A film was watched to its end: somebody always comes, and is shown at once.
    public void CatchForFilm(bool hadBait)
    {
        if (!hadBait || !CreateCapturedFairy()) RandomCreateCapturedFairy();
        ShowNew();
    }
}

/// Offers a fairy at once, for a film.
public sealed class Ho_AdsCaptureFairyBtn : MyCollButton
{
    public Ho_CaptureVessel captureVessel = null!;

    public override void InitAll()
    {
        base.InitAll();
        OnMouseClick += OnClick;
    }

    void OnClick()
    {
        var hadBait = captureVessel.CanCreatFairy();
        RewardedAds.Instance.ShowAds(() => { if (!captureVessel.IsGone) captureVessel.CatchForFilm(hadBait); });
    }
}

/// The book that tells what each little fairy likes.
public sealed class Ho_CaptureGuideBook : PlayAnimRandomReturn_Click
{
    public override void InitAll()
    {
        base.InitAll();
        OnMouseClick += MouseClick;
    }

    void MouseClick()
    {
        MyAnalytics.LogEvent("召唤提示书的打开次数");
        AudioManager.Instance.PlayVoice_limitTimes(SoundType.c_clickCaptureFairyBook);
        GameUI.Instance.ShowUI(UIPanelEnum.UI_CaptureFairyGuide);
    }
}
