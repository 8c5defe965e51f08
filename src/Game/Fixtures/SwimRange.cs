using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Where fish swim: an outline of markers, in which points are drawn at random.
public abstract class SwimRange : Component
{
    const int Draws = 200;

    /// The outline's corners.
    public List<Node> range_Tfs = [];
    /// Opposite corners of the box in which points are drawn.
    public Node? lRangePoint, rRangePoint;

    protected abstract Vector2 PlaceOf(Node marker);
    protected abstract IReadOnlyList<Vector2> Outline { get; }

    public bool Contains(Vector3 place) => MyHelper.IsInPolygon(place, Outline);

    /// Markers that enclose nothing of the box give their first corner.
    protected Vector3 Draw()
    {
        var (one, other, outline) = (PlaceOf(lRangePoint ?? Node), PlaceOf(rRangePoint ?? Node), Outline);
        for (var i = 0; i < Draws; i++)
        {
            var point = new Vector3(Chance.Between(one.X, other.X), Chance.Between(one.Y, other.Y), 0);
            if (MyHelper.IsInPolygon(point, outline)) return point;
        }
        Log.Error("there is hardly any room to swim", Node.Path);
        return (outline.Count > 0 ? outline[0] : one).At(0);
    }
}

/// For toy fish, wherever they hang: its markers count where they are in the world.
public sealed class FishMoveRange : SwimRange
{
    protected override Vector2 PlaceOf(Node marker) => marker.Position.Flat();
    protected override IReadOnlyList<Vector2> Outline => range_Tfs.ConvertAll(PlaceOf);

    public Vector3 GetNextPoint_World() => Draw();
    public Vector3 GetNextPoint_Local(Node parent) => GetNextPoint_World() - parent.Position;
}

/// For scenery fish that hang beside its markers.
public sealed class Port_FishMoveRange : SwimRange
{
    public List<Vector2> range_V3s { get; private set; } = [];

    protected override Vector2 PlaceOf(Node marker) => marker.LocalPosition.Flat();

    protected override IReadOnlyList<Vector2> Outline
    {
        get
        {
            if (range_V3s.Count == 0) InitPos();
            return range_V3s;
        }
    }

    public void InitPos() => range_V3s = range_Tfs.ConvertAll(PlaceOf);
    public Vector3 GetNextPoint() => Draw();
}
