/*
 * Draws a line as strokes that follow its points, in one colour or in colours that change along
 * its length. Draw only hands the line to the brush together with its Plane; Paint runs later on a
 * canvas already brought there, so it uses the points as they are. Bounds goes through the same
 * Plane and has to stay in step with it.
 */
using System.Numerics;
using SkiaSharp;

namespace Mossmere.Stage;

/// A line through points, with round ends.
public sealed class Line : Drawable
{
    readonly SKPaint _paint = new() { IsAntialias = true, IsStroke = true, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };

    /// In units around the object, or in the world.
    public List<Vector2> Points { get; set; } = [];
    public bool InWorld { get; set; }
    /// In units.
    public float Width { get; set; } = 0.1f;
    public Color Start { get; set; } = Color.White;
    public Color End { get; set; } = Color.White;
    /// Along the line, instead of Start and End.
    public List<Color> Gradient { get; set; } = [];
    public bool Closed { get; set; }

    /// <summary>
    /// With InWorld the object's pose neither moves nor scales the line, nor its width.
    /// </summary>
    Matrix3x2 Plane => InWorld ? Matrix3x2.Identity : Node.WorldPose.Plane;

    public override Bounds Bounds
    {
        get
        {
            if (Points.Count == 0) return Bounds.Around(Node.Position.Flat(), Vector2.Zero);
            var box = Bounds.Of(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(Points));
            // Half the width is added before the Plane, so the margin scales with the object as
            // the stroke does.
            return new Bounds(box.Min - new Vector2(Width / 2), box.Max + new Vector2(Width / 2)).Through(Plane);
        }
    }

    protected internal override void Draw(Brush brush)
    {
        // Paint reads Points[0] and relies on this check. Skia would draw a width of 0 as a
        // hairline, not as nothing.
        if (Points.Count > 0 && Width > 0) brush.Own(this, Plane);
    }

    internal override void Paint(SKCanvas canvas)
    {
        _paint.StrokeWidth = Width;
        var plain = Gradient.Count == 0 && Start == End;
        if (plain || Points.Count == 1)
        {
            _paint.Color = (Tint * (Gradient.Count > 0 ? Gradient[0] : Start)).ToSkia();
            using var path = new SKPathBuilder();
            path.MoveTo(Points[0].X, Points[0].Y);
            // A move alone strokes nothing, so a tiny step gives the round ends something to sit
            // on and a dot appears.
            if (Points.Count == 1) path.LineTo(Points[0].X + Width / 1000, Points[0].Y);
            for (var i = 1; i < Points.Count; i++) path.LineTo(Points[i].X, Points[i].Y);
            if (Closed) path.Close();
            using var whole = path.Detach();
            canvas.DrawPath(whole, _paint);
            return;
        }
        PaintPieces(canvas);
    }

    /// The colour changes along the way, so each piece has a gradient of its own.
    void PaintPieces(SKCanvas canvas)
    {
        // A closed line has one piece more, from the last point back to the first, which the
        // remainder below finds.
        var count = Closed ? Points.Count : Points.Count - 1;
        var whole = 0f;
        for (var i = 0; i < count; i++) whole += Vector2.Distance(Points[i], Points[(i + 1) % Points.Count]);
        var passed = 0f;
        for (var i = 0; i < count; i++)
        {
            var (from, to) = (Points[i], Points[(i + 1) % Points.Count]);
            var next = passed + Vector2.Distance(from, to);
            // Equal neighbours have no length to colour. If all points coincide, whole is 0, and
            // this also keeps it from being divided by.
            if (next == passed) continue;
            // Shares go by length, not by points: pieces of 1 and 3 units run from 0 to 0.25 and
            // from 0.25 to 1.
            using var shader = SKShader.CreateLinearGradient(new(from.X, from.Y), new(to.X, to.Y), [At(passed / whole), At(next / whole)], SKShaderTileMode.Clamp);
            _paint.Color = SKColors.Black;
            _paint.Shader = shader;
            canvas.DrawLine(from.X, from.Y, to.X, to.Y, _paint);
            // The shader is disposed at the end of this round, and a plain line painted later
            // would otherwise still use it instead of its colour.
            _paint.Shader = null;
            passed = next;
        }
    }

    SKColor At(float share) => (Tint * (Gradient.Count == 0 ? Color.Mix(Start, End, share) : Color.Along(Gradient, share))).ToSkia();
}
