using Mossmere.Stage;

namespace Mossmere.Game;

/// What the drawer knows of a thing.
public sealed class InBagBanStuffData
{
    public Id id = Id.None;
    /// In units.
    public float width;
    /// Its size in the drawer.
    public float inBagScale = 1;
    /// Hangs in the middle of its case instead of standing in it.
    public bool isAlignCenter;
    public BagBanTitleType belongTitle;
    /// Above 0 it stacks with others of its kind, and stands for so many.
    public int count;
}

/// Can be kept in the drawer.
public interface IInBagBanStuff
{
    Node Node { get; }
    InBagBanStuffData stuffData { get; set; }
    void OnInBanShi();
    void OnOutBanShi();
}
