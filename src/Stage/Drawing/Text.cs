using System.Numerics;
using SkiaSharp;

namespace Mossmere.Stage;

public enum TextStyle { Plain, OnDark, Button, Headline }
public enum TextAlign { Left, Centre, Right }

/// Words in the game's own letters. The object's place is the text's middle; of the left end when aligned left, of the right end when aligned right.
/// A tint is the colour of plain letters, and dyes the colours of the other styles.
public sealed class Text : Drawable
{
    /// Letters are drawn in units, of which a text has this many from the top of h to the foot of g.
    const float Units = 150;
    /// Room for the widest strokes around the letters.
    const float Edge = 45;

    (string, float, TextStyle, TextAlign, float, float, string, bool) _painted;
    Picture? _picture;
    /// Around the letters, in pixels, y down.
    SKRect _box;

    public string Words { get; set; } = "";
    /// Height in pixels from the top of h to the foot of g.
    public float Size { get; set; } = 32;
    public TextStyle Style { get; set; }
    public TextAlign Align { get; set; } = TextAlign.Centre;
    /// Added between letters, in pixels.
    public float Spacing { get; set; }
    /// Breaks lines at this width in pixels; 0 = never.
    public float Width { get; set; }
    /// The hue of the button the words stand on.
    public string Ground { get; set; } = "berry";

    public override Bounds Bounds => Painted is null
        ? Bounds.Around(Node.Position.Flat(), Vector2.Zero)
        : new Bounds(new(_box.Left / 100, -_box.Bottom / 100), new(_box.Right / 100, -_box.Top / 100)).Through(Lying);

    protected internal override void Draw(Brush brush)
    {
        if (Painted is { } picture) brush.Picture(picture, picture.Box, Lying, Tint);
    }

    /// Painted anew when anything about it has changed.
    Picture? Painted
    {
        get
        {
            var wanted = (Words, Size, Style, Align, Spacing, Width, Ground, HasOwnColor);
            if (_painted == wanted) return _picture;
            _painted = wanted;
            return _picture = Words.Trim().Length == 0 || Size <= 0 ? null : Paint();
        }
    }

    bool HasOwnColor => Style == TextStyle.Plain && Tint.Fade(1) != Color.White;

    Picture Paint()
    {
        var scale = Size / Units;
        var (style, align, ground) = (Style, Align, Ground);
        var ink = HasOwnColor ? SKColors.White : Hues.Color(Style == TextStyle.Plain ? "ink" : "cream.light");
        var lines = new TextLines(Words, Width / scale, Spacing / scale);
        var height = (lines.Lines.Count - 1) * Lettering.LineHeight(Style);
        var left = Align switch { TextAlign.Left => 0, TextAlign.Right => -lines.Width, _ => -lines.Width / 2 };
        // The middle between the top of the first capitals and the last base line.
        var first = 50 - height / 2;
        var box = new SKRect(left, first - 110, left + lines.Width, first + height + 40);
        _box = Scaled(box, scale);
        var whole = Scaled(SKRect.Inflate(box, Edge, Edge), scale);
        SKPicture Record()
        {
            using var recorder = new SKPictureRecorder();
            var canvas = recorder.BeginRecording(whole);
            canvas.Scale(scale);
            canvas.Translate(left, first);
            Lettering.Paint(canvas, lines, style, align, ink, ground);
            return recorder.EndRecording();
        }
        return new(whole, Record);
    }

    static SKRect Scaled(SKRect box, float scale) => new(box.Left * scale, box.Top * scale, box.Right * scale, box.Bottom * scale);
}
