using System.Numerics;
using SkiaSharp;

namespace Mossmere.Stage;

/// From files, cameras and shipped pictures, and into files.
public sealed partial class LivePicture
{
    /// What a file may hold, in pixels.
    const long MostPixels = 16 << 20;
    /// Writes a painting eight times faster than the usual way, into a file a third larger: nobody waits when a page is turned.
    static readonly SKPngEncoderOptions _quick = new(SKPngEncoderFilterFlags.Up, 1);

    /// A PNG or JPEG file. None when it is something else, damaged or too large; why is logged.
    public static LivePicture? Read(ReadOnlySpan<byte> file, Vector2? pivot = null)
    {
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        if (codec is not { EncodedFormat: SKEncodedImageFormat.Png or SKEncodedImageFormat.Jpeg }) return Refuse("is neither PNG nor JPEG");
        var (width, height) = (codec.Info.Width, codec.Info.Height);
        if (width > Largest || height > Largest || (long)width * height > MostPixels) return Refuse($"is too large: {width}x{height}");
        var picture = new LivePicture(width, height, pivot);
        using var all = picture.Peek();
        var result = codec.GetPixels(picture.Info, all.Pixels.GetPixels());
        return result == SKCodecResult.Success ? picture : Refuse($"is damaged: {result}");
    }

    static LivePicture? Refuse(string why)
    {
        Log.Warn("a picture file " + why);
        return null;
    }

    /// What a camera sees, whether it is on or off; its view is cut or widened to the picture's shape at the sides.
    public static LivePicture Of(Camera camera, int width, int height, Vector2? pivot = null)
    {
        using var image = Painter.Take(camera, width, height);
        return Of(image, pivot);
    }

    /// A shipped picture, fitted into a size and centred. None when there is no such picture.
    public static LivePicture? Of(string address, int width, int height, Vector2? pivot = null)
    {
        if (Pictures.Painted(address) is not { } painted) return null;
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        surface.Canvas.Clear();
        var box = painted.Box;
        var scale = Math.Min(width / box.Width, height / box.Height);
        surface.Canvas.Translate(width / 2f, height / 2f);
        surface.Canvas.Scale(scale);
        surface.Canvas.Translate(-box.MidX, -box.MidY);
        using (painted.Picture) surface.Canvas.DrawPicture(painted.Picture);
        using var image = surface.Snapshot();
        return Of(image, pivot);
    }

    static LivePicture Of(SKImage image, Vector2? pivot)
    {
        var picture = new LivePicture(image.Width, image.Height, pivot);
        using var all = picture.Peek();
        image.ReadPixels(all.Pixels, 0, 0);
        return picture;
    }

    /// The same in another size.
    public LivePicture Resized(int width, int height)
    {
        var resized = new LivePicture(width, height, Pivot);
        using var from = Peek();
        using var to = resized.Peek();
        from.Pixels.ScalePixels(to.Pixels, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return resized;
    }

    public byte[] ToPng()
    {
        using var all = Peek();
        using var data = all.Pixels.Encode(_quick);
        return data!.ToArray();
    }
}
