/*
 * Walks the scene's tree and keeps what the given cameras see, sorted for drawing. Gather empties
 * the lists, goes down from each root handing on sort group, cut and waterline, then sorts; Count
 * and the indexer read the result in drawing order. Entries point into Cuts by index, so both hold
 * only until the next Gather.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Mossmere.Stage;

/// All that some of the cameras see, back to front. Made anew for every picture, in lists that are kept.
sealed class DrawList
{
    /// Cuts off what is drawn below it, within the next one above; Above = -1 for none.
    public readonly record struct Cut(int Above, Matrix3x2 Plane, Bounds Opening);

    public readonly record struct Entry(Drawable Drawable, Bounds Bounds, int Cut, Waterline? Water);

    /// <summary>
    /// Compares two entries by their sort units. Sorting a span may swap equal items, so ties go by
    /// entry index, the order of the walk: of 4 and 7, 4 comes first.
    /// </summary>
    readonly struct Sorter(List<SortUnit> units, List<int> unitOf) : IComparer<int>
    {
        public int Compare(int a, int b)
        {
            var order = SortUnit.Compare(CollectionsMarshal.AsSpan(units), unitOf[a], unitOf[b]);
            return order != 0 ? order : a.CompareTo(b);
        }
    }

    readonly List<Entry> _entries = [];
    readonly List<SortUnit> _units = [];
    /// <summary>
    /// Runs beside _entries: entry i has unit _unitOf[i]. The two indexes differ once a group has
    /// added a unit of its own.
    /// </summary>
    readonly List<int> _unitOf = [];
    readonly List<int> _order = [];
    readonly List<Cut> _cuts = [];
    readonly List<Mask> _masks = [];
    readonly HashSet<Drawable> _faulty = [];
    IReadOnlyList<Camera> _cameras = [];

    public int Count => _order.Count;
    public Entry this[int place] => _entries[_order[place]];
    public IReadOnlyList<Cut> Cuts => _cuts;
    public IReadOnlyList<Mask> Masks => _masks;
    /// Active, but out of every camera's view.
    public List<Drawable> Beyond { get; } = [];

    public void Gather(IReadOnlyList<Camera> cameras)
    {
        _cameras = cameras;
        _entries.Clear();
        _units.Clear();
        _unitOf.Clear();
        _order.Clear();
        _cuts.Clear();
        _masks.Clear();
        Beyond.Clear();
        for (var i = 0; i < Scene.Roots.Count; i++) Gather(Scene.Roots[i], -1, -1, null);
        for (var i = 0; i < _entries.Count; i++) _order.Add(i);
        CollectionsMarshal.AsSpan(_order).Sort(new Sorter(_units, _unitOf));
    }

    /// <summary>
    /// Group, cut and water are this call's own copies, so what a node changes reaches its
    /// drawables and children but not its siblings.
    /// </summary>
    void Gather(Node node, int group, int cut, Waterline? water)
    {
        if (!node.IsActive) return;
        var components = node.ComponentsNow;
        if (SortUnit.GroupAt(node) is { } begun) group = Add(SortUnit.Of(CollectionsMarshal.AsSpan(_units), group, begun));
        foreach (var component in components)
        {
            if (!component.IsOn)
            {
                // A canvas that is off takes the node's drawables and all children with it; other
                // components that are off are only passed over.
                if (component is Canvas) return;
                continue;
            }
            if (component is Mask mask) _masks.Add(mask);
            else if (component is Waterline line) water = line;
            else if (component is IClips clip)
            {
                // Cuts chain upwards: two clips on one node with none above get Above -1 and 0,
                // and its drawables take the second.
                _cuts.Add(new(cut, node.WorldPose.Plane, clip.Opening));
                cut = _cuts.Count - 1;
            }
        }
        // A second pass, so that a clip or waterline also holds for drawables listed before it on
        // the node.
        foreach (var component in components)
            if (component is Drawable { IsOn: true, Tint.A: > 0 } drawable && BoundsOf(drawable) is { } bounds)
                if (IsInView(node.Layer, bounds))
                {
                    _entries.Add(new(drawable, bounds, cut, water));
                    _unitOf.Add(Add(new(CollectionsMarshal.AsSpan(_units), group, node, drawable.Order)));
                }
                else Beyond.Add(drawable);
        foreach (var child in node.ChildrenNow) Gather(child, group, cut, water);
    }

    /// None for a drawable that fails; the others are drawn all the same.
    Bounds? BoundsOf(Drawable drawable)
    {
        try { return drawable.Bounds; }
        catch (Exception fault)
        {
            // Gather does not empty _faulty, so a drawable that fails in every frame is logged
            // once.
            if (_faulty.Add(drawable)) Log.Fault(fault, drawable.Node.Path);
            return null;
        }
    }

    int Add(in SortUnit unit)
    {
        _units.Add(unit);
        return _units.Count - 1;
    }

    /// <summary>
    /// A covered camera counts as seeing nothing, so what only it would show lands in Beyond, where
    /// Brush.LookBeyond finds it.
    /// </summary>
    bool IsInView(int layer, Bounds bounds)
    {
        for (var i = 0; i < _cameras.Count; i++)
            if (!_cameras[i].IsCovered && _cameras[i].Shows(layer) && _cameras[i].View.Overlaps(bounds)) return true;
        return false;
    }
}
