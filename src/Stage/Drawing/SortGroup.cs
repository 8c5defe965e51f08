namespace Mossmere.Stage;

/// Makes everything below sort as one thing, at this order among the group's own siblings. Groups nest.
public sealed class SortGroup : Component
{
    public int Order { get; set; }
}
