using Mossmere.Stage;

namespace Mossmere.Game;

/// The open collection book: six tabs, each with pages to turn. It is made anew at every opening, from what has been recorded.
[NeedsChild("panel/titles_sele"), NeedsChild("panel/titles_unsele"), NeedsChild("panel/pages"), NeedsChild("panel/roomPage"), NeedsChild("backBtn")]
public sealed partial class UI_HandBook : UIBase
{
    static UI_HandBook? _instance;

    /// The open tab, and the page each tab is open at: the book opens where it was closed, until the game ends.
    public static TitleType nowTitleType { get; private set; }
    public static Dictionary<TitleType, int> pageIndexDic { get; } = [];

    /// The open one.
    public static UI_HandBook? Instance => _instance is { IsGone: false } ? _instance : _instance = Scene.Find<UI_HandBook>();

    /// The folder of the book's own pictures.
    public string spriteAtlas = "";
    /// What cards and pages are copied from.
    public Node? cardPanel_chara, cardPanel_prop, cardPanel_food, pageObj;
    public EBook? eBook;

    public Node titlePar_sele { get; private set; } = null!;
    public Node titlePar_Unsele { get; private set; } = null!;
    public List<HB_TitleItem> titleItems { get; } = [];
    /// In the order of the tabs.
    public List<IHB_Category> categorys { get; } = [];
    public IHB_Category nowCategory => categorys.Find(page => page.titleType == nowTitleType)!;

    public Action<TitleType>? onSwitchTitle;
    /// Something new has been seen.
    public Action? onReadedCard;
    public Action? onShowHandBook, onCloseHandBook;

    public override void InitAll()
    {
        base.InitAll();
        _instance = this;
        (titlePar_sele, titlePar_Unsele) = (panelTf.Child("titles_sele")!, panelTf.Child("titles_unsele")!);
        // Before the pages hear of it.
        onSwitchTitle += title => nowTitleType = title;
        onSwitchTitle += _ => eBook!.ForgetTurn();
        MakePages();
        foreach (var title in titlePar_Unsele.Children.ToArray()) titleItems.Add(title.Get<HB_TitleItem>()!);
        foreach (var title in titleItems) title.Init();
        FindButton("lBtn", () => Flip(-1, "图鉴左翻页按钮的点击次数"));
        FindButton("rBtn", () => Flip(1, "图鉴右翻页按钮的点击次数"));
        FindButton("backBtn", BackClick);
        eBook!.onFlipFin += step => { if (step != 0) nowCategory.SwitchAddPage(step); };
    }

    void MakePages()
    {
        var pages = panelTf.Child("pages")!;
        for (var title = TitleType.humanLike; title <= TitleType.food; title++)
        {
            var page = pageObj!.Copy(pages);
            page.LocalPosition = default;
            page.IsOn = true;
            categorys.Add(page.Get<HB_Category>()!);
            categorys[^1].titleType = title;
        }
        categorys.Add(panelTf.Part<HB_Category_Room>("roomPage"));
        foreach (var page in categorys) page.Init();
    }

    void Flip(int step, string name)
    {
        MyAnalytics.LogEvent(name);
        eBook!.DoFlip(step);
    }

    void BackClick()
    {
        MyAnalytics.LogEvent("图鉴返回按钮的点击次数");
        CloseThis();
    }

    /// Where it was closed; or at a thing, by its base id, or at the room of a hidden piece.
    public override void Show(object[] args)
    {
        base.Show(args);
        onShowHandBook.Raise();
        AudioManager.Instance.PlayVoice(SoundType.c_openHandBook);
        if (args is [int baseId] && handBookConfigModels.Find(row => row.tarBaseId == baseId) is { } row) OpenAt(row.belongTitle, row.sortIndex / HB_Category.cardCount);
        else if (args is [HBRoomPuzzleType piece]) OpenAt(TitleType.room, categorys.OfType<HB_Category_Room>().Single().PageOf(piece));
        onSwitchTitle.Raise(nowTitleType);
    }

    static void OpenAt(TitleType title, int page) => (nowTitleType, pageIndexDic[title]) = (title, page);

    /// What is still in a finger is laid down before all is stored.
    public override void Hide()
    {
        onCloseHandBook.Raise();
        SaveManager.Instance.SaveMyDataInfo();
        EventManager.Instance.Send(EventID.onCloseHandBook);
        _instance = null;
        SpawnManager.Instance.MyDestory(this, true);
    }
}
