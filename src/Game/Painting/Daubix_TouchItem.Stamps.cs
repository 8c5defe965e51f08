using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// What a brush leaves.
public partial class Daubix_TouchItem
{
    const int LargestBrush = 999;

    public Pixel paintColor = new(255, 0, 0);
    /// Half its width, in pixels.
    public int brushSize = 24;
    /// Stamps its brush at every pixel of a stroke, not only now and then.
    public bool hiQualityBrush;
    /// The paint covers only by and by: so much, from 0 to 1.
    public bool useAdditiveColors;
    public float brushAlphaStrength = 0.01f;
    public EraserMode eraserMode = EraserMode.BackgroundColor;

    /// Pictures that a brush can leave, and which of them it does.
    public bool useCustomBrushes;
    [Names(AssetKind.Picture)] public List<string> customBrushes = [];
    public int selectedBrush;
    /// It takes on the paint's colour: so much, from 0 to 1.
    public bool overrideCustomBrushColor;
    public float brushAlphaLerpVal = 0.1f;
    /// Where the paint covers by and by, what is clearer in the picture does so more slowly.
    public bool useCustomBrushAlpha = true;

    /// Patterns that a brush can uncover, and which of them it does.
    public bool useCustomPatterns;
    [Names(AssetKind.Picture)] public List<string> customPatterns = [];
    public int selectedPattern;

    LivePicture? _brush, _pattern;
    int brushSizeDiv4;

    public void SetBrushSize(int newSize)
    {
        brushSize = Math.Clamp(newSize, 1, LargestBrush);
        brushSizeDiv4 = hiQualityBrush ? 0 : brushSize / 4;
        UpdateLineModePreviewObjects();
    }

    public void SetPaintColor(Pixel color)
    {
        paintColor = color;
        UpdateLineModePreviewObjects();
    }

    public void SetBrushAlphaStrength(float strength) => brushAlphaStrength = strength;

    /// After another one has been selected.
    public void ReadCurrentCustomBrush() => _brush = Painted(customBrushes[selectedBrush]);
    public void ReadCurrentCustomPattern() => _pattern = Painted(customPatterns[selectedPattern]);

    public static byte ByteLerp(byte from, byte to, float share) => (byte)(from + (to - from) * Math.Clamp(share, 0, 1));

    static Pixel Mix(Pixel old, Pixel paint, float share) =>
        new(ByteLerp(old.R, paint.R, share), ByteLerp(old.G, paint.G, share), ByteLerp(old.B, paint.B, share), ByteLerp(old.A, paint.A, share));

    void Stamp(int x, int y)
    {
        if (drawMode == DrawMode.CustomBrush) DrawCustomBrush(x, y);
        else if (drawMode == DrawMode.Pattern) DrawPatternCircle(x, y);
        else if (drawMode != DrawMode.Eraser) DrawCircle(x, y);
        else if (eraserMode == EraserMode.Default) EraseWithImage(x, y);
        else EraseWithBackgroundColor(x, y);
    }

    public void DrawPoint(int x, int y)
    {
        if (!IsInside(x, y)) return;
        drawingTexture.Row(y)[x] = paintColor;
        drawingTexture.Change(x, y, 1, 1);
    }

    public void DrawCircle(int x, int y) => Disc(x, y, paintColor);
    public void EraseWithBackgroundColor(int x, int y) => Disc(x, y, clearColor);

    public void EraseWithImage(int x, int y) => drawingTexture.DiscOf(x, y, brushSize, (row, from, to) => _clearing?.Row(row)[from..to].CopyTo(drawingTexture.Row(row)[from..]));

    void Disc(int x, int y, Pixel color) => Disc(x, y, (row, from, to) =>
    {
        var pixels = drawingTexture.Row(row)[from..to];
        if (!useAdditiveColors) pixels.Fill(color);
        else foreach (ref var pixel in pixels) pixel = Mix(pixel, color, color.A * brushAlphaStrength / 255);
    });

    /// The pattern lies still, and the brush uncovers it.
    public void DrawPatternCircle(int x, int y) => Disc(x, y, (row, from, to) =>
    {
        if (_pattern is null) return;
        var pixels = drawingTexture.Row(row);
        var pattern = _pattern.Row(row % _pattern.Height);
        for (var column = from; column < to; column++) pixels[column] = pattern[column % pattern.Length];
    });

    /// Only where the area is not locked.
    void Disc(int x, int y, Action<int, int, int> paint) => drawingTexture.DiscOf(x, y, brushSize, !useLockArea ? paint : (row, from, to) =>
    {
        for (var column = from; column < to; column++)
            if (IsFree(column, row)) paint(row, column, column + 1);
    });

    /// The whole picture of the brush, pushed back onto the sheet.
    public void DrawCustomBrush(int x, int y)
    {
        if (_brush is null) return;
        var (left, low) = (Math.Clamp(x - _brush.Width / 2, 0, Math.Max(0, texWidth - _brush.Width)), Math.Clamp(y - _brush.Height / 2, 0, Math.Max(0, texHeight - _brush.Height)));
        for (var row = 0; row < Math.Min(_brush.Height, texHeight); row++)
            for (var column = 0; column < Math.Min(_brush.Width, texWidth); column++)
                if (_brush.Row(row)[column] is { A: > 0 } paint && IsFree(left + column, low + row))
                {
                    ref var pixel = ref drawingTexture.Row(low + row)[left + column];
                    pixel = Stamped(pixel, paint);
                }
        drawingTexture.Change(left, low, _brush.Width, _brush.Height);
    }

    Pixel Stamped(Pixel old, Pixel brush)
    {
        if (useAdditiveColors)
            return Mix(old, (overrideCustomBrushColor ? paintColor : brush) with { A = paintColor.A }, useCustomBrushAlpha ? brushAlphaStrength * brush.A / 100 : brushAlphaLerpVal);
        var paint = overrideCustomBrushColor ? Mix(old, paintColor, brushAlphaLerpVal) with { A = brush.A } : brush;
        // A soft rim lies on what is painted and leaves no hole in it.
        return old.A > paint.A ? Mix(old, paint with { A = old.A }, paint.A / 255f) : paint;
    }
}
