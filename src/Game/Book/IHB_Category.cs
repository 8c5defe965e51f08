namespace Mossmere.Game;

/// What a tab of the collection book shows, page by page.
public interface IHB_Category
{
    TitleType titleType { get; set; }
    void Init();
    /// So many pages on from the present one; past the last comes the first.
    void SwitchAddPage(int addPage);
    void SwitchToPage(int tarPageIndex);
}
