using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Areas of one colour: they are filled, or nothing is painted outside the one in which a stroke began.
public partial class Daubix_TouchItem
{
    public bool useLockArea;
    /// The sheet is as fine as this picture, and areas can be those of the picture, not of what is painted.
    public bool useMaskImage;
    [Names(AssetKind.Picture)] public string maskTex = "";
    public bool useMaskLayerOnly;
    /// Clears the mask beside what is clear in it.
    public bool smoothenMaskEdges;
    /// Colours that differ no more than that, 0 to 255 in each part, are the same.
    public bool useThreshold;
    public byte paintThreshold = 128;
    /// Black lines may be painted on.
    public bool canDrawOnBlack = true;
    public bool getAreaSize;

    /// Pixels of the area in which a stroke has ended, those that have the paint's colour, their share in percent, and where the stroke began.
    public Action<(int fullArea, int filledArea, float percentageFilled, Vector3 point)>? AreaPaintedEvent;

    LivePicture? maskPixels;
    bool[]? lockMaskPixels;
    int initialX, initialY;

    bool IsFree(int x, int y) => !useLockArea || lockMaskPixels is null || lockMaskPixels[x + y * texWidth];

    public void ReadMaskImage() => SetMaskImage(Painted(maskTex)!);

    public void SetMaskImage(LivePicture mask)
    {
        if (_clearing is null && (mask.Width, mask.Height) != (texWidth, texHeight)) Show(drawingTexture.Resized(mask.Width, mask.Height));
        maskPixels = Smoothed(Fitted(mask));
    }

    LivePicture SourceOf(bool maskOnly) => maskOnly && maskPixels is not null ? maskPixels : drawingTexture;

    public bool CompareThreshold(byte one, byte other) => Math.Abs(one - other) <= paintThreshold;
    public static bool IsSameColor(Pixel color, byte r, byte g, byte b) => (color.R, color.G, color.B) == (r, g, b);

    /// Each part of the colour may be that of the one or of the other.
    bool IsLike(Pixel pixel, Pixel one, Pixel other, bool threshold)
    {
        bool Part(byte part, byte first, byte second) => part == first || part == second || threshold && (CompareThreshold(part, first) || CompareThreshold(part, second));
        return Part(pixel.R, one.R, other.R) && Part(pixel.G, one.G, other.G) && Part(pixel.B, one.B, other.B) && Part(pixel.A, one.A, other.A);
    }

    bool IsForbiddenBlack(Pixel seed) => !canDrawOnBlack && seed is { R: 0, G: 0, B: 0, A: > 0 };

    bool CanFill(Pixel seed, bool threshold, bool maskOnly) => (maskOnly, threshold) switch
    {
        (false, false) => seed != paintColor,
        (false, true) => seed != paintColor && !IsForbiddenBlack(seed),
        (true, false) => canDrawOnBlack || seed.A > 0,
        (true, true) => seed != paintColor && (canDrawOnBlack || seed.A == 0),
    };

    public void CallFloodFill(int x, int y) => Fill(x, y, useThreshold, useMaskLayerOnly);
    public void FloodFill(int x, int y) => Fill(x, y, threshold: false, maskOnly: false);
    public void FloodFillWithTreshold(int x, int y) => Fill(x, y, threshold: true, maskOnly: false);
    public void FloodFillMaskOnly(int x, int y) => Fill(x, y, threshold: false, maskOnly: true);
    public void FloodFillMaskOnlyWithThreshold(int x, int y) => Fill(x, y, threshold: true, maskOnly: true);

    void Fill(int x, int y, bool threshold, bool maskOnly)
    {
        var source = SourceOf(maskOnly);
        if (!IsInside(x, y) || source.Row(y)[x] is var seed && !CanFill(seed, threshold, maskOnly)) return;
        var area = Grow(x, y, source, threshold ? pixel => IsLike(pixel, seed, seed, threshold) : pixel => pixel == seed);
        for (var row = 0; row < texHeight; row++)
        {
            var pixels = drawingTexture.Row(row);
            for (var column = 0; column < texWidth; column++)
                if (area[column + row * texWidth]) pixels[column] = paintColor;
        }
        drawingTexture.Change(0, 0, texWidth, texHeight);
    }

    public void CreateAreaLockMask(int x, int y)
    {
        (initialX, initialY) = (x, y);
        Lock(x, y, useThreshold, useMaskLayerOnly);
    }

    public void LockAreaFill(int x, int y) => Lock(x, y, threshold: false, maskOnly: false);
    public void LockMaskFillWithThreshold(int x, int y) => Lock(x, y, threshold: true, maskOnly: false);
    public void LockAreaFillMaskOnly(int x, int y) => Lock(x, y, threshold: false, maskOnly: true);
    public void LockAreaFillWithThresholdMaskOnly(int x, int y) => Lock(x, y, threshold: true, maskOnly: true);

    /// Paint that is there already belongs to the area.
    void Lock(int x, int y, bool threshold, bool maskOnly)
    {
        var source = SourceOf(maskOnly);
        if (!IsInside(x, y) || source.Row(y)[x] is var seed && IsForbiddenBlack(seed)) return;
        lockMaskPixels = Grow(x, y, source, pixel => IsLike(pixel, seed, maskOnly && threshold ? seed : paintColor, threshold));
    }

    /// Every pixel that is reached from the first one through pixels that belong to the area. A pixel alone is no area.
    bool[] Grow(int x, int y, LivePicture source, Predicate<Pixel> belongs)
    {
        var (area, next, count) = (new bool[texWidth * texHeight], new Stack<(int X, int Y)>([(x, y)]), 0);
        while (next.TryPop(out var at))
        {
            var pixels = source.Row(at.Y);
            var found = area.AsSpan(at.Y * texWidth, texWidth);
            if (found[at.X]) continue;
            var (from, to) = (at.X, at.X + 1);
            while (from > 0 && belongs(pixels[from - 1])) from--;
            while (to < texWidth && belongs(pixels[to])) to++;
            found[from..to].Fill(true);
            count += to - from;
            if (at.Y > 0) Look(at.Y - 1, from, to);
            if (at.Y < texHeight - 1) Look(at.Y + 1, from, to);
        }
        if (count == 1) area[x + y * texWidth] = false;
        return area;

        // Where each stretch of the area begins.
        void Look(int row, int from, int to)
        {
            var pixels = source.Row(row);
            var found = area.AsSpan(row * texWidth, texWidth);
            var wasNew = false;
            for (var column = from; column < to; column++)
            {
                var isNew = !found[column] && belongs(pixels[column]);
                if (isNew && !wasNew) next.Push((column, row));
                wasNew = isNew;
            }
        }
    }

    void TellAreaPainted()
    {
        if (lockMaskPixels is null) return;
        var (all, painted) = (0, 0);
        for (var y = 0; y < texHeight; y++)
            for (var x = 0; x < texWidth; x++)
                if (lockMaskPixels[x + y * texWidth])
                {
                    all++;
                    if (IsSameColor(drawingTexture.Row(y)[x], paintColor.R, paintColor.G, paintColor.B)) painted++;
                }
        if (all > 0) AreaPaintedEvent.Raise((all, painted, 100f * painted / all, PixelToWorld(initialX, initialY)));
    }

    /// Two pixels around what is clear become clear.
    LivePicture Smoothed(LivePicture mask)
    {
        if (!smoothenMaskEdges) return mask;
        var smooth = new LivePicture(mask.Width, mask.Height);
        for (var y = 0; y < mask.Height; y++)
            for (var x = 0; x < mask.Width; x++)
                if (!IsClearNear(mask, x, y)) smooth.Row(y)[x] = mask.Row(y)[x];
        return smooth;
    }

    bool IsClearNear(LivePicture mask, int x, int y)
    {
        for (var row = Math.Max(0, y - 2); row <= Math.Min(mask.Height - 1, y + 2); row++)
            foreach (var pixel in mask.Row(row)[Math.Max(0, x - 2)..Math.Min(mask.Width, x + 3)])
                if (pixel.A < 255 - paintThreshold) return true;
        return false;
    }
}
