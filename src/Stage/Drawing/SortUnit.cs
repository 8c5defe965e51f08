namespace Mossmere.Stage;

/// Something that sorts as one: a drawable, or a group with all that is below it.
readonly struct SortUnit
{
    /// The group it is in, by its place in the list; -1 = none.
    readonly int _group;
    readonly int _level, _layer, _order;
    readonly float _depth;

    public SortUnit(ReadOnlySpan<SortUnit> units, int group, Node node, int order)
    {
        (_group, _level) = (group, group < 0 ? 0 : units[group]._level + 1);
        (_layer, _order, _depth) = (node.Layer, order, node.WorldPose.Depth);
    }

    /// A group, by what begins it.
    public static SortUnit Of(ReadOnlySpan<SortUnit> units, int above, Component group) => group switch
    {
        SortGroup { IsBackdrop: true } when above >= 0 => new(units[above]),
        SortGroup { IsFree: true } free => new(units, -1, group.Node, free.Order),
        SortGroup sorted => new(units, above, group.Node, sorted.Order),
        _ => new(units, above, group.Node, ((Canvas)group).Order),
    };

    /// The backdrop of a group: farther by more than what orders those who stand side by side.
    SortUnit(in SortUnit group)
    {
        const float behind = 0.01f;
        this = group;
        _depth += behind;
    }

    /// What begins a group at an object.
    public static Component? GroupAt(Node node)
    {
        foreach (var component in node.ComponentsNow)
            if (component is SortGroup { IsOn: true } or Canvas) return component;
        return null;
    }

    /// Above 0 when a is in front of b; 0 = their places in the tree decide.
    public static int Compare(ReadOnlySpan<SortUnit> units, int a, int b)
    {
        while (units[a]._level > units[b]._level) a = units[a]._group;
        while (units[b]._level > units[a]._level) b = units[b]._group;
        while (units[a]._group != units[b]._group) (a, b) = (units[a]._group, units[b]._group);
        ref readonly var one = ref units[a];
        ref readonly var other = ref units[b];
        if (one._layer != other._layer) return one._layer.CompareTo(other._layer);
        if (one._order != other._order) return one._order.CompareTo(other._order);
        return other._depth.CompareTo(one._depth);
    }
}
