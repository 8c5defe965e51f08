namespace Mossmere.Stage;

/// Makes everything below sort as one thing, at this order among the group's own siblings. Groups nest.
public sealed class SortGroup : Component
{
    public int Order { get; set; }
    /// Leaves the group above it, to lie behind that and behind whatever stands beside that equally near: wings never hide a neighbour's face.
    public bool IsBackdrop { get; set; }
    /// Leaves all groups above it: buttons beside a figure are not hidden by what the figure stands behind.
    public bool IsFree { get; set; }
}
