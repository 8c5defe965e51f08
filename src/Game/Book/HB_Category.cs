/*
 * Lays out one tab of the collection book as pages that share the same few cards. Init copies the
 * cards, reads the rows of the tab's title and joins the book's events, so titleType has to be set
 * before it. From then on a switch of title turns the tab on or off, and a tab turned on redraws
 * the page remembered for it in UI_HandBook.pageIndexDic.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// A row of the collection book, and what the child knows of it.
public sealed record HBCardDetail(HandBookConfigModel configModel, HBCollectData? collectData);

/// A tab of cards, four to a page.
[NeedsChild("header/headerText"), NeedsChild("pageNumText"), NeedsChild("cardGrid")]
public sealed class HB_Category : Component, IHB_Category
{
    public const int cardCount = 4;

    readonly List<HB_Card> cards = [];
    List<HBCardDetail> cardDetails = [];
    Text pageNumText = null!;

    public TitleType titleType { get; set; }
    public int allPageCount { get; private set; }
    /// Shown in place of what is still to be found.
    public string defPreSpr { get; private set; } = "";
    public bool HasNews => cardDetails.Exists(detail => detail.collectData is { isRead: false });

    static UI_HandBook Book => UI_HandBook.Instance!;

    public void Init()
    {
        pageNumText = Node.Part<Text>("pageNumText");
        ReadRows();
        var card = titleType switch { TitleType.magicProp => Book.cardPanel_prop, TitleType.food => Book.cardPanel_food, _ => Book.cardPanel_chara };
        foreach (var place in Node.Child("cardGrid")!.Children.Take(cardCount)) cards.Add(card!.Copy(place).Get<HB_Card>()!);
        foreach (var one in cards) one.Init(this);
        Book.onSwitchTitle += OnSwitchTitle;
        Book.onCloseHandBook += OnCloseHandBook;
    }

    /// The first row is no entry: it tells the tab's name and what stands for things not found.
    void ReadRows()
    {
        // ToDictionary throws on a repeated key, so only the first entry of each base id is kept.
        var found = SaveManager.Instance.DataInfo.collectHBInfo.DistinctBy(entry => entry.tarBaseId).ToDictionary(entry => entry.tarBaseId);
        var rows = UI_HandBook.handBookConfigModels.Where(row => row.belongTitle == titleType).OrderBy(row => row.sortIndex).ToList();
        (Node.Part<Text>("header/headerText").Words, defPreSpr) = (rows[0].name_en, rows[0].previewSprName);
        // A row without a saved entry gets null as its collectData, which HasNews does not count
        // as news.
        cardDetails = rows[1..].ConvertAll(row => new HBCardDetail(row, found.GetValueOrDefault(row.tarBaseId)));
        // Rounds up: 9 cards give (9 + 3) / 4 = 3 pages, 8 give 2.
        allPageCount = (cardDetails.Count + cardCount - 1) / cardCount;
    }

    void OnSwitchTitle(TitleType titleType)
    {
        Node.IsOn = titleType == this.titleType;
        if (Node.IsOn) SwitchAddPage(0);
    }

    void OnCloseHandBook() => cards.ForEach(card => card.ResetCard());

    public void SwitchAddPage(int addPageCount) => SwitchToPage(UI_HandBook.pageIndexDic.GetValueOrDefault(titleType) + addPageCount);

    public void SwitchToPage(int tarPageIndex)
    {
        cards.ForEach(card => card.ResetCard());
        // Of 3 pages, 3 becomes 0 and -1 becomes 2. Wrap goes round once only, so the target must
        // lie less than a full round outside.
        var page = UI_HandBook.pageIndexDic[titleType] = Wrap(tarPageIndex, allPageCount);
        pageNumText.Words = FormattableString.Invariant($"{page + 1} / {allPageCount}");
        foreach (var (i, card) in cards.Index())
        {
            // With 9 cards, page index 2 shows card 8 in the first place and turns off the other
            // three.
            card.Node.IsOn = page * cardCount + i < cardDetails.Count;
            if (card.Node.IsOn) card.SetCardData(cardDetails[page * cardCount + i]);
        }
    }

    /// Past the last page comes the first.
    public static int Wrap(int page, int count) => page < 0 ? page + count : page >= count ? page - count : page;
}
