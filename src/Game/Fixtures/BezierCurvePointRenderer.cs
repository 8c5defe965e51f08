using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A rope, string or strap: draws a line as a smooth curve from the first of some objects to the last, drawn towards those between, wherever they go.
[NeedsComponent(typeof(Line))]
public sealed class BezierCurvePointRenderer : Component
{
    public List<Node> positions = [];
    /// Into how many pieces the curve is cut.
    public int vertexCount = 10;
    /// None = the line on the same object.
    public Line? lineRenderer;

    readonly List<Vector2> pointList = [];

    protected override void OnEnabled()
    {
        lineRenderer ??= Node.Get<Line>()!;
        (lineRenderer.InWorld, lineRenderer.Points) = (true, pointList);
        OnLate();
    }

    protected override void OnLate()
    {
        pointList.Clear();
        if (positions.Count == 0) return;
        Span<Vector2> points = stackalloc Vector2[positions.Count];
        for (var i = 0; i < points.Length; i++) points[i] = positions[i].Position.Flat();
        var step = 1f / Math.Max(1, vertexCount);
        for (var t = 0f; t <= 1; t += step) pointList.Add(UnlimitBezierCurve(points, t));
        pointList.Add(points[^1]);
    }

    /// Where the curve of any number of points is at a share of its way.
    public static Vector2 UnlimitBezierCurve(ReadOnlySpan<Vector2> trans, float t)
    {
        t = Math.Clamp(t, 0, 1);
        Span<Vector2> points = stackalloc Vector2[trans.Length];
        trans.CopyTo(points);
        for (var last = points.Length - 1; last > 0; last--)
            for (var i = 0; i < last; i++) points[i] = Vector2.Lerp(points[i], points[i + 1], t);
        return points[0];
    }
}
