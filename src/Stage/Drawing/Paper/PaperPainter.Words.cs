/*
 * Draws the words that plain SVG lacks, such as paper, pen, dots and eyes. DrawWord checks the
 * element, reads its Setting and hands both to one method, which makes paths and a changed Style
 * and paints them through Shape. Paper and Soft also clip to their outline and call Group for what
 * is inside; the outline goes along as `inside`, from which Pattern and Strokes take their box.
 * The list `under` gathers the papers of one group in painting order for Shadow. Here `flip` turns
 * outlines and places over and leaves the canvas alone, so gradients keep their direction.
 */
using SkiaSharp;

namespace Mossmere.Stage;

/// The words of our own. Pieces of paper are lit from the upper left, also where their outline is mirrored.
sealed partial class PaperPainter
{
    /// Each word with its own attributes.
    static readonly Dictionary<string, string[]> _words = new()
    {
        ["paper"] = ["d", "e", "r", "hue", "edge", "drop", "on", "round", "rim"],
        ["soft"] = ["d", "e", "r", "hue", "to", "round"],
        ["glow"] = ["d", "e", "r", "hue"],
        ["pen"] = ["d", "e", "r", "hue", "w"],
        ["dots"] = ["hue", "step", "size"],
        ["stripes"] = ["hue", "step", "size"],
        ["sprigs"] = ["hue", "step", "size"],
        ["moons"] = ["hue", "step", "size"],
        ["scales"] = ["hue", "step", "size"],
        ["strokes"] = ["hue", "n", "long", "thick", "seed", "area"],
        ["eyes"] = ["at", "gap", "size"],
        ["seedling"] = ["at", "size", "hue"],
        ["flower"] = ["at", "size", "hue", "mid"],
        ["spark"] = ["at", "size", "hue"],
        ["copy"] = ["of", "at", "size", "hue"],
    };

    void DrawWord(Element element, string[] own, List<SKPath> under, SKPath? inside, bool flip, in Style style)
    {
        foreach (var name in element.Attributes)
            if (!own.Contains(name) && name is not ("id" or "opacity" or "transform" or "clip-path" or "pair"))
                throw new FormatException($"has no attribute `{name}`; it knows {string.Join(", ", own)}");
        // Just Paper and Soft paint element.Inside, so children of another word would vanish
        // without a trace.
        if (element.Inside.Count > 0 && element.Tag is not ("paper" or "soft")) throw new FormatException("can have nothing inside");
        var setting = SettingOf(element);
        switch (element.Tag)
        {
            case "paper": Paper(element, under, flip, style, setting); break;
            case "soft": Soft(element, flip, style, setting); break;
            case "glow": Glow(Outline(element, flip), element["hue"] ?? "glow", style, setting); break;
            case "pen": Pen(Outline(element, flip), element["hue"] ?? "ink", element.Number("w", 4), style, setting); break;
            case "strokes": Strokes(element, inside, style, setting); break;
            case "eyes": Eyes(element, flip, style, setting); break;
            case "copy": Copy(element, flip, style, setting); break;
            case "seedling" or "spark" or "flower": Stamp(element, flip, style, setting); break;
            // The patterns come here by elimination. A new entry in _words without a case of its
            // own would end up as dots.
            default: Pattern(element, inside, style, setting); break;
        }
    }

    static SKPath Outline(Element element, bool flip)
    {
        // Three numbers in e make a circle, as e[^1] is then e[2]: `0 0 10` has radius 10 both
        // ways. A fifth number in r is the corner, otherwise 8.
        var path = (element["d"], element.List("e", 3, 4), element.List("r", 4, 5)) switch
        {
            ({ } d, null, null) => Outlines.Path(d),
            (null, { } e, null) => Outlines.Ellipse(e[0], e[1], e[2], e[^1]),
            (null, null, { } r) => Outlines.Box(r[0], r[1], r[2], r[3], r.Length > 4 ? r[4] : 8),
            _ => throw new FormatException("needs exactly one of d, e and r"),
        };
        // Ink stretches a gradient over the box of the path it gets, so a path turned over
        // beforehand is still lit from its upper left.
        return flip ? Outlines.Mirrored(path) : path;
    }

    static SKPoint[] Places(Element element, string name, bool flip)
    {
        var numbers = element.List(name, 2, int.MaxValue) ?? [0, 0];
        if (numbers.Length % 2 == 1) throw new FormatException($"{name} has pairs of numbers");
        return [.. numbers.Chunk(2).Select(pair => new SKPoint(flip ? -pair[0] : pair[0], pair[1]))];
    }

    void Paper(Element element, List<SKPath> under, bool flip, in Style style, in Setting setting)
    {
        var path = Outline(element, flip);
        var hue = element["hue"] ?? "cream";
        var colors = Hue(hue);
        if (colors.Length != 3) throw new FormatException("a paper's hue has three colours: light, base, shade");
        if (path.IsEmpty) throw new FormatException("the outline is empty");
        var box = path.TightBounds;
        // The default grows with the fourth root of the box's area and stops at 9: 100 by 100
        // gives 0.6 * 10 = 6. A number in the file is taken as it is.
        var edge = element.Number("edge", Math.Min(9, MathF.Floor(0.6f * MathF.Pow(box.Width * box.Height, 0.25f) + 0.5f)));
        var round = element["round"] == "1";
        // The outline in the group's own coordinates, in which papers with different transforms
        // can be compared.
        var placed = setting.Move is { } move ? Outlines.Moved(path, move) : path;
        // The shadow comes before the paper is listed and painted, so it neither falls on its own
        // paper nor lies over it.
        if (element["drop"] is not null) Shadow(element, path, placed, setting, under);
        under.Add(placed);
        // Small papers with nothing inside, by default up to a box of about 17 by 17, get one
        // gradient of all three colours in place of rim and crescent.
        if (edge <= 2 && element.Inside.Count == 0)
        {
            Shape(path, style with { Fill = SoftInk(colors, new(0.7f, 1), round) }, setting);
            return;
        }
        var start = _canvas.SaveCount;
        Enter(setting);
        _canvas.Save();
        _canvas.ClipPath(path, antialias: true);
        SKColor[] lit = [colors[0], colors[1]];
        // The setting is already on the canvas, so Shape gets none. The clip cuts off the outer
        // half of the rim: a width of 6 shows 3.
        Shape(path, style with
        {
            Fill = round ? Ink.Round(lit, [0, 0.6f]) : new(lit, [0, 0.6f]),
            Stroke = element["rim"] == "0" ? style.Stroke : Rim(Dyed(hue)),
            Width = element["rim"] == "0" ? style.Width : Math.Clamp(edge, 3, 7),
        }, Setting.None);
        // After the rim and before the crescent, so that the shade at the lower right falls on the
        // things inside too.
        Group(element.Inside, path, flip, style);
        if (edge > 0) Crescent(path, box, edge, colors[2], style);
        _canvas.RestoreToCount(start);
    }

    static Ink Rim(string hue)
    {
        // The light is fully transparent from 0.45 of the way between the box's upper left corner
        // and the point 0.6, 0.8, so the lower right gets no rim.
        var light = Hues.Color("rim");
        return new([Ink.Faded(light, hue is "coal" or "plum" or "deep" ? 0.4f : 0.85f), light.WithAlpha(0)], [0, 0.45f]) { To = new(0.6f, 0.8f) };
    }

    /// A frame without the outline, moved up and left: only the shade at the lower right stays.
    void Crescent(SKPath path, SKRect box, float edge, SKColor shade, in Style style)
    {
        // Under the even-odd rule the outline is a hole in the larger box. At edge 6 the hole
        // moves 4.8 left and 6 up, the frame covers a strip at the lower right, and the clip set
        // by Paper cuts off the rest. The 20 around the box leave room for the move: at edge 9 the
        // frame still reaches 11 below it.
        using var frame = new SKPathBuilder(path);
        frame.AddRect(SKRect.Inflate(box, 20, 20), SKPathDirection.Clockwise);
        Shape(frame.Detach(), style with { Fill = Ink.Plain(shade.WithAlpha(255)), EvenOdd = true },
            new(SKMatrix.CreateTranslation(-0.8f * edge, -edge), null, 0.55f));
    }

    /// What a paper casts on the papers before it; nothing falls on the air.
    void Shadow(Element element, SKPath path, SKPath placed, in Setting setting, List<SKPath> under)
    {
        var drop = element.Number("drop", 0);
        var away = SKMatrix.CreateTranslation(0.6f * drop, drop);
        var reach = Outlines.Moved(placed, away).Bounds;
        // A path in `on` is the whole ground for the shadow, read in the group's coordinates;
        // otherwise it is the earlier papers whose bounds overlap those of the shadow.
        var below = element["on"] is { } on ? [Outlines.Path(on)] : under.FindAll(paper => paper.Bounds.IntersectsWith(reach));
        if (below.Count == 0) return;
        _canvas.Save();
        _canvas.ClipPath(Union(below), antialias: true);
        // The element's own move is applied first and the shift after it, so a turned paper still
        // casts to the lower right: drop 10 is 6 right and 10 down.
        Shape(path, Style.Usual with { Fill = Ink.Plain(Hues.Color("shadow")) }, new(away.PreConcat(setting.Move ?? SKMatrix.Identity), null, 0.16f));
        _canvas.Restore();
    }

    /// <summary>
    /// Works like Paper without rim, crescent and shadow, and is not added to `under`, so later
    /// papers do not find it as ground.
    /// </summary>
    void Soft(Element element, bool flip, in Style style, in Setting setting)
    {
        var path = Outline(element, flip);
        var to = element.List("to", 2, 2) ?? [0.7f, 1];
        var ink = SoftInk(Hue(element["hue"] ?? "cream"), new(to[0], to[1]), element["round"] == "1");
        if (element.Inside.Count == 0)
        {
            Shape(path, style with { Fill = ink }, setting);
            return;
        }
        var start = _canvas.SaveCount;
        Enter(setting);
        _canvas.Save();
        _canvas.ClipPath(path, antialias: true);
        Shape(path, style with { Fill = ink }, Setting.None);
        Group(element.Inside, path, flip, style);
        _canvas.RestoreToCount(start);
    }

    static Ink SoftInk(SKColor[] colors, SKPoint to, bool round)
    {
        // Three colours sit at 0, 0.45 and 1, more at even distances: five at 0, 0.25, 0.5, 0.75
        // and 1. A round ink does not use `to`.
        var stops = colors.Length == 3 ? [0, 0.45f, 1] : Enumerable.Range(0, colors.Length).Select(i => i / (colors.Length - 1f)).ToArray();
        return round ? Ink.Round(colors, stops) : new(colors, stops) { To = to };
    }

    void Glow(SKPath path, string hue, in Style style, in Setting setting)
    {
        // The radius is half the box, so the colour has faded to nothing where the box ends and an
        // ellipse shows no hard edge.
        var color = Color(hue);
        Shape(path, style with { Fill = Ink.Round([color, Ink.Faded(color, 0.42f), color.WithAlpha(0)], [0, 0.5f, 1], 0.5f, 0.5f, 0.5f) }, setting);
    }

    void Pen(SKPath path, string hue, float width, in Style style, in Setting setting) =>
        Shape(path, Stroked(style with { Fill = null, Width = width, Cap = SKStrokeCap.Round, Join = SKStrokeJoin.Round }, hue), setting);

    void Fill(SKPathBuilder path, string hue, in Style style, in Setting setting) => Shape(path.Detach(), Filled(style, hue), setting);

    /// Marks over the whole piece: rows .7 steps apart, every second one moved half a step.
    void Pattern(Element element, SKPath? inside, in Style style, in Setting setting)
    {
        // The second number is a share of the step: dots are 15 apart and 0.3 * 15 = 4.5 thick,
        // with step 20 they are 6 thick. A size in the file is no share but the size itself.
        var (step, size) = element.Tag switch { "dots" => (15, 0.3f), "stripes" => (12, 0.35f), "sprigs" => (30, 1 / 37f), "moons" => (30, 1 / 30f), _ => (18f, 0.17f) };
        step = element.Number("step", step);
        size = element.Number("size", step * size);
        // Must come before the loops, which divide by the step and make more marks the smaller it
        // is.
        if (step < 4) throw new FormatException("step is too small");
        var hue = element["hue"] ?? "cream";
        var area = inside?.TightBounds ?? _view;
        using var lines = new SKPathBuilder();
        using var marks = new SKPathBuilder();
        if (element.Tag == "stripes")
        {
            // Rows are counted from the top of the view and not of the piece, so stripes of pieces
            // without a transform line up. With first at -96, step 12 and a piece that starts at
            // -50, k begins at 3, at y -60.
            var first = _view.Top + 4;
            for (var k = MathF.Floor((area.Top - first) / step); k <= MathF.Ceiling((area.Bottom - first) / step); k++)
            {
                lines.MoveTo(area.Left, first + k * step);
                lines.RQuadTo(area.Width / 2, 5, area.Width, 0);
            }
        }
        else
            foreach (var (even, at) in Grid(area, step))
                switch (element.Tag)
                {
                    case "sprigs": Mark(marks, Outlines.Seedling, at.X, at.Y + 4, size); break;
                    case "moons" when !even: Mark(marks, Outlines.Moon, at.X, at.Y, size); break;
                    case "scales":
                        lines.MoveTo(at.X - step / 2, at.Y);
                        lines.RQuadTo(step / 2, 0.66f * step, step, 0);
                        break;
                    default:
                        lines.MoveTo(at);
                        lines.RLineTo(0.1f, 0);
                        break;
                }
        if (element.Tag != "sprigs") Pen(lines.Detach(), hue, element.Tag == "moons" ? 4.5f * size : size, style, setting);
        if (element.Tag is "sprigs" or "moons") Fill(marks, hue, style, setting);
    }

    IEnumerable<(bool Even, SKPoint At)> Grid(SKRect area, float step)
    {
        var (left, top, row) = (_view.Left + 8, _view.Top + 10, 0.7f * step);
        // One column more on the left, since odd rows move half a step to the right and would
        // leave a gap there. `& 1` also works for negative i and j, where % could give -1.
        for (var j = (int)MathF.Floor((area.Top - top) / row); j <= MathF.Ceiling((area.Bottom - top) / row); j++)
            for (var i = (int)MathF.Floor((area.Left - left) / step) - 1; i <= MathF.Ceiling((area.Right - left) / step); i++)
                yield return ((i + j & 1) == 0, new(left + (i + (j & 1) / 2f) * step, top + j * row));
    }

    static void Mark(SKPathBuilder path, SKPath mark, float x, float y, float size) =>
        path.AddPath(mark, new SKMatrix(size, 0, x, 0, size, y, 0, 0, 1), SKPathAddMode.Append);

    /// Dry brush. The same strokes on every machine.
    void Strokes(Element element, SKPath? inside, in Style style, in Setting setting)
    {
        var box = inside?.TightBounds ?? _view;
        var area = element.List("area", 4, 4) ?? [box.Left, box.Top, box.Width, box.Height];
        var (length, thickness, state) = (element.Number("long", area[2] / 4), element.Number("thick", 5), (long)element.Number("seed", 1) * 7919);
        // Whole-number arithmetic in a long, so the product has room and a seed gives the same row
        // of chances again. Seed 1 starts from 7919, goes to 133094633 and returns about 0.062.
        double Chance() => (state = state * 16807 % 2147483647) / 2147483647.0;
        static float Whole(double value) => (float)Math.Floor(value + 0.5);
        using var path = new SKPathBuilder();
        for (var left = (int)element.Number("n", 12); left > 0; left--)
        {
            // A stroke draws five chances in this order: length, thickness, x, y, slope. Another
            // order, or one call more, would change the look of finished pictures. With seed 1 and
            // `long` 40 the first stroke is 40 * 0.55 = 22 long.
            var (l, t) = (Whole(length * (0.5 + 0.8 * Chance())), Whole(thickness * (0.5 + 0.8 * Chance())) + 1);
            var (x, y) = (Whole(area[0] + Chance() * Math.Max(0, area[2] - l)), Whole(area[1] + Chance() * area[3]));
            var (half, slope) = (Whole(l / 2), Whole(4 * Chance() - 2));
            path.MoveTo(x, y);
            path.QuadTo(x + half, y - t, x + l, y + slope);
            path.QuadTo(x + 2 * l - half, y + 2 * slope + t, x, y + slope);
        }
        Fill(path, element["hue"] ?? "white/30", style, setting);
    }

    /// The house signs, one at each place.
    void Stamp(Element element, bool flip, in Style style, in Setting setting)
    {
        var size = element.Number("size", 1);
        using var marks = new SKPathBuilder();
        using var middles = new SKPathBuilder();
        foreach (var at in Places(element, "at", flip))
            if (element.Tag != "flower") Mark(marks, element.Tag == "spark" ? Outlines.Spark : Outlines.Seedling, at.X, at.Y, size);
            else
            {
                middles.AddCircle(at.X, at.Y, 4.5f * size, SKPathDirection.Clockwise);
                for (var i = 0; i < 5; i++)
                {
                    // Minus 90 puts the first petal straight up, as y runs down: sine -1 takes it
                    // to 8 * size above the middle.
                    var (sin, cos) = MathF.SinCos(float.DegreesToRadians(72 * i - 90));
                    marks.AddCircle(at.X + 8 * size * cos, at.Y + 8 * size * sin, 6.5f * size, SKPathDirection.Clockwise);
                }
            }
        Fill(marks, element["hue"] ?? element.Tag switch { "flower" => "rose", "spark" => "white", _ => "clay" }, style, setting);
        if (element.Tag == "flower") Fill(middles, element["mid"] ?? "honey.shade", style, setting);
    }

    /// Every animal's eyes, with its cheeks; without a gap one eye and no cheeks.
    void Eyes(Element element, bool flip, in Style style, in Setting setting)
    {
        var at = Places(element, "at", flip)[0];
        var (gap, s) = (element.Number("gap", 33), element.Number("size", 7));
        using var beads = new SKPathBuilder();
        using var lights = new SKPathBuilder();
        foreach (var side in gap == 0 ? [0] : new[] { -1, 1 })
        {
            // Cheeks are painted at once, beads and lights after the loop, so the eyes lie on top.
            // With gap 33 and size 7 a cheek sits 44.2 to the side and 15.4 below.
            if (side != 0) Glow(Outlines.Ellipse(at.X + side * (gap + 1.6f * s), at.Y + 2.2f * s, 1.9f * s, 1.4f * s), "cheek/65", style, setting);
            beads.AddPath(Outlines.Ellipse(at.X + side * gap, at.Y, s, 1.18f * s), SKPathAddMode.Append);
            // The side does not turn this offset, so the light sits at the upper left in both
            // eyes.
            lights.AddCircle(at.X + side * gap - 0.3f * s, at.Y - 0.42f * s, 0.37f * s, SKPathDirection.Clockwise);
        }
        Fill(beads, "ink", style, setting);
        Fill(lights, "white", style, setting);
    }

    /// The element of that name again, at each place.
    void Copy(Element element, bool flip, Style style, in Setting setting)
    {
        if (!_named.TryGetValue(element["of"] ?? "", out var source)) throw new FormatException($"finds nothing with id=\"{element["of"]}\"{Near.Hint(element["of"] ?? "", _named.Keys)}");
        // Six copies may be nested and the seventh fails; without this an element that holds a
        // copy of itself would never end.
        if (_copies > 5) throw new FormatException("copies itself");
        // This reaches plain shapes without a fill of their own; the words take their hue from
        // their own attributes.
        if (element["hue"] is { } hue) style = Filled(style, hue);
        var size = element.Number("size", 1);
        var start = _canvas.SaveCount;
        Enter(setting);
        _copies++;
        foreach (var at in Places(element, "at", flip))
        {
            _canvas.Save();
            _canvas.Translate(at.X, at.Y);
            _canvas.Scale(size);
            // The new group has its own list of papers, so a copied paper casts nothing on those
            // around the copy unless it has `on`.
            Group([source], null, flip, style);
            _canvas.Restore();
        }
        _copies--;
        _canvas.RestoreToCount(start);
    }
}
