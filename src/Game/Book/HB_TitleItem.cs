/*
 * Runs a bookmark of the collection book. A click only raises the book's onSwitchTitle; the
 * bookmarks and the tabs listen to it and each compares the title with its own. The unread mark is
 * worked out in Init and again whenever onReadedCard is raised. Init looks up its page in
 * Book.categorys, so the pages must be listed there with their titles by then.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// A bookmark that opens its tab. It shows whether something new waits there.
[NeedsChild("unreadMark"), NeedsComponent(typeof(Button)), NeedsComponent(typeof(Sprite))]
public class HB_TitleItem : Component
{
    Sprite _picture = null!;

    public TitleType titleType;

    protected Node unreadMark { get; private set; } = null!;
    public Button btn { get; private set; } = null!;
    public string seleSpr { get; private set; } = "";
    public string unseleSpr { get; private set; } = "";
    protected IHB_Category tarPage { get; private set; } = null!;

    static UI_HandBook Book => UI_HandBook.Instance!;

    public void Init()
    {
        (unreadMark, btn, _picture) = (Node.Child("unreadMark")!, Node.Get<Button>()!, Node.Get<Sprite>()!);
        (seleSpr, unseleSpr) = ($"{Book.spriteAtlas}/title_{titleType}_sele", _picture.Picture);
        // Find gives null when no page has this title; the mark then stays off, since null matches
        // neither pattern in RefMark.
        tarPage = Book.categorys.Find(page => page.titleType == titleType)!;
        btn.Clicked += Click;
        Book.onSwitchTitle += OnSwitchTitle;
        Book.onReadedCard += RefMark;
        RefMark();
    }

    void Click()
    {
        MyAnalytics.LogEvent($"图鉴{NameInLog}标签页的点击次数");
        DontDestory.Instance.PlayClickSound();
        SwitchTitle();
    }

    string NameInLog => titleType switch
    {
        TitleType.humanLike => "人物", TitleType.fairy => "精灵", TitleType.animal => "动物", TitleType.magicProp => "道具", TitleType.food => "食物", _ => "场景",
    };

    /// <summary>
    /// Opens the tab without the sound and the log entry of a click.
    /// </summary>
    public void SwitchTitle() => Book.onSwitchTitle.Raise(titleType);

    public void OnSwitchTitle(TitleType titleType)
    {
        var isOpen = titleType == this.titleType;
        Node.SetParent(isOpen ? Book.titlePar_sele : Book.titlePar_Unsele);
        _picture.Picture = isOpen ? seleSpr : unseleSpr;
    }

    public virtual void RefMark() => unreadMark.IsOn = tarPage is HB_Category { HasNews: true };
}

/// The bookmark of the rooms.
public sealed class HB_TitleItem_Room : HB_TitleItem
{
    /// <summary>
    /// HB_Category_Room is not an HB_Category, so the inherited test would be false for it whatever
    /// is unread.
    /// </summary>
    public override void RefMark() => unreadMark.IsOn = tarPage is HB_Category_Room { HasNews: true };
}
