namespace Mossmere.Stage;

/// One point of a live picture, 0 to 255 each. The colours are not yet weighed by how opaque it is.
public readonly record struct Pixel(byte R, byte G, byte B, byte A = 255)
{
    public static implicit operator Pixel(Color color) => color.ToSkia() is var skia ? new(skia.Red, skia.Green, skia.Blue, skia.Alpha) : default;
}
