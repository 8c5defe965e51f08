using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// What a brush leaves.
public partial class Daubix_TouchItem
{
    public Pixel paintColor = new(255, 0, 0);
    /// Half its width, in pixels.
    public int brushSize = 24;
    public bool hiQualityBrush;
    /// The paint covers only by and by: so much, from 0 to 1.
    public bool useAdditiveColors;
    public float brushAlphaStrength = 0.01f;
    public EraserMode eraserMode = EraserMode.BackgroundColor;
    /// What the other brushes leave. A picture may take the paint's colour.
    [Names(AssetKind.Picture)] public string customBrush = "", customPattern = "";
    public bool overrideCustomBrushColor;
    /// Straight lines begin and end on a grid of so many pixels.
    public int gridSize;

    LivePicture? _brush, _pattern;
    int brushSizeDiv4;
    Vector2? firstClick;

    public void SetBrushSize(int newSize)
    {
        brushSize = Math.Clamp(newSize, 1, LargestBrush);
        brushSizeDiv4 = hiQualityBrush ? 0 : brushSize / 4;
    }

    static Pixel Mix(Pixel old, Pixel paint, float share)
    {
        byte Part(byte from, byte to) => (byte)(from + (to - from) * share);
        return new(Part(old.R, paint.R), Part(old.G, paint.G), Part(old.B, paint.B), Part(old.A, paint.A));
    }

    Pixel Cover(Pixel old, Pixel paint) => useAdditiveColors ? Mix(old, paint, paint.A * brushAlphaStrength / 255) : paint;

    /// A picture's soft rim lies on what is painted and leaves no hole in it.
    static Pixel Rim(Pixel old, Pixel paint) => old.A > paint.A ? Mix(old, paint with { A = old.A }, paint.A / 255f) : paint;

    void Stamp(int x, int y)
    {
        if (drawMode == DrawMode.CustomBrush) DrawCustomBrush(x, y);
        else if (drawMode == DrawMode.Pattern) DrawPatternCircle(x, y);
        else if (drawMode == DrawMode.Eraser) Erase(x, y);
        else DrawCircle(x, y);
    }

    public void DrawCircle(int x, int y) => Disc(x, y, paintColor);

    public void Erase(int x, int y)
    {
        if (eraserMode == EraserMode.Default && _clearing is { } clearing)
            drawingTexture.DiscOf(x, y, brushSize, (row, from, to) => clearing.Row(row)[from..to].CopyTo(drawingTexture.Row(row)[from..]));
        else Disc(x, y, clearColor);
    }

    void Disc(int x, int y, Pixel color) => Disc(x, y, (row, from, to) =>
    {
        var pixels = drawingTexture.Row(row)[from..to];
        if (!useAdditiveColors) pixels.Fill(color);
        else foreach (ref var pixel in pixels) pixel = Cover(pixel, color);
    });

    /// The pattern lies still, and the brush uncovers it.
    public void DrawPatternCircle(int x, int y) => Disc(x, y, (row, from, to) =>
    {
        var pixels = drawingTexture.Row(row);
        var pattern = _pattern!.Row(row % _pattern.Height);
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
        var (left, low) = (Math.Clamp(x - _brush!.Width / 2, 0, Math.Max(0, texWidth - _brush.Width)), Math.Clamp(y - _brush.Height / 2, 0, Math.Max(0, texHeight - _brush.Height)));
        for (var row = 0; row < Math.Min(_brush.Height, texHeight); row++)
            for (var column = 0; column < Math.Min(_brush.Width, texWidth); column++)
                if (_brush.Row(row)[column] is { A: > 0 } paint && IsFree(left + column, low + row))
                {
                    ref var pixel = ref drawingTexture.Row(low + row)[left + column];
                    pixel = Cover(pixel, Rim(pixel, overrideCustomBrushColor ? paintColor with { A = paint.A } : paint));
                }
        drawingTexture.Change(left, low, _brush.Width, _brush.Height);
    }

    // Straight lines

    Vector2 Snapped(Vector2 pixel) => gridSize <= 0 ? pixel : new((int)pixel.X / gridSize * gridSize, (int)pixel.Y / gridSize * gridSize);

    /// The line is shown by a `Line` beside the sheet's picture, if there is one.
    void PreviewLine()
    {
        if (Node.Get<Line>() is not { } line || firstClick is null) return;
        var unit = this_Coll2D!.Bounds.Size / new Vector2(texWidth, texHeight);
        (line.InWorld, line.Width) = (true, 2 * brushSize * unit.X);
        line.Start = line.End = new(paintColor.R / 255f, paintColor.G / 255f, paintColor.B / 255f, paintColor.A / 255f);
        line.Points = [this_Coll2D.Bounds.Min + firstClick.Value * unit, this_Coll2D.Bounds.Min + Snapped(pixelUV) * unit];
    }

    /// A little longer than shown, at both ends.
    void DrawShapeLine()
    {
        if (firstClick is not { } start) return;
        firstClick = null;
        Node.Get<Line>()?.Points = [];
        var way = pixelUV - start;
        var more = way == default ? default : Vector2.Normalize(way) * brushSize / 4;
        BrushWay.Follow(start - more, Snapped(pixelUV + more), brushSizeDiv4, DrawCircle);
    }
}
