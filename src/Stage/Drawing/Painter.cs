using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Mossmere.Stage;

/// Draws the scene as it stands: the logical screen, letterboxed into a canvas of any size.
public static class Painter
{
    /// Frames from one look at what is out of view to the next, unless something new has come into view.
    const int LookAhead = 15;

    static readonly Brush _brush = new();
    static readonly Easel _easel = new(_brush);
    static readonly StillBack _back = new(_easel);
    static readonly List<(Picture Picture, float Scale)> _missing = [];
    static Task _ahead = Task.CompletedTask;
    static int _untilLook;
    /// No coarser picture may stand in while a better one is being made.
    static bool _isPatient;

    /// How many were in view at the last drawing.
    public static int PicturesDrawn => _brush.Dabs.Count;

    public static void Draw(SKCanvas canvas, int width, int height)
    {
        var scale = Math.Min(width / Camera.ScreenWidth, height / Camera.ScreenHeight);
        var (left, top) = (MathF.Round((width - Camera.ScreenWidth * scale) / 2), MathF.Round((height - Camera.ScreenHeight * scale) / 2));
        Pictures.ScreenScale = scale;
        Atlas.BeginFrame(canvas.Context);
        _brush.Clear();
        for (var i = 0; i < Camera.All.Count; i++)
            if (Camera.All[i] is { Lens: null, IsActive: true } camera) _brush.Look(camera, ViewOf(camera, scale, left, top));
        FindRasters();
        if (--_untilLook < 0 && _ahead.IsCompleted && !Atlas.IsFull && _brush.Views.Count > 0) PrepareBeyond();
        canvas.Clear(SKColors.Black);
        var done = _back.Paint(canvas, new(width, height), _brush);
        _easel.Paint(canvas, done, _brush.Dabs.Count - done);
    }

    /// The scene as it stands in a file of its own.
    public static void Save(string file, int width = (int)Camera.ScreenWidth, int height = (int)Camera.ScreenHeight)
    {
        using var image = Take(width, height);
        using var png = image.Encode(SKEncodedImageFormat.Png, 90);
        using var stream = File.Create(file);
        png.SaveTo(stream);
    }

    /// The scene as it stands, as pixels.
    public static SKImage Take(int width = (int)Camera.ScreenWidth, int height = (int)Camera.ScreenHeight)
    {
        using var surface = Atlas.NewSurface(new(width, height));
        _isPatient = true;
        try { Draw(surface.Canvas, width, height); }
        finally { _isPatient = false; }
        var image = surface.Snapshot();
        if (!image.IsTextureBacked) return image;
        using (image) return image.ToRasterImage(true);
    }

    /// Gives back all that lives on the graphics card. To be called before the window's graphics end.
    public static void Release()
    {
        _back.Forget();
        Atlas.Clear();
    }

    /// The world moves by whole pixels under a camera, so that nothing shimmers when it pans.
    static View ViewOf(Camera camera, float scale, float left, float top)
    {
        var toCanvas = camera.ToScreen * new Matrix3x2(scale, 0, 0, -scale, left, top + Camera.ScreenHeight * scale);
        toCanvas.Translation = new(MathF.Round(toCanvas.M31), MathF.Round(toCanvas.M32));
        var (min, max) = (camera.Viewport.Min, camera.Viewport.Max);
        // Outwards to whole pixels: no dark line at the edge of a screen that is nearly 16 by 9.
        var frame = SKRectI.Ceiling(new SKRect(
            left + min.X * Camera.ScreenWidth * scale, top + (1 - max.Y) * Camera.ScreenHeight * scale,
            left + max.X * Camera.ScreenWidth * scale, top + (1 - min.Y) * Camera.ScreenHeight * scale), outwards: true);
        return new(toCanvas, frame, false, -1, -1);
    }

    /// What a pan may bring into view is made ready beside the thread.
    static void PrepareBeyond()
    {
        _untilLook = LookAhead;
        _brush.LookBeyond();
        var missing = new List<(Picture Picture, float Scale)>();
        foreach (var dab in _brush.Beyond)
            if (dab is { Picture: { IsBroken: false } picture, Scale: > 0.001f and var scale } && !picture.IsReady(scale)) missing.Add((picture, scale));
        if (missing.Count > 0) _ahead = Task.Run(() => missing.ForEach(one => one.Picture.Prepare(one.Scale)));
    }

    static void FindRasters()
    {
        FindRasters(_brush.Dabs);
        FindRasters(_brush.Masks);
        if (_missing.Count > 0)
        {
            _untilLook = 0;
            Parallel.ForEach(_missing.Distinct(), static missing => missing.Picture.Prepare(missing.Scale));
            _missing.Clear();
            FindRasters(_brush.Dabs);
            FindRasters(_brush.Masks);
            _missing.Clear();
        }
        foreach (ref var dab in CollectionsMarshal.AsSpan(_brush.Dabs))
            if (dab.Raster is { Size.Width: > 0 } raster) Atlas.Show(raster);
        foreach (ref var dab in CollectionsMarshal.AsSpan(_brush.Masks))
            if (dab.Raster is { Size.Width: > 0 } raster) Atlas.Show(raster);
    }

    static void FindRasters(List<Dab> dabs)
    {
        foreach (ref var dab in CollectionsMarshal.AsSpan(dabs))
        {
            if (dab.Picture is null or { IsBroken: true } || dab.Raster is not null || dab.Scale is var scale && !(scale > 0.001f)) continue;
            if (!_isPatient || dab.Picture.IsReady(scale)) dab.Raster = dab.Picture.Find(scale);
            if (dab.Raster is null) _missing.Add((dab.Picture, scale));
        }
    }
}
