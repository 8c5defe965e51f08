using System.Numerics;

namespace Mossmere.Stage;

/// A line through points, with round ends.
public sealed class Line : Drawable
{
    public List<Vector2> Points { get; } = [];
    public bool InWorld { get; set; }
    /// In units.
    public float Width { get; set; } = 0.1f;
    public Color Start { get; set; } = Color.White;
    public Color End { get; set; } = Color.White;
    /// Along the line, instead of Start and End.
    public List<Color> Gradient { get; set; } = [];
    public bool Closed { get; set; }

    public override Bounds Bounds => throw new NotImplementedException();
    protected internal override void Draw(Brush brush) => throw new NotImplementedException();
}
