using Mossmere.Stage;

namespace Mossmere.Game;

/// A coin that drops and is gone.
public sealed class DR_DropCoinEffect : Effect, ISortingOrder
{
    public int ThisSortingOrder { get => Node.GetSortingOrder() ?? 0; set => Node.SetSortingOrder(value); }
}
