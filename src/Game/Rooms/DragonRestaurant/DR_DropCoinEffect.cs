using Mossmere.Stage;

namespace Mossmere.Game;

/// A coin that drops and is gone.
public sealed class DR_DropCoinEffect : Effect, ISortingOrder
{
    SortGroup? this_SG;
    Drawable? this_SR;

    public override void InitAll()
    {
        (this_SG, this_SR) = (Node.Get<SortGroup>(), Node.Get<Drawable>());
        base.InitAll();
    }

    public int ThisSortingOrder
    {
        get => this_SG?.Order ?? this_SR?.Order ?? 0;
        set
        {
            if (this_SG is not null) this_SG.Order = value;
            else if (this_SR is not null) this_SR.Order = value;
        }
    }
}
