using System.Globalization;
using SkiaSharp;

namespace Mossmere.Stage;

/// A colour as four numbers from 0 to 1.
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Clear = new(1, 1, 1, 0);

    public Color Fade(float alpha) => this with { A = alpha };

    /// The same hue and brightness with less colour; the amount is a part of the fullest colour.
    public Color Paler(float amount)
    {
        var (brightest, darkest) = (MathF.Max(R, MathF.Max(G, B)), MathF.Min(R, MathF.Min(G, B)));
        if (brightest == darkest) return this;
        var share = MathF.Max(0, 1 - amount * brightest / (brightest - darkest));
        return new(brightest - (brightest - R) * share, brightest - (brightest - G) * share, brightest - (brightest - B) * share, A);
    }

    public static Color Mix(Color from, Color to, float share) => new(
        from.R + (to.R - from.R) * share, from.G + (to.G - from.G) * share,
        from.B + (to.B - from.B) * share, from.A + (to.A - from.A) * share);

    /// The colour at a share of the way through several; white when there are none.
    public static Color Along(List<Color> colors, float share)
    {
        if (colors.Count == 0) return White;
        var place = Math.Clamp(share, 0, 1) * (colors.Count - 1);
        var first = (int)place;
        return Mix(colors[first], colors[Math.Min(first + 1, colors.Count - 1)], place - first);
    }

    public static Color operator *(Color one, Color other) => new(one.R * other.R, one.G * other.G, one.B * other.B, one.A * other.A);

    /// "#RRGGBB", without how opaque it is.
    public string ToHtml() => $"#{Byte(R):X2}{Byte(G):X2}{Byte(B):X2}";

    public SKColor ToSkia() => new(Byte(R), Byte(G), Byte(B), Byte(A));

    static byte Byte(float share) => (byte)Math.Clamp(MathF.Round(share * 255), 0, 255);

    public static Color From(SKColor color) => new(color.Red / 255f, color.Green / 255f, color.Blue / 255f, color.Alpha / 255f);

    /// "#RRGGBB", "#RRGGBBAA" or a colour of the pictures, "berry.light".
    public static bool TryParse(string text, out Color color)
    {
        color = White;
        if (text is not ['#', .. var digits])
        {
            var known = Hues.TryColor(text, out var hue);
            if (known) color = From(hue);
            return known;
        }
        if (digits.Length is not (6 or 8)) return false;
        if (!uint.TryParse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var value)) return false;
        if (digits.Length == 6) value = value << 8 | 255;
        color = new((value >> 24) / 255f, (value >> 16 & 255) / 255f, (value >> 8 & 255) / 255f, (value & 255) / 255f);
        return true;
    }
}
