using SkiaSharp;

namespace Mossmere.Stage;

/// Paints lines of text as the house letters them. Each layer is the whole line, drawn once.
sealed class Lettering
{
    readonly SKCanvas _canvas;
    readonly SKPaint _paint = new() { IsAntialias = true, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
    SKPath _strokes = null!, _solids = null!;

    Lettering(SKCanvas canvas) => _canvas = canvas;

    /// From base line to base line, in units.
    public static float LineHeight(TextStyle style) => style == TextStyle.Headline ? 240 : 200;

    /// Paints on a canvas in units, the left end of the first base line at 0 0. The ground's hue gives a button's letters their shade.
    public static void Paint(SKCanvas canvas, TextLines text, TextStyle style, TextAlign align, SKColor ink, string ground)
    {
        var lettering = new Lettering(canvas);
        for (var i = 0; i < text.Lines.Count; i++)
        {
            var room = text.Width - text.Widths[i];
            (lettering._strokes, lettering._solids) = text.Shape(i, style == TextStyle.Headline);
            canvas.Save();
            canvas.Translate(align == TextAlign.Left ? 0 : align == TextAlign.Right ? room : room / 2, i * LineHeight(style));
            switch (style)
            {
                case TextStyle.Button:
                    lettering.Layer(Hues.Color(ground + ".shade"), 17, 1.5f, 5);
                    lettering.Layer(Hues.Color("cream.light"), 16);
                    break;
                case TextStyle.Headline: lettering.Headline(text.Widths[i], text.Moss(i)); break;
                default: lettering.Layer(ink, 14); break;
            }
            canvas.Restore();
        }
    }

    void Layer(SKColor color, float width, float x = 0, float y = 0, SKShader? shader = null)
    {
        (_paint.Color, _paint.Shader, _paint.StrokeWidth, _paint.Style) = (color, shader, width, SKPaintStyle.Stroke);
        _canvas.Save();
        _canvas.Translate(x, y);
        _canvas.DrawPath(_strokes, _paint);
        if (!_solids.IsEmpty)
        {
            // A solid letter is as thick as a stroke of 14 already.
            (_paint.Style, _paint.StrokeWidth) = (width > 14 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill, Math.Max(0, width - 14));
            _canvas.DrawPath(_solids, _paint);
        }
        _canvas.Restore();
    }

    /// Letters of water with moss on them, on a piece of paper.
    void Headline(float width, SKPath moss)
    {
        Layer(Ink.Faded(Hues.Color("shadow"), 0.2f), 40, 3, 8);
        Layer(Hues.Color("cream.light"), 40);
        Layer(Hues.Color("fern.shade"), 21.5f, 1.5f, 2.5f);
        Layer(Hues.Color("mere.light"), 20.5f);
        Layer(SKColors.Black, 19, 1, 1, Falling("mere", -90, "mere.shade", 10));
        Within(Ripples(width), 0, () => Layer(Ink.Faded(Hues.Color("mere.light"), 0.5f), 19, 1, 1));
        Within(moss, 4, () => Layer(Ink.Faded(Hues.Color("fern.shade"), 0.45f), 20.5f, 0, -4));
        Within(moss, 0, () => Layer(Hues.Color("moss.light"), 23));
        Within(moss, 0, () => Layer(SKColors.Black, 21, 1, 1, Falling("moss.light", -120, "moss", -40)));
    }

    void Within(SKPath area, float lower, Action paint)
    {
        _canvas.Save();
        _canvas.Translate(0, lower);
        _canvas.ClipPath(area, antialias: true);
        paint();
        _canvas.Restore();
    }

    static SKShader Falling(string above, float top, string below, float foot) =>
        SKShader.CreateLinearGradient(new(0, top), new(0, foot), [Hues.Color(above), Hues.Color(below)], SKShaderTileMode.Clamp);

    /// Three thin waves across the line.
    static SKPath Ripples(float width)
    {
        using var path = new SKPathBuilder();
        foreach (var y in new[] { -36, -19, -2 })
        {
            var waves = 2 * ((int)(width / 32) + 4);
            path.MoveTo(-48, y);
            for (var i = 0; i < waves; i++) path.RQuadTo(8, i % 2 == 0 ? -6 : 6, 16, 0);
            path.RLineTo(0, 3.5f);
            for (var i = waves; i > 0; i--) path.RQuadTo(-8, i % 2 == 0 ? 6 : -6, -16, 0);
            path.Close();
        }
        return path.Detach();
    }
}
