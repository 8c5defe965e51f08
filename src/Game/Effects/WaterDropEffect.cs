using Mossmere.Stage;

namespace Mossmere.Game;

/// The splash of a thing that falls into water, which gives it its place among the others.
public sealed class WaterDropEffect : Effect
{
    public SortGroup? sortingGroup => Node.Get<SortGroup>();

    public override void OnCollect()
    {
        base.OnCollect();
        if (sortingGroup is { } group) group.Order = 0;
    }
}
