/*
 * Turns the text of a picture file into a recorded SKPicture, or just measures its viewBox. Paint
 * reads the elements, lets the constructor note the ids and open the recording, and starts Group,
 * which calls Draw for each element; DrawWord and DrawPlain both paint through Shape. A Style is
 * handed down and changed on the way, while a Setting belongs to one element and is put on the
 * canvas by Enter. The canvas is shared, so whoever changes it must restore it. A FormatException
 * from below becomes a ContentFault with file and line in Group, or in Paint and Measure for the
 * root.
 */
using SkiaSharp;

namespace Mossmere.Stage;

/// Paints a picture file: a closed part of SVG, and a few words of our own for pieces of painted paper.
/// Whatever it does not know is a fault.
sealed partial class PaperPainter
{
    /// <summary>
    /// One set serves all plain tags, so an attribute that belongs to another of them, such as r on
    /// a rect, passes and has no effect.
    /// </summary>
    static readonly HashSet<string> _plainAttributes = [.. (
        "id pair opacity transform clip-path d x y width height cx cy r rx ry x1 y1 x2 y2 points fill stroke fill-opacity stroke-opacity " +
        "stroke-width stroke-linecap stroke-linejoin fill-rule clip-rule").Split(' ')];

    readonly string _file;
    readonly string? _mere;
    readonly SKCanvas _canvas;
    /// <summary>
    /// Shared by all shapes: Shape and Ink.Fill set style, colour and shader anew before each
    /// drawing, so none of these is left over from the shape before.
    /// </summary>
    readonly SKPaint _paint = new() { IsAntialias = true };
    readonly Dictionary<string, Element> _named = [];
    readonly SKRect _view;
    int _copies;

    /// How shapes are painted unless they say it themselves; groups hand it on to what is inside.
    readonly record struct Style(Ink? Fill, Ink? Stroke, float FillOpacity, float StrokeOpacity, float Width, SKStrokeCap Cap, SKStrokeJoin Join, bool EvenOdd)
    {
        /// <summary>
        /// The starting values of SVG: black filling, no stroke, width 1.
        /// </summary>
        public static readonly Style Usual = new(Ink.Plain(SKColors.Black), null, 1, 1, 1, SKStrokeCap.Butt, SKStrokeJoin.Miter, false);
    }

    /// What an element says about the whole of what it becomes.
    readonly record struct Setting(SKMatrix? Move, SKPath? Clip, float Opacity)
    {
        public static readonly Setting None = new(null, null, 1);
    }

    PaperPainter(string file, Element root, string? mere)
    {
        (_file, _mere, _view) = (file, mere, ViewOf(root));
        // Before any drawing, so that a link or a copy can point to an element further down the
        // file.
        Name(root);
        Recorder = new SKPictureRecorder();
        _canvas = Recorder.BeginRecording(_view);
    }

    SKPictureRecorder Recorder { get; }

    /// The box a picture covers around its pivot, in pixels, y down. The rest of the file is not looked at.
    public static SKRect Measure(string file, string text)
    {
        var root = Element.Read(file, text, alone: true);
        try { return ViewOf(root); }
        catch (FormatException fault) { throw Fault(file, root, fault); }
    }

    /// Another hue takes the place of mere.
    public static SKPicture Paint(string file, string text, string? mere = null)
    {
        var root = Element.Read(file, text);
        try
        {
            var painter = new PaperPainter(file, root, mere);
            // The painter hands its recorder over to be disposed here, also when a fault ends the
            // work early.
            using var recorder = painter.Recorder;
            painter.Group(root.Inside, null, false, Style.Usual);
            return recorder.EndRecording();
        }
        catch (FormatException fault) { throw Fault(file, root, fault); }
    }

    static SKRect ViewOf(Element root)
    {
        if (root.Tag != "svg") throw new FormatException("the first element must be <svg>");
        var view = root.List("viewBox", 4, 4) ?? throw new FormatException("needs a viewBox");
        // Left and top may be negative: `-100 -180 200 200` has the pivot 0 0 inside.
        return view[2] > 0 && view[3] > 0 ? SKRect.Create(view[0], view[1], view[2], view[3]) : throw new FormatException("the viewBox is empty");
    }

    static ContentFault Fault(string file, Element element, FormatException fault) => new(file, element.Line, $"<{element.Tag}> {fault.Message}");

    void Name(Element element)
    {
        // Of two elements with the same id the later one counts.
        if (element["id"] is { } id) _named[id] = element;
        foreach (var inner in element.Inside) Name(inner);
    }

    /// Everything in one group. Papers cast their shadow on the papers before them in the same group.
    void Group(List<Element> elements, SKPath? inside, bool flip, in Style style)
    {
        // A new list for each group, so papers in a nested group do not see those around it.
        var under = new List<SKPath>();
        foreach (var element in elements)
            try
            {
                var pair = element["pair"] == "1";
                // One side turned over, then one as it is. A pair inside something flipped ignores
                // the flip, since both sides come out anyway.
                if (pair) Draw(element, under, inside, true, style);
                Draw(element, under, inside, !pair && flip, style);
            }
            catch (FormatException fault) { throw Fault(_file, element, fault); }
    }

    void Draw(Element element, List<SKPath> under, SKPath? inside, bool flip, in Style style)
    {
        // Definitions paint nothing where they stand; they are found by id, through Linked or
        // Copy.
        if (_words.TryGetValue(element.Tag, out var own)) DrawWord(element, own, under, inside, flip, style);
        else if (element.Tag is not ("defs" or "linearGradient" or "radialGradient" or "clipPath")) DrawPlain(element, inside, flip, style);
    }

    void DrawPlain(Element element, SKPath? inside, bool flip, in Style above)
    {
        foreach (var name in element.Attributes)
            if (!_plainAttributes.Contains(name)) throw new FormatException($"has no attribute `{name}`{Near.Hint(name, _plainAttributes)}");
        var style = StyleOf(element, above);
        var setting = SettingOf(element);
        var start = _canvas.SaveCount;
        // The mirror goes on before the element's transform, so that is mirrored too. Children of
        // a g get flip false, otherwise they would be turned back.
        if (flip)
        {
            _canvas.Save();
            _canvas.Scale(-1, 1);
        }
        if (element.Tag == "g")
        {
            Enter(setting);
            Group(element.Inside, inside, false, style);
        }
        else Shape(PlainShape(element), style, setting);
        _canvas.RestoreToCount(start);
    }

    static SKPath PlainShape(Element element)
    {
        float N(string name) => element.Number(name, 0);
        using var path = new SKPathBuilder();
        switch (element.Tag)
        {
            case "path": return Outlines.Path(element["d"] ?? throw new FormatException("needs a d"));
            case "circle": return Outlines.Ellipse(N("cx"), N("cy"), N("r"), N("r"));
            case "ellipse": return Outlines.Ellipse(N("cx"), N("cy"), N("rx"), N("ry"));
            case "rect":
                // Each radius stands in for the other: ry 5 alone gives 5 and 5, rx 4 alone gives
                // 4 and 4, and neither gives sharp corners.
                var corner = element.Number("rx", N("ry"));
                path.AddRoundRect(SKRect.Create(N("x"), N("y"), N("width"), N("height")), corner, element.Number("ry", corner), SKPathDirection.Clockwise);
                break;
            case "line":
                path.MoveTo(N("x1"), N("y1"));
                path.LineTo(N("x2"), N("y2"));
                break;
            case "polygon" or "polyline":
                path.AddPoly(Places(element, "points", false), element.Tag == "polygon");
                break;
            default:
                throw new FormatException($"is no word of ours{Near.Hint(element.Tag, [.. _words.Keys, "path", "g", "circle", "ellipse", "rect", "line", "polygon", "polyline", "defs"])}");
        }
        return path.Detach();
    }

    /// Paints one shape, its filling first.
    void Shape(SKPath path, in Style style, in Setting setting)
    {
        var start = _canvas.SaveCount;
        // With filling and stroke the opacity goes on a layer round both, otherwise the filling
        // would show through the inner half of the stroke. A shape with one of them needs no
        // layer: opacity 0.5 and fill opacity 0.5 multiply to an alpha of 0.25.
        var both = style is { Fill: not null, Stroke: not null };
        Enter(both ? setting : setting with { Opacity = 1 });
        var opacity = both ? 1 : setting.Opacity;
        if (style.Fill is { } fill)
        {
            path.FillType = style.EvenOdd ? SKPathFillType.EvenOdd : SKPathFillType.Winding;
            _paint.Style = SKPaintStyle.Fill;
            fill.Fill(_paint, path, style.FillOpacity * opacity);
            _canvas.DrawPath(path, _paint);
        }
        // Skia would draw width 0 as a hairline, so such a stroke is left out.
        if (style.Stroke is { } stroke && style.Width > 0)
        {
            (_paint.Style, _paint.StrokeWidth, _paint.StrokeCap, _paint.StrokeJoin) = (SKPaintStyle.Stroke, style.Width, style.Cap, style.Join);
            stroke.Fill(_paint, path, style.StrokeOpacity * opacity);
            _canvas.DrawPath(path, _paint);
        }
        _canvas.RestoreToCount(start);
    }

    /// Moves, cuts and fades what is painted from here on, until the caller restores the canvas.
    void Enter(in Setting setting)
    {
        // None leaves the canvas unsaved, any other setting saves it once, and a fading one twice.
        // Callers must therefore note SaveCount before and go back to it afterwards.
        if (setting == Setting.None) return;
        _canvas.Save();
        if (setting.Move is { } move) _canvas.Concat(in move);
        // The move comes first, so the clip is read in the moved coordinates.
        if (setting.Clip is { } clip) _canvas.ClipPath(clip, antialias: true);
        if (setting.Opacity >= 1) return;
        // The layer is merged with this alpha when the canvas is restored; the black itself
        // colours nothing.
        using var faded = new SKPaint { Color = Ink.Faded(SKColors.Black, setting.Opacity) };
        _canvas.SaveLayer(faded);
    }

    Setting SettingOf(Element element) => new(
        element["transform"] is { } move ? Transform(move) : null,
        element["clip-path"] is { } clip ? ClipOf(Linked(clip, "clipPath")) : null,
        element.Number("opacity", 1));

    Style StyleOf(Element element, Style style)
    {
        // Opacities come first, as a colour with its own alpha replaces them in Filled and
        // Stroked; the other way round the attribute would win.
        if (element["fill-opacity"] is not null) style = style with { FillOpacity = element.Number("fill-opacity", 1) };
        if (element["stroke-opacity"] is not null) style = style with { StrokeOpacity = element.Number("stroke-opacity", 1) };
        if (element["fill"] is { } fill) style = Filled(style, fill);
        if (element["stroke"] is { } stroke) style = Stroked(style, stroke);
        return style with
        {
            Width = element.Number("stroke-width", style.Width),
            Cap = element["stroke-linecap"] is { } cap ? Word<SKStrokeCap>(cap) : style.Cap,
            Join = element["stroke-linejoin"] is { } join ? Word<SKStrokeJoin>(join) : style.Join,
            EvenOdd = element["fill-rule"] is { } rule ? rule == "evenodd" : style.EvenOdd,
        };
    }

    Style Filled(Style style, string text)
    {
        var (ink, opacity) = InkOf(text);
        return style with { Fill = ink, FillOpacity = opacity ?? style.FillOpacity };
    }

    Style Stroked(Style style, string text)
    {
        var (ink, opacity) = InkOf(text);
        return style with { Stroke = ink, StrokeOpacity = opacity ?? style.StrokeOpacity };
    }

    (Ink?, float?) InkOf(string text)
    {
        if (text == "none") return (null, null);
        if (text.StartsWith("url(")) return (GradientOf(Linked(text, "linearGradient", "radialGradient")), null);
        var color = Color(text);
        // The alpha goes into the style and the ink stays opaque, so it is not counted twice:
        // alpha 51 becomes opacity 0.2. A null keeps the opacity that the style already has.
        return (Ink.Plain(color.WithAlpha(255)), color.Alpha < 255 ? color.Alpha / 255f : null);
    }

    Ink GradientOf(Element element)
    {
        var stops = element.Inside.FindAll(stop => stop.Tag == "stop");
        if (stops.Count < 2) throw new FormatException("a gradient needs two stops");
        var round = element.Tag == "radialGradient";
        return new(stops.ConvertAll(stop => Ink.Faded(Color(stop["stop-color"] ?? "#000000"), stop.Number("stop-opacity", 1))).ToArray(),
            stops.ConvertAll(stop => stop.Number("offset", 0)).ToArray())
        {
            // Missing numbers get the defaults of SVG. Radius 0 is what makes Ink.Shader build a
            // straight gradient; a round one leaves To unused.
            From = round ? new(element.Number("cx", 0.5f), element.Number("cy", 0.5f)) : new(element.Number("x1", 0), element.Number("y1", 0)),
            To = new(element.Number("x2", 1), element.Number("y2", 0)),
            Radius = round ? element.Number("r", 0.5f) : 0,
            InPixels = element["gradientUnits"] == "userSpaceOnUse",
        };
    }

    /// All shapes of a clipPath as one.
    SKPath ClipOf(Element element)
    {
        var shapes = new List<SKPath>();
        foreach (var inner in element.Inside)
        {
            var shape = PlainShape(inner);
            if (inner["clip-rule"] == "evenodd") shape.FillType = SKPathFillType.EvenOdd;
            // Move before mirror: the other half of a pair is the moved shape turned over at x =
            // 0.
            if (inner["transform"] is { } move) shape = Outlines.Moved(shape, Transform(move));
            shapes.Add(shape);
            if (inner["pair"] == "1") shapes.Add(Outlines.Mirrored(shape));
        }
        return Union(shapes);
    }

    static SKPath Union(List<SKPath> shapes)
    {
        // A single shape comes back itself, with its fill rule. No shapes at all give an empty
        // path, and a clip to that lets nothing through.
        if (shapes.Count == 1) return shapes[0];
        using var union = new SKPath.OpBuilder();
        foreach (var shape in shapes) union.Add(shape, SKPathOp.Union);
        var whole = new SKPath();
        union.Resolve(whole);
        return whole;
    }

    Element Linked(string text, params ReadOnlySpan<string> tags)
    {
        // `url(#sky)` gives `sky`. The tag is checked too, so a fill cannot take a clipPath for a
        // gradient.
        var id = text.StartsWith("url(#") && text.EndsWith(')') ? text[5..^1] : "";
        if (_named.TryGetValue(id, out var element) && tags.Contains(element.Tag)) return element;
        throw new FormatException($"finds no {tags[0]} for `{text}`{Near.Hint(id, _named.Keys)}");
    }

    /// "translate(3 4) rotate(30)" and so on; the last one is applied first.
    static SKMatrix Transform(string text)
    {
        // `translate(10 0) scale(2)` takes x 3 to 6 and then to 16, as PreConcat applies each new
        // part before those already gathered. The loop sees `translate(10 0` and `scale(2`,
        // without the closing bracket.
        var whole = SKMatrix.Identity;
        foreach (var part in text.Split(')', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            var open = part.IndexOf('(');
            var n = open < 0 ? [] : Numbers.ReadAll(part[(open + 1)..], 1, 6);
            // A comma left over between two parts is trimmed off the name. SVG writes a matrix
            // column by column and SKMatrix takes it row by row, hence the order 0, 2, 4, 1, 3, 5.
            whole = whole.PreConcat((open < 0 ? part : part[..open].Trim(' ', ','), n.Length) switch
            {
                ("translate", 1) => SKMatrix.CreateTranslation(n[0], 0),
                ("translate", 2) => SKMatrix.CreateTranslation(n[0], n[1]),
                ("scale", 1) => SKMatrix.CreateScale(n[0], n[0]),
                ("scale", 2) => SKMatrix.CreateScale(n[0], n[1]),
                ("rotate", 1) => SKMatrix.CreateRotationDegrees(n[0]),
                ("rotate", 3) => SKMatrix.CreateRotationDegrees(n[0], n[1], n[2]),
                ("matrix", 6) => new(n[0], n[2], n[4], n[1], n[3], n[5], 0, 0, 1),
                _ => throw new FormatException($"`{part})` is no transform"),
            });
        }
        return whole;
    }

    static T Word<T>(string text) where T : struct, Enum =>
        Enum.TryParse<T>(text, ignoreCase: true, out var word) ? word : throw new FormatException($"`{text}` is none of {string.Join(", ", Enum.GetNames<T>()).ToLowerInvariant()}");

    /// <summary>
    /// Color and Hue both go through Dyed: with `rose` for mere, `mere.shade` becomes `rose.shade`,
    /// while `meres` would stay. Colours asked from Hues directly, as the shadow's is, do not
    /// change.
    /// </summary>
    SKColor Color(string text) => Hues.Color(Dyed(text));
    SKColor[] Hue(string text) => Hues.Of(Dyed(text));

    /// The same colours with another hue in place of mere.
    string Dyed(string text) => _mere is null ? text : string.Join(' ', text.Split(' ').Select(part =>
        part.StartsWith("mere") && (part.Length == 4 || part[4] is '.' or '/') ? _mere + part[4..] : part));
}
