using System.Numerics;
using SkiaSharp;

namespace Mossmere.Stage;

/// Paints a clear dot in every way there is, before the first frame: a graphics card takes long over a way that is new to it, and no later frame should have to wait for that.
static class Rehearsal
{
    static readonly SKRect _corner = new(0, 0, 2, 2);

    public static void Paint(SKCanvas canvas, Brush brush, Easel easel)
    {
        brush.Begin([]);
        brush.Views.AddRange([new(Matrix3x2.Identity, _corner, false, -1, -1), new(Matrix3x2.Identity, _corner, IsRound: true, -1, -1)]);
        // In the other view a wash finds no light.
        brush.Gleams.Add(new(0, Vector2.Zero, 2, Color.White));
        var plain = Dot();
        var grey = plain with { Tint = new(0.5f, 0.5f, 0.5f) };
        brush.Masks.Add(plain);
        foreach (var way in new[]
        {
            plain, grey, plain with { Tint = Color.White.Fade(0.5f) }, plain with { Picture = null }, grey with { IsSilhouette = true }, grey with { IsWash = true },
            plain with { MaskUse = MaskUse.Inside }, plain with { MaskUse = MaskUse.Outside },
            plain with { Water = new() { Height = 1 } }, plain with { Water = new() { Height = 100 } },
        }) brush.Dabs.AddRange([way, way with { View = 1 }]);
        easel.Paint(canvas, 0, brush.Dabs.Count);
        canvas.Flush();
    }

    static Dab Dot()
    {
        var picture = new LivePicture((int)_corner.Width, (int)_corner.Height, pivot: new(0, 1));
        var raster = picture.At(1);
        Atlas.Show(raster);
        return new() { Picture = picture.Picture, Raster = raster, Part = _corner, Place = Matrix3x2.Identity, Tint = Color.White, Cut = -1 };
    }
}
