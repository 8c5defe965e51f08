using SkiaSharp;

namespace Mossmere.Stage;

/// Characters the game has not drawn itself, from whatever font the system has for them.
static class SystemLetters
{
    /// A capital of an ordinary font is about .72 of its size high.
    const float Size = 100 / 0.72f;

    static readonly List<SKTypeface> _used = [];

    public static Letter? Find(char character)
    {
        if (char.IsControl(character) || char.IsSurrogate(character)) return null;
        if (FontWith(character) is not { } typeface) return null;
        using var font = new SKFont(typeface, Size);
        var glyph = font.GetGlyph(character);
        return new(font.GetGlyphWidths([glyph])[0], font.GetGlyphPath(glyph) ?? new SKPath(), IsSolid: true);
    }

    static SKTypeface? FontWith(char character)
    {
        if (_used.Find(font => Has(font, character)) is { } used) return used;
        var fonts = SKFontManager.Default;
        var found = fonts.MatchCharacter(character)
            ?? fonts.FontFamilies.Select(family => fonts.MatchFamily(family)).FirstOrDefault(font => font is not null && Has(font, character));
        if (found is not null) _used.Add(found);
        return found;
    }

    static bool Has(SKTypeface typeface, char character)
    {
        using var font = new SKFont(typeface);
        return font.GetGlyph(character) != 0;
    }
}
