using Mossmere.Stage;

namespace Mossmere.Game;

/// The first-run guides, each done once in a child's life: turning the map to the home, and the first steps at home.
public sealed partial class NoobGuideCtrl : SceneSingleton<NoobGuideCtrl>
{
    public enum NoobGuideEnum { seleRoom, home }

    const float HomeCamera = -34.26f;
    static readonly int GuideCount = Enum.GetValues<NoobGuideEnum>().Length;

    /// In the order in which they were finished.
    public List<NoobGuideEnum> finNoobGuideList { get; } = [];
    public bool isFinAllNoobGuide => finNoobGuideList.Count >= GuideCount;
    /// The pointing hand; none once all guides are finished.
    public HintHand? hintHand { get; private set; }
    public NoobMaskImg? noobMask { get; private set; }

    protected override void OnCreated() => finNoobGuideList.AddRange(SaveManager.Instance.DataInfo.finNoobGuide.Distinct().Select(guide => (NoobGuideEnum)guide));

    public override void Init()
    {
        if (isFinAllNoobGuide || hintHand is not null || SaveManager.Instance.isSaveInitData) return;
        EventManager.Instance.Register(EventID.CloseLoading, CloseLoading);
        hintHand = SpawnManager.Instance.CreateObject_Temp(MyConst.hintHand, Node)?.entityBase as HintHand;
        if (hintHand is not null) hintHand.Node.IsOn = false;
    }

    void CloseLoading(object[] args)
    {
        var isHome = args[0] is RoomNameType.Home && !finNoobGuideList.Contains(NoobGuideEnum.home);
        if (isHome)
        {
            SceneProperty.Instance.MainCam.Node.SetPosX(HomeCamera);
            LetDrawerOpen(false);
        }
        if (isHome || args[0] is RoomNameType.SelectRoom && !isFinAllNoobGuide) ShowButtons(false);
    }

    static void ShowButtons(bool isShow)
    {
        if (GameUI.Instance.backBtn is { } back) back.Node.IsOn = isShow;
        GameUI.Instance.handbookBtn?.ShowHideBtn(isShow);
    }

    static void LetDrawerOpen(bool canOpen)
    {
        if (BanShi.IsThere) BanShi.Instance.SetOpenBtnCanUse(canOpen);
    }

    /// Remembered at once; a guide counts once.
    public void FinishAGuide(NoobGuideEnum guideType)
    {
        if (finNoobGuideList.Contains(guideType)) return;
        finNoobGuideList.Add(guideType);
        if (isFinAllNoobGuide)
        {
            ShowButtons(true);
            LetDrawerOpen(true);
            noobMask?.Node.Remove();
        }
        EventManager.Instance.Send(EventID.onFinishANoobGuide, guideType);
        SaveManager.Instance.DataInfo.finNoobGuide.Add((int)guideType);
        SaveManager.Instance.SaveMyDataInfo();
    }

    /// Covers the whole interface and a little more, so that no finger slips through at its edge; only noobMask.executeRectTf can be reached through it.
    public void ShowUIMask()
    {
        if (noobMask is { IsGone: false }) return;
        var cover = new Node("maskUI", GameUI.Instance.Node) { Layer = GameUI.Instance.Node.Layer };
        cover.Add(new Frame { AnchorMin = new(0, 0), AnchorMax = new(1, 1), Size = new(40) });
        noobMask = cover.Add<NoobMaskImg>();
    }

    public void HideUIMask()
    {
        if (noobMask is { IsGone: false }) noobMask.Node.IsOn = false;
    }
}
