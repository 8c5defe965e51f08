using Mossmere.Stage;

namespace Mossmere.Game;

/// The tab of the rooms: a page for each room that hides pieces. What was found waits on the tray until the child lays it on its shape.
/// Each page keeps what the child has painted on it, in a file of its own.
[NeedsChild("roomThumb"), NeedsChild("roomFrame"), NeedsChild("headerText"), NeedsChild("pageNumText"), NeedsChild("roomCardPar"), NeedsChild("roomBan"), NeedsChild("penPanel")]
public sealed class HB_Category_Room : Component, IHB_Category
{
    Sprite roomThumbSR = null!, _frame = null!;
    Text headerText = null!, pageNumText = null!;
    List<HB_RoomCard> roomCards = [];
    HB_RoomBan roomBan = null!;
    PenPanel penPanel = null!;
    /// The painting of the page that is shown. A window closed over the open book keeps it, too.
    Unfinished? _painting;

    public TitleType titleType { get; set; } = TitleType.room;
    public int allPageCount => roomCards.Count;
    public bool HasNews => roomCards.Exists(card => card.puzzleDetails.Exists(detail => !detail.collectData.isRead));

    static UI_HandBook Book => UI_HandBook.Instance!;

    public void Init()
    {
        (roomThumbSR, _frame) = (Node.Part<Sprite>("roomThumb"), Node.Part<Sprite>("roomFrame"));
        (headerText, pageNumText) = (Node.Part<Text>("headerText"), Node.Part<Text>("pageNumText"));
        (roomCards, roomBan) = (Node.Child("roomCardPar")!.GetAllBelow<HB_RoomCard>(inactiveToo: true), Node.Part<HB_RoomBan>("roomBan"));
        Book.onSwitchTitle += OnSwitchTitle;
        Book.onCloseHandBook += LeavePage;
        roomCards.ForEach(card => card.Init(roomBan));
        roomBan.Init();
        penPanel = Node.Part<PenPanel>("penPanel");
        penPanel.Init();
    }

    /// The page of the room that a piece is hidden in; -1 = none.
    public int PageOf(HBRoomPuzzleType piece) => roomCards.FindIndex(card => piece.ToString().Contains(card.Node.Name));

    void OnSwitchTitle(TitleType titleType)
    {
        Node.IsOn = titleType == this.titleType;
        if (Node.IsOn) SwitchAddPage(0);
        else LeavePage();
    }

    void LeavePage()
    {
        roomBan.ResetBan();
        if (_painting is null) return;
        _painting.Dispose();
        _painting = null;
        SavePainting();
    }

    string PaintingFile => FormattableString.Invariant($"HB_room{UI_HandBook.pageIndexDic[titleType]}{MyConst.imageFileExtension}");

    void SavePainting() => penPanel.SaveImage(PaintingFile);

    public void SwitchAddPage(int addPage) => SwitchToPage(UI_HandBook.pageIndexDic.GetValueOrDefault(titleType) + addPage);

    public void SwitchToPage(int tarPageIndex)
    {
        LeavePage();
        var page = UI_HandBook.pageIndexDic[titleType] = HB_Category.Wrap(tarPageIndex, allPageCount);
        var room = roomCards[page];
        foreach (var card in roomCards) card.Node.IsOn = card == room;
        (roomThumbSR.Picture, _frame.Picture) = (room.roomThumbSpr, room.frameSpr);
        Portrait.Fit(roomThumbSR, _frame.Node.LocalPosition.Flat(), roomThumbSR.Node.Get<Frame>()!.Size);
        (headerText.Words, headerText.Size) = (room.headerStr_en, room.headFontSize_en);
        pageNumText.Words = FormattableString.Invariant($"{page + 1} / {allPageCount}");
        room.ShowPlaced();
        roomBan.SetBanData(room.puzzleDetails);
        penPanel.LoadImage(PaintingFile);
        _painting = FinishNow.Register(SavePainting);
    }
}
