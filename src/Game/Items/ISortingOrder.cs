namespace Mossmere.Game;

/// Has a draw order of its own.
public interface ISortingOrder
{
    int ThisSortingOrder { get; set; }
}
