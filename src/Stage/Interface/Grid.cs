/*
 * Lays out children on the first frame; later changes to them or to the settings show only after
 * another call to Arrange.
 */
using System.Numerics;

namespace Mossmere.Stage;

/// Sets its active children into columns and rows, from the upper left.
public sealed class Grid : Component
{
    public Vector2 Cell { get; set; } = new(100, 100);
    public Vector2 Gap { get; set; }
    /// 0 = all in one row.
    public int Columns { get; set; }

    public void Arrange()
    {
        var corner = Node.Get<Frame>()?.Local is { } frame ? new Vector2(frame.Min.X, frame.Max.Y) : default;
        var place = 0;
        foreach (var child in Node.Children)
        {
            if (!child.IsOn) continue;
            var (row, column) = Columns > 0 ? Math.DivRem(place, Columns) : (0, place);
            // Y points up, so rows go down by minus: with 3 columns, cells of 100 and gaps of 10,
            // place 4 lies at 160, -160 from the corner.
            var middle = corner + (new Vector2(column, -row) * (Cell + Gap) + new Vector2(Cell.X, -Cell.Y) / 2);
            child.LocalPosition = middle.At(child.LocalPosition.Z);
            place++;
        }
    }

    protected internal override void OnFirstFrame() => Arrange();
}
