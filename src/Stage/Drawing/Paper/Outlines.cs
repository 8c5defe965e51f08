/*
 * Builds the SKPath objects that pictures are painted, clipped and shaded with: from SVG path text
 * or a short name for it, from ellipses and from soft boxes. Moved and Mirrored derive a new path
 * and leave the one they are given as it was, so a caller can go on using both.
 */
using SkiaSharp;

namespace Mossmere.Stage;

/// The shapes that pictures are cut from.
static class Outlines
{
    /// These names may stand for a path.
    static readonly Dictionary<string, string> _named = new()
    {
        ["head"] = "M0-142C48-142 80-112 85-66C90-20 50 7 0 7C-50 7-90-20-85-66C-80-112-48-142 0-142Z",
        ["wide"] = "M0-134C46-134 76-110 85-72C100-22 58 8 0 8C-58 8-100-22-85-72C-76-110-46-134 0-134Z",
        ["chin"] = "M-40-100C-30-66 36-66 46-100Z",
        ["pebble"] = "M0-54C34-55 56-32 55 2C54 36 32 54-2 54C-36 54-56 34-55-2C-54-34-34-53 0-54Z",
    };

    /// <summary>
    /// These three go through Path, which reads _named, so they must stay below it: static fields
    /// are filled in the order they stand.
    /// </summary>
    public static readonly SKPath Seedling = Path("m0 0q-9-1-10-11q9 1 10 11q1-10 10-11q-1 10-10 11Zm-3-13q3-8 6 0q-3 5-6 0Z");
    public static readonly SKPath Spark = Path("m0-14q2 12 14 14q-12 2-14 14q-2-12-14-14q12-2 14-14Z");
    public static readonly SKPath Moon = Path("m0-6a6 6 0 1 0 6 8a5 5 0 0 1-6-8Z");

    public static SKPath Path(string text) => SKPath.ParseSvgPathData(_named.GetValueOrDefault(text, text)) is { } path
        ? path
        : throw new FormatException($"path is broken: `{(text.Length > 40 ? text[..40] + "..." : text)}`");

    /// <summary>
    /// Width and height count from the middle: 10 and 5 make an ellipse 20 wide and 10 high.
    /// </summary>
    public static SKPath Ellipse(float x, float y, float width, float height)
    {
        using var path = new SKPathBuilder();
        path.AddOval(new(x - width, y - height, x + width, y + height), SKPathDirection.Clockwise);
        return path.Detach();
    }

    /// A box with soft corners.
    public static SKPath Box(float x, float y, float width, float height, float corner)
    {
        // A box of 20 by 10 with corner 8 gets 5, so two corners cannot overlap on the short side.
        var r = Math.Min(corner, Math.Min(width, height) / 2);
        var (right, foot) = (x + width, y + height);
        using var path = new SKPathBuilder();
        path.MoveTo(x + r, y);
        path.LineTo(right - r, y);
        path.QuadTo(right, y, right, y + r);
        path.LineTo(right, foot - r);
        path.QuadTo(right, foot, right - r, foot);
        path.LineTo(x + r, foot);
        path.QuadTo(x, foot, x, foot - r);
        path.LineTo(x, y + r);
        path.QuadTo(x, y, x + r, y);
        path.Close();
        return path.Detach();
    }

    public static SKPath Mirrored(SKPath path) => Moved(path, SKMatrix.CreateScale(-1, 1));

    public static SKPath Moved(SKPath path, SKMatrix by)
    {
        var moved = new SKPath();
        path.Transform(in by, moved);
        return moved;
    }
}
