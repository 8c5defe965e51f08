using System.Numerics;
using Mossmere.Workshop;
using SkiaSharp;

namespace Mossmere.Stage.Tests;

/// A small scene before one camera, drawn without a window. The screen is 19.2 by 10.8 units around 0 0.
public abstract class DrawnScene : IDisposable
{
    protected static readonly Color Red = new(1, 0, 0), Green = new(0, 1, 0), Blue = new(0, 0, 1), Black = new(0, 0, 0);

    readonly FreshStage _stage = new();
    readonly LogLines _errors = new();

    protected DrawnScene() => Camera = new Node("Camera").Add<Camera>();

    protected Camera Camera { get; }
    protected IReadOnlyList<string> Errors => _errors;

    public void Dispose()
    {
        _errors.Dispose();
        _stage.Dispose();
        GC.SuppressFinalize(this);
    }

    /// A coloured square of that many units.
    protected static Patch Square(Color color, float x = 0, float y = 0, float size = 2, Node? parent = null)
    {
        var node = new Node("square", parent) { LocalPosition = new(x, y, 0) };
        var patch = node.Add<Patch>();
        (patch.Size, patch.Tint) = (new(size * 100), color);
        return patch;
    }

    /// The colours seen at points of the world, as the scene is now.
    protected static Color[] SeenAt(params Vector2[] points)
    {
        using var image = Painter.Take(480, 270);
        using var pixels = SKBitmap.FromImage(image);
        return [.. points.Select(point => Color.From(pixels.GetPixel((int)(240 + point.X * 25), (int)(135 - point.Y * 25))))];
    }

    protected static Color Seen(float x, float y) => SeenAt(new Vector2(x, y))[0];
}
