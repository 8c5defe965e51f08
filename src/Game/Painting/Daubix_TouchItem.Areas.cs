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
        Grow(x, y, pixel => IsLike(pixel, seed, seed), (column, row) => drawingTexture.Row(row)[column] = paintColor);
        drawingTexture.Change(0, 0, texWidth, texHeight);
    }

    /// Paint that is there already belongs to the area.
    public void CreateAreaLockMask(int x, int y)
    {
        if (!IsInside(x, y) || Source.Row(y)[x] is var seed && IsForbiddenBlack(seed)) return;
        lockMaskPixels = Grow(x, y, pixel => IsLike(pixel, seed, useMaskLayerOnly && useThreshold ? seed : paintColor), static (_, _) => { });
    }

    /// Every pixel that is reached from the first one through pixels that belong to the area. A pixel alone is no area.
    bool[] Grow(int x, int y, Predicate<Pixel> belongs, Action<int, int> found)
    {
        var (source, area, next) = (Source, new bool[texWidth * texHeight], new Queue<(int X, int Y)>());
        void Look(int column, int row)
        {
            if (!IsInside(column, row) || area[column + row * texWidth] || !belongs(source.Row(row)[column])) return;
            area[column + row * texWidth] = true;
            found(column, row);
            next.Enqueue((column, row));
        }
        next.Enqueue((x, y));
        while (next.TryDequeue(out var at))
        {
            Look(at.X, at.Y - 1);
            Look(at.X + 1, at.Y);
            Look(at.X - 1, at.Y);
            Look(at.X, at.Y + 1);
        }
        return area;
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
