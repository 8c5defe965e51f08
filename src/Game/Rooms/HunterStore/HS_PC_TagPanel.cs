/*
 * Shows one page of stickers at a time and leafs through the pages in a ring. Init makes each
 * sticker known to this panel, wires both arrows and shows the page at nowPageIndex; each later
 * tap goes through Turn, which moves that index and lets ShowPage switch the pages to match it.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// Pages full of stickers.
[NeedsChild("lBtn"), NeedsChild("rBtn"), NeedsChild("tagBanLeftPoint")]
public sealed class HS_PC_TagPanel : Component
{
    public List<Node> pages = [];

    int nowPageIndex;

    public UI_PostCard postCard { get; private set; } = null!;
    /// Left of it a sticker comes off its page.
    public Node tagBanLeftPoint { get; private set; } = null!;

    public void Init(UI_PostCard postCard)
    {
        this.postCard = postCard;
        tagBanLeftPoint = Node.Child("tagBanLeftPoint")!;
        foreach (var sticker in pages.SelectMany(page => page.GetAllBelow<HS_PC_BanStickerItem>(inactiveToo: true))) sticker.Init(this);
        HS_PC_SwitchImg.Arrow(Node.Child("lBtn")!, LBtnClick);
        HS_PC_SwitchImg.Arrow(Node.Child("rBtn")!, RBtnClick);
        ShowPage();
    }

    public void LBtnClick() => Turn(pages.Count - 1);
    public void RBtnClick() => Turn(1);

    /// <summary>
    /// Back is forward by one less than the number of pages, which keeps the index from going below
    /// zero: of 3 pages, 0 turns to (0 + 2) % 3 = 2. It needs at least one page.
    /// </summary>
    void Turn(int by)
    {
        nowPageIndex = (nowPageIndex + by) % pages.Count;
        ShowPage();
    }

    void ShowPage()
    {
        foreach (var (index, page) in pages.Index()) page.IsOn = index == nowPageIndex;
    }
}
