using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Lines from one pixel to another: those of a stroke, and straight ones that are shown before they are drawn.
public partial class Daubix_TouchItem
{
    /// Straight lines begin and end on a grid that has so many cells from left to right.
    public bool snapLinesToGrid;
    public int gridResolution = 128;
    /// Shown at both ends, in the paint's colour. A picture of 250 pixels becomes as wide as the line.
    public Node? previewLineCircle;

    Node? previewLineCircleStart, previewLineCircleEnd;
    Vector2? firstClick;

    int gridSize => gridResolution == 0 ? 0 : texWidth / gridResolution;

    public void DrawLine(Vector2 start, Vector2 end) => BrushWay.Follow(start, end, brushSizeDiv4, DrawCircle);
    public void DrawLineWithBrush(Vector2 start, Vector2 end) => BrushWay.Follow(start, end, brushSizeDiv4, DrawCustomBrush);
    public void DrawLineWithPattern(Vector2 start, Vector2 end) => BrushWay.Follow(start, end, brushSizeDiv4, DrawPatternCircle);
    public void EraseWithImageLine(Vector2 start, Vector2 end) => BrushWay.Follow(start, end, brushSizeDiv4, EraseWithImage);
    public void EraseWithBackgroundColorLine(Vector2 start, Vector2 end) => BrushWay.Follow(start, end, brushSizeDiv4, EraseWithBackgroundColor);

    public int SnapToGrid(int value) => gridSize == 0 ? 0 : value / gridSize * gridSize;

    Vector2 Snapped(Vector2 pixel) => snapLinesToGrid ? new(SnapToGrid((int)pixel.X), SnapToGrid((int)pixel.Y)) : pixel;

    /// From where the line has begun. A `Line` beside the sheet's picture shows it, if there is one.
    public void DrawShapeLinePreview(int x, int y)
    {
        var pixel = Snapped(new(x, y));
        firstClick ??= pixel;
        var (start, end) = (PixelToWorld(firstClick.Value.X, firstClick.Value.Y), PixelToWorld(pixel.X, pixel.Y));
        if (Node.Get<Line>() is { } line) (line.InWorld, line.Points) = (true, [start.Flat(), end.Flat()]);
        previewLineCircleStart?.Position = start with { Z = Node.Position.Z };
        previewLineCircleEnd?.Position = end with { Z = Node.Position.Z };
        ShowMarks(true);
    }

    void MakeMarks()
    {
        (previewLineCircleStart, previewLineCircleEnd) = (previewLineCircle?.Copy(Node), previewLineCircle?.Copy(Node));
        ShowMarks(false);
    }

    void ShowMarks(bool isOn)
    {
        previewLineCircleStart?.IsOn = isOn;
        previewLineCircleEnd?.IsOn = isOn;
    }

    public void UpdateLineModePreviewObjects()
    {
        var color = new Color(paintColor.R / 255f, paintColor.G / 255f, paintColor.B / 255f, paintColor.A / 255f);
        var pixel = this_Coll2D!.Bounds.Size.X / texWidth;
        if (Node.Get<Line>() is { } line) (line.Start, line.End, line.Width) = (color, color, 2 * brushSize * pixel);
        foreach (var mark in new[] { previewLineCircleStart, previewLineCircleEnd }.OfType<Node>())
        {
            mark.LocalScale = new(0.8f * brushSize * pixel / Node.WorldScale.X);
            mark.Get<Sprite>()?.Tint = color;
        }
    }

    /// A little longer than shown, at both ends.
    void DrawShapeLine()
    {
        if (firstClick is not { } start) return;
        firstClick = null;
        Node.Get<Line>()?.Points = [];
        ShowMarks(false);
        var way = pixelUV - start;
        var more = way == default ? default : Vector2.Normalize(way) * brushSize / 4;
        DrawLine(start - more, Snapped(pixelUV + more));
    }
}
