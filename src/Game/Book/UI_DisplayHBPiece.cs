using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Shows something that has just come into the collection book, as soon as the child's hands rest. When it closes, the thing flies into the book.
[NeedsChild("panel/effect/stuffImage"), NeedsChild("backBtn/Text"), NeedsChild("galleryBtn/Text")]
public sealed class UI_DisplayHBPiece : UIBase
{
    /// Pixels, and units, that the thing may be wide and high.
    const float LargestPicture = 450, LargestThing = 4.5f;
    const float maxScale = 300;
    /// Shorter where another one waits.
    const int ShownSeconds = 5, ShownBriefly = 2;
    const int PressesToAd = 3;
    /// Seconds after something was let go: by then it has shown what it does there.
    const float Rest = 3.5f;

    /// Presses of "Back" since the last advertisement, in the whole run.
    static int backBtnClickTimes;
    /// Still to be shown, one after the other.
    static readonly List<HandBookConfigModel> _news = [];

    readonly CountDown cdHide = new();
    Node effectTf = null!;
    Sprite stuffSR = null!;
    IEntityBase? stuffEntity;
    HandBookConfigModel? tarStuffConfigModel;
    bool needShowCollAnim = true;
    Routine? appearing;
    float busyUntil;

    static UI_DisplayHBPiece() => Theatre.Closing += () =>
    {
        backBtnClickTimes = 0;
        _news.Clear();
    };

    public override void InitAll()
    {
        base.InitAll();
        effectTf = panelTf.Child("effect")!;
        stuffSR = effectTf.Part<Sprite>("stuffImage");
        FindButton("backBtn", BackBtnClick).Node.Part<Text>("Text").Words = "Back";
        FindButton("galleryBtn", OpenHandBook).Node.Part<Text>("Text").Words = "Gallery";
        cdHide.onCDFin += ShowNext;
        effectTf.LocalScale = stuffSR.Node.LocalScale = default;
    }

    /// A base id, or a hidden piece of a room. What the book does not know is not shown.
    public override void Show(object[] args)
    {
        var rows = UI_HandBook.handBookConfigModels;
        var row = args is [int baseId, ..] ? rows.Find(row => row.tarBaseId == baseId) : args is [HBRoomPuzzleType piece, ..] ? rows.Find(row => row.puzzleType == piece) : null;
        if (row is not null) _news.Add(row);
        ShowNext();
    }

    /// It is not shown any more, nor later.
    public static void Forget(int baseId)
    {
        _news.RemoveAll(row => row.tarBaseId == baseId);
        GameUI.Instance.HideAllUI(UIPanelEnum.UI_DisplayHandBookPiecePanel);
        ShowRest();
    }

    /// What still waited when the panel was closed.
    public static void ShowRest()
    {
        if (_news.Count > 0) GameUI.Instance.ShowUI_DisallowMultiple(UIPanelEnum.UI_DisplayHandBookPiecePanel);
    }

    void ShowNext()
    {
        PutAway();
        if (_news.Count == 0) CloseThis();
        else appearing = RoutineUtils.StartRoutine_z(Appear());
    }

    /// Nothing comes between a child and what it is doing, or being shown in the first-run guides.
    IEnumerator Appear()
    {
        Node.IsOn = false;
        yield return Wait.While(IsBusy);
        Node.IsOn = true;
        var row = tarStuffConfigModel = _news[0];
        _news.RemoveAt(0);
        AudioManager.Instance.PlaySound(SoundType.displayHandBookPiece);
        effectTf.ScaleTo(1, 0.3f);
        stuffSR.Node.ScaleTo(SetStuff(row), 0.8f).With(Ease.OutSine);
        cdHide.StartCD(TimeSpan.FromSeconds(_news.Count > 0 ? ShownBriefly : ShownSeconds));
    }

    bool IsBusy()
    {
        if (TouchFrame.Instance.touchCount > 0 || DontDestory.Instance.IsSwitching || !NoobGuideCtrl.Instance.isFinAllNoobGuide || QuitTime.IsSomethingInFront) busyUntil = Clock.Now + Rest;
        return Clock.Now < busyUntil;
    }

    /// Its picture, or the thing itself. Gives the scale at which it is as large as it may be.
    float SetStuff(HandBookConfigModel row)
    {
        stuffSR.Picture = row.puzzleType != HBRoomPuzzleType.none ? row.roomPuzzleSprName : row.HasPreview ? row.previewSprName : "";
        if (stuffSR.Picture != "")
        {
            var scale = FitStuffSRScale(stuffSR, LargestPicture, LargestPicture);
            stuffSR.Node.LocalPosition = (-scale * Pictures.Box(stuffSR.Picture).Centre).At(0);
            return scale;
        }
        stuffSR.Node.LocalPosition = default;
        stuffEntity = HB_Card_Food.CreateHBGoods(row.tarBaseId, stuffSR.Node, stuffSR.Node.Position, new(LargestThing), 0, false, 3.5f);
        return 100;
    }

    public static float FitStuffSRScale(Sprite stuffSR, float maxSizeX, float maxSizeY)
    {
        var size = Pictures.Box(stuffSR.Picture).Size;
        return MathF.Min(maxScale, MathF.Min(maxSizeX / size.X, maxSizeY / size.Y));
    }

    void BackBtnClick()
    {
        backBtnClickTimes = (backBtnClickTimes + 1) % PressesToAd;
        if (backBtnClickTimes == 0) InterstitialAds.Instance.ShowAds(ShowNext);
        else ShowNext();
    }

    /// At the thing that is shown, which stays in the book.
    void OpenHandBook()
    {
        if (tarStuffConfigModel is not { } row) return;
        GameUI.Instance.ShowUI_DisallowMultiple(UIPanelEnum.UI_HandBook, row.puzzleType != HBRoomPuzzleType.none ? row.puzzleType : row.tarBaseId);
        needShowCollAnim = false;
        ShowNext();
    }

    public override void Hide()
    {
        PutAway();
        Node.IsOn = true;
        base.Hide();
    }

    /// What was shown flies into the book.
    void PutAway()
    {
        if (needShowCollAnim && tarStuffConfigModel is not null) GameUI.Instance.handbookBtn?.CollectHBPiece(stuffSR);
        needShowCollAnim = true;
        appearing?.Stop();
        cdHide.StopCD();
        effectTf.KillTweens();
        stuffSR.Node.KillTweens();
        effectTf.LocalScale = stuffSR.Node.LocalScale = default;
        if (stuffEntity is not null && stuffEntity.Node.IsInside(Node)) SpawnManager.Instance.MyDestory(stuffEntity, true);
        (stuffEntity, tarStuffConfigModel) = (null, null);
    }
}
