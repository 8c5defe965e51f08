using System.Runtime.InteropServices;

namespace Mossmere.Stage;

/// Which of two objects is drawn in front, as the scene is at the call: camera, layer, nested group order, order, depth, place in the tree.
/// An object without a picture counts at its own place with order 0.
public static class DrawOrder
{
    static readonly List<SortUnit> _units = [];
    /// Whose groups the units are; none for the objects themselves.
    static readonly List<Node?> _owners = [];

    /// Above 0 when a is in front of b.
    public static int Compare(Node a, Node b)
    {
        if (a == b) return 0;
        var cameras = (Camera.Of(a)?.Depth ?? int.MinValue).CompareTo(Camera.Of(b)?.Depth ?? int.MinValue);
        if (cameras != 0) return cameras;
        _units.Clear();
        _owners.Clear();
        var (one, other) = (Add(a), Add(b));
        var order = SortUnit.Compare(CollectionsMarshal.AsSpan(_units), one, other);
        return order != 0 ? order : ComparePlaces(a, b);
    }

    static int Add(Node node)
    {
        var group = GroupAt(node);
        return Add(new(CollectionsMarshal.AsSpan(_units), group, node, node.Get<Drawable>()?.Order ?? 0), null);
    }

    static int Add(in SortUnit unit, Node? owner)
    {
        _units.Add(unit);
        _owners.Add(owner);
        return _units.Count - 1;
    }

    /// The nearest group at an object or above it.
    static int GroupAt(Node? node)
    {
        Component? group = null;
        while (node is not null && (group = SortUnit.GroupAt(node)) is null) node = node.Parent;
        if (node is null) return -1;
        var known = _owners.IndexOf(node);
        if (known >= 0) return known;
        var above = GroupAt(node.Parent);
        return Add(SortUnit.Of(CollectionsMarshal.AsSpan(_units), above, group!), node);
    }

    /// Parents lie behind their children, earlier siblings behind later ones.
    static int ComparePlaces(Node a, Node b)
    {
        var (one, other) = (Level(a), Level(b));
        var deeper = one.CompareTo(other);
        for (; one > other; one--) a = a.Parent!;
        for (; other > one; other--) b = b.Parent!;
        if (a == b) return deeper;
        while (a.Parent != b.Parent) (a, b) = (a.Parent!, b.Parent!);
        return a.Place.CompareTo(b.Place);
    }

    static int Level(Node node)
    {
        var level = 0;
        for (var above = node.Parent; above is not null; above = above.Parent) level++;
        return level;
    }
}
