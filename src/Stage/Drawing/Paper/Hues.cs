/*
 * Turns colour names from text into Skia colours, using a fixed palette. `TryColor` does the
 * reading: it cuts off the share, then the tone, and looks up what is left. `Color` makes a
 * `FormatException` of its failure, and `Of` builds on `Color` to give a whole row of colours.
 */
using System.Globalization;
using SkiaSharp;

namespace Mossmere.Stage;

/// The colours everything is painted in: hues of three tones, and a few singles.
public static class Hues
{
    /// <summary>
    /// The order light, base, shade matters: `TryColor` picks a tone by its index.
    /// </summary>
    static readonly Dictionary<string, SKColor[]> _tones = new()
    {
        ["cream"] = Tones(0xFFF8E8, 0xFAEBD0, 0xE5C9A3), ["honey"] = Tones(0xFFDD8F, 0xF6B94F, 0xD98A35),
        ["clay"] = Tones(0xFFB48C, 0xEA8058, 0xC25A41), ["berry"] = Tones(0xF7908F, 0xDB566C, 0xA83B59),
        ["rose"] = Tones(0xFFDACD, 0xF6B0A9, 0xDB858A), ["moss"] = Tones(0xC3D784, 0x8DB054, 0x5F8641),
        ["fern"] = Tones(0x86B892, 0x4C886C, 0x2F6353), ["mere"] = Tones(0xAFE0DA, 0x64B3B5, 0x3D8791),
        ["dusk"] = Tones(0xC0C6EF, 0x868DCD, 0x5D60A6), ["plum"] = Tones(0xB88FB6, 0x80588A, 0x573A63),
        ["wood"] = Tones(0xE8BE8E, 0xC68D5C, 0x8E5B3F), ["bark"] = Tones(0xD9A97C, 0xAD7850, 0x7F523A),
        ["straw"] = Tones(0xF0CD9A, 0xD6A066, 0x9C683F), ["crust"] = Tones(0xF6C98A, 0xD58F4E, 0x9C5C36),
        ["stone"] = Tones(0xE3D9CE, 0xC2B3A8, 0x978881), ["fawn"] = Tones(0xF1D3B0, 0xDDAE83, 0xB47D5C),
        ["mist"] = Tones(0xF4FBF0, 0xBFE6DC, 0x8CC7CB), ["coal"] = Tones(0x7A5A63, 0x54394A, 0x38243A),
        ["fair"] = Tones(0xFFE7CF, 0xFBD0AC, 0xE8A584), ["tan"] = Tones(0xF4C498, 0xDC9F70, 0xB97650),
        ["deep"] = Tones(0xBE8660, 0x986345, 0x6F4334), ["folk"] = Tones(0xCFDF9C, 0xA3C174, 0x76985A),
    };

    static readonly Dictionary<string, SKColor> _singles = new()
    {
        ["ink"] = Solid(0x3A2432), ["white"] = Solid(0xFFFCF3), ["rim"] = Solid(0xFFF3CF),
        ["glow"] = Solid(0xFFD873), ["shadow"] = Solid(0x6B3A35), ["cheek"] = Solid(0xF2756B),
    };

    /// <summary>
    /// Only hues with tones; singles such as "ink" are not among them.
    /// </summary>
    public static IEnumerable<string> Names => _tones.Keys;
    public static bool IsHue(string name) => _tones.ContainsKey(name);

    /// "berry", "berry.light", "ink" or "#F7908F"; "/40" behind it is 40 % opaque.
    public static SKColor Color(string text)
    {
        if (TryColor(text, out var color)) return color;
        throw new FormatException($"unknown hue `{text}`{Near.Hint(text.Split('/', '.')[0], _tones.Keys.Concat(_singles.Keys))}");
    }

    /// <summary>
    /// The colour counts only when the answer is true: a share that is out of range leaves an odd
    /// one behind.
    /// </summary>
    public static bool TryColor(string text, out SKColor color)
    {
        // "berry.light/40" becomes "berry.light" and "40", then "berry" and "light".
        var (name, share) = Cut(text, '/');
        var (hue, tone) = Cut(name, '.');
        color = default;
        if (share != "" && !TryPercent(share, out color)) return false;
        // The share's alpha is kept aside here, because `color` is overwritten by the lookup
        // below.
        var alpha = share == "" ? (byte)255 : color.Alpha;
        // Singles are looked up by the whole name, so "ink.light" is refused, while "berry"
        // without a tone takes the base, index 1.
        if (name is ['#', .. var digits] && digits.Length == 6 && uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value)) color = Solid(value);
        else if (_tones.TryGetValue(hue, out var tones) && tone is "light" or "" or "shade") color = tones![tone == "light" ? 0 : tone == "" ? 1 : 2];
        else if (!_singles.TryGetValue(name, out color)) return false;
        color = color.WithAlpha(alpha);
        return true;
    }

    /// Light, base and shade of a named hue, or the two and more colours of an own one.
    public static SKColor[] Of(string text)
    {
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // Each part may carry its own tone and share, as in "berry.light #F7908F/40".
        if (parts.Length > 1) return Array.ConvertAll(parts, Color);
        var (name, share) = Cut(text, '/');
        // `Cut` dropped the slash. Put back, it lets "berry/40" become "berry.light/40",
        // "berry/40" and "berry.shade/40".
        if (share != "") share = "/" + share;
        if (IsHue(name)) return [Color($"{name}.light{share}"), Color(name + share), Color($"{name}.shade{share}")];
        // Called only for its exception: an unknown name fails here with a hint, and a good single
        // colour such as "ink" or "berry.light" goes on to the message below.
        Color(text);
        throw new FormatException($"`{text}` is one colour; a hue is a palette name or two and more colours");
    }

    /// <summary>
    /// Hands the share back as the alpha of a black colour: 40 gives 102, 100 gives 255.
    /// </summary>
    static bool TryPercent(string text, out SKColor color)
    {
        var good = Numbers.TryRead(text, out var percent) && percent is >= 0 and <= 100;
        color = new SKColor(0, 0, 0, (byte)MathF.Round(percent * 2.55f));
        return good;
    }

    /// <summary>
    /// Cuts at the first such character and drops it. Without one, the second part is empty, which
    /// callers take as "not given"; so "berry/" is as opaque as "berry".
    /// </summary>
    static (string Before, string After) Cut(string text, char at) =>
        text.IndexOf(at) is >= 0 and var place ? (text[..place], text[(place + 1)..]) : (text, "");

    /// <summary>
    /// Palette values hold no alpha; without the top byte set they would be wholly transparent.
    /// </summary>
    static SKColor Solid(uint value) => new(value | 0xFF000000);
    static SKColor[] Tones(uint light, uint plain, uint shade) => [Solid(light), Solid(plain), Solid(shade)];
}
