/*
 * Shows the little fairies as a paged guide: page 0 is the explanation, and each later page fills
 * up to four card copies with rows from Ho_CaptureVessel. InitAll loads the rows and makes the
 * cards, Show redraws the page last seen, and the arrows go through SwitchPage, which does the
 * drawing. The page number is static, so it outlives the instance and goes back to 0 when
 * Theatre.Opening fires.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// The guide to the little fairies, four to a page. The page before them tells how one is caught.
[NeedsChild("card_template"), NeedsChild("panel/cardGrid"), NeedsChild("panel/page0"), NeedsChild("panel/pageNumText")]
public sealed class UI_CaptureFairyGuide : UIBase
{
    public const int pageCardCount = 4;

    static UI_CaptureFairyGuide? _instance;
    /// It opens where it was closed, until the game ends.
    static int pageIndex;

    static UI_CaptureFairyGuide() => Theatre.Opening += () => (_instance, pageIndex) = (null, 0);

    public static UI_CaptureFairyGuide? Instance => _instance is { IsGone: false } ? _instance : _instance = Scene.Find<UI_CaptureFairyGuide>();

    readonly List<CG_Card> cards = [];
    List<HandBookConfigModel> guideConfigModels = [];
    Text pageNumText = null!;
    Node page0 = null!;
    Grid cardGrid = null!;

    /// <summary>
    /// Rounds up and adds the explaining page: 9 rows give (9 + 3) / 4 + 1 = 4. Without rows it is
    /// still 1, so the modulo in SwitchPage never meets a zero.
    /// </summary>
    int allPageCount => (guideConfigModels.Count + pageCardCount - 1) / pageCardCount + 1;

    public override void InitAll()
    {
        base.InitAll();
        (pageNumText, page0, cardGrid) = (panelTf.Part<Text>("pageNumText"), panelTf.Child("page0")!, panelTf.Part<Grid>("cardGrid"));
        guideConfigModels = Ho_CaptureVessel.LittleFairyRows();
        for (var i = 0; i < pageCardCount; i++) cards.Add(Node.Child("card_template")!.Copy(cardGrid.Node).Get<CG_Card>()!);
        cards.ForEach(card => card.Init());
        FindButton("lBtn", () => SwitchPage(-1));
        FindButton("rBtn", () => SwitchPage(1));
        FindButton("backBtn", CloseThis);
    }

    public override void Show(object[] args)
    {
        base.Show(args);
        SwitchPage(0);
    }

    public override void Hide()
    {
        base.Hide();
        _instance = null;
    }

    /// Beyond the last page lies the first.
    public void SwitchPage(int addPage)
    {
        // Adding the count first keeps a step to the left from going negative: from page 0 of 4,
        // (0 - 1 + 4) % 4 = 3.
        pageIndex = (pageIndex + addPage + allPageCount) % allPageCount;
        pageNumText.Words = $"{pageIndex + 1} / {allPageCount}";
        page0.IsOn = pageIndex == 0;
        foreach (var (i, card) in cards.Index())
        {
            card.ResetCard();
            // Page 1 starts at row 0. With 9 rows, the second card of page 3 asks for row 9, gets
            // null and is switched off.
            var row = pageIndex == 0 ? null : guideConfigModels.ElementAtOrDefault((pageIndex - 1) * pageCardCount + i);
            card.Node.IsOn = row is not null;
            if (row is not null) card.SetCardData(row);
        }
        cardGrid.Arrange();
    }
}
