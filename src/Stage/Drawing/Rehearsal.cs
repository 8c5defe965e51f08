using System.Numerics;
using SkiaSharp;

namespace Mossmere.Stage;

/// Paints clear dots in every way there is, before the first frame: a graphics card takes long over a way that is new to it, and no later frame should have to wait for that.
static class Rehearsal
{
    const int Side = 3;

    static readonly SKRect _corner = new(0, 0, Side, Side);

    public static void Paint(SKCanvas canvas, Brush brush, Easel easel)
    {
        var (grey, pale) = (new Color(0.5f, 0.5f, 0.5f), Color.White.Fade(0.5f));
        // Of a size that cards like and of another, to the pixel and between pixels.
        var usual = from dot in new[] { Dot(Side - 1), Dot(Side) }
                    from place in new[] { Matrix3x2.Identity, Matrix3x2.CreateScale(0.7f) }
                    from tint in new[] { Color.White, grey, pale, grey.Fade(0.5f) }
                    select dot with { Place = place, Tint = tint };
        brush.Begin([]);
        brush.Views.AddRange([new(Matrix3x2.Identity, _corner, false, -1, -1), new(Matrix3x2.Identity, _corner, IsRound: true, -1, -1)]);
        brush.Dabs.AddRange(usual);
        // A room's back is kept as an image, and that covers what was there.
        using var image = Atlas.NewSurface(new(Side, Side));
        easel.Paint(image.Canvas, 0, brush.Dabs.Count);
        image.Draw(canvas, 0, 0, StillBack.Covering);
        // In the other view a wash finds no light.
        brush.Gleams.Add(new(0, Vector2.Zero, 2, Color.White));
        var plain = brush.Dabs[0];
        brush.Masks.Add(plain);
        foreach (var way in new[]
        {
            plain, plain with { Tint = grey }, plain with { Tint = pale }, plain with { Picture = null }, plain with { Tint = grey, IsSilhouette = true }, plain with { Tint = grey, IsWash = true },
            plain with { MaskUse = MaskUse.Inside }, plain with { MaskUse = MaskUse.Outside }, plain with { Faded = new Sprite { Tint = pale } },
            plain with { Water = new() { Height = 1 } }, plain with { Water = new() { Height = 100 } }, plain with { Tint = pale, Water = new() { Height = 100 } },
        }) brush.Dabs.AddRange([way, way with { View = 1 }]);
        easel.Paint(canvas, 0, brush.Dabs.Count);
        canvas.Flush();
    }

    static Dab Dot(int side)
    {
        var picture = new LivePicture(side, side, pivot: new(0, 1));
        var raster = picture.At(1);
        Atlas.Show(raster);
        return new() { Picture = picture.Picture, Raster = raster, Part = picture.Picture.Box, Tint = Color.White, Cut = -1 };
    }
}
