using Mossmere.Stage;

namespace Mossmere.Game;

/// The tab of the rooms: a page for each room that hides pieces. What was found waits on the tray until the child lays it on its shape.
[NeedsChild("roomThumb"), NeedsChild("roomFrame"), NeedsChild("headerText"), NeedsChild("pageNumText"), NeedsChild("roomCardPar"), NeedsChild("roomBan")]
public sealed class HB_Category_Room : Component, IHB_Category
{
    Sprite roomThumbSR = null!, _frame = null!;
    Text headerText = null!, pageNumText = null!;
    List<HB_RoomCard> roomCards = [];
    HB_RoomBan roomBan = null!;

    public TitleType titleType { get; set; } = TitleType.room;
    public int allPageCount => roomCards.Count;
    public bool HasNews => roomCards.Exists(card => card.puzzleDetails.Exists(detail => !detail.collectData.isRead));

    static UI_HandBook Book => UI_HandBook.Instance!;

    public void Init()
    {
        (roomThumbSR, _frame) = (Node.Child("roomThumb")!.Get<Sprite>()!, Node.Child("roomFrame")!.Get<Sprite>()!);
        (headerText, pageNumText) = (Node.Child("headerText")!.Get<Text>()!, Node.Child("pageNumText")!.Get<Text>()!);
        (roomCards, roomBan) = (Node.Child("roomCardPar")!.GetAllBelow<HB_RoomCard>(inactiveToo: true), Node.Child("roomBan")!.Get<HB_RoomBan>()!);
        Book.onSwitchTitle += OnSwitchTitle;
        Book.onCloseHandBook += roomBan.ResetBan;
        roomCards.ForEach(card => card.Init(roomBan));
        roomBan.Init();
    }

    /// The page of the room that a piece is hidden in; -1 = none.
    public int PageOf(HBRoomPuzzleType piece) => roomCards.FindIndex(card => piece.ToString().Contains(card.Node.Name));

    void OnSwitchTitle(TitleType titleType)
    {
        Node.IsOn = titleType == this.titleType;
        if (Node.IsOn) SwitchAddPage(0);
        else roomBan.ResetBan();
    }

    public void SwitchAddPage(int addPage) => SwitchToPage(UI_HandBook.pageIndexDic.GetValueOrDefault(titleType) + addPage);

    public void SwitchToPage(int tarPageIndex)
    {
        var page = UI_HandBook.pageIndexDic[titleType] = HB_Category.Wrap(tarPageIndex, allPageCount);
        var room = roomCards[page];
        roomBan.ResetBan();
        foreach (var card in roomCards) card.Node.IsOn = card == room;
        (roomThumbSR.Picture, _frame.Picture) = (room.roomThumbSpr, room.frameSpr);
        Portrait.Fit(roomThumbSR, _frame.Node.LocalPosition.Flat(), roomThumbSR.Node.Get<Frame>()!.Size);
        (headerText.Words, headerText.Size) = (room.headerStr_en, room.headFontSize_en);
        pageNumText.Words = FormattableString.Invariant($"{page + 1} / {allPageCount}");
        room.ShowPlaced();
        roomBan.SetBanData(room.puzzleDetails);
    }
}
