using Mossmere.Stage;

namespace Mossmere.Game;

/// Areas of one colour: they are filled, or nothing is painted outside the one in which a stroke began.
public partial class Daubix_TouchItem
{
    public bool useLockArea;
    /// Areas are those of this picture, not of what is painted.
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

    /// Pixels of the area in which a stroke has ended, those that have the paint's colour, and their share in percent.
    public Action<(int fullArea, int filledArea, float percentageFilled)>? AreaPaintedEvent;

    LivePicture? maskPixels;
    bool[]? lockMaskPixels;

    bool IsFree(int x, int y) => !useLockArea || lockMaskPixels is null || lockMaskPixels[x + y * texWidth];

    LivePicture Source => useMaskLayerOnly && maskPixels is not null ? maskPixels : drawingTexture;

    /// Each part of the colour may be that of the one or of the other.
    bool IsLike(Pixel pixel, Pixel one, Pixel other)
    {
        var most = useThreshold ? paintThreshold : 0;
        bool Part(byte part, byte first, byte second) => Math.Abs(part - first) <= most || Math.Abs(part - second) <= most;
        return Part(pixel.R, one.R, other.R) && Part(pixel.G, one.G, other.G) && Part(pixel.B, one.B, other.B) && Part(pixel.A, one.A, other.A);
    }

    bool IsForbiddenBlack(Pixel seed) => !canDrawOnBlack && seed is { R: 0, G: 0, B: 0, A: > 0 };

    bool CanFill(Pixel seed) => (useMaskLayerOnly, useThreshold) switch
    {
        (false, false) => seed != paintColor,
        (false, true) => seed != paintColor && !IsForbiddenBlack(seed),
        (true, false) => canDrawOnBlack || seed.A > 0,
        (true, true) => seed != paintColor && (canDrawOnBlack || seed.A == 0),
    };

    public void CallFloodFill(int x, int y)
    {
        if (!IsInside(x, y) || Source.Row(y)[x] is var seed && !CanFill(seed)) return;
        var area = Grow(x, y, useThreshold ? pixel => IsLike(pixel, seed, seed) : pixel => pixel == seed);
        for (var row = 0; row < texHeight; row++)
        {
            var pixels = drawingTexture.Row(row);
            for (var column = 0; column < texWidth; column++)
                if (area[column + row * texWidth]) pixels[column] = paintColor;
        }
        drawingTexture.Change(0, 0, texWidth, texHeight);
    }

    /// Paint that is there already belongs to the area.
    public void CreateAreaLockMask(int x, int y)
    {
        if (!IsInside(x, y) || Source.Row(y)[x] is var seed && IsForbiddenBlack(seed)) return;
        lockMaskPixels = Grow(x, y, pixel => IsLike(pixel, seed, useMaskLayerOnly && useThreshold ? seed : paintColor));
    }

    /// Every pixel that is reached from the first one through pixels that belong to the area. A pixel alone is no area.
    bool[] Grow(int x, int y, Predicate<Pixel> belongs)
    {
        var (area, next, count) = (new bool[texWidth * texHeight], new Stack<(int X, int Y)>([(x, y)]), 0);
        while (next.TryPop(out var at))
        {
            var pixels = Source.Row(at.Y);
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
            var pixels = Source.Row(row);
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
                    if (drawingTexture.Row(y)[x] with { A = 0 } == paintColor with { A = 0 }) painted++;
                }
        if (all > 0) AreaPaintedEvent.Raise((all, painted, 100f * painted / all));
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
