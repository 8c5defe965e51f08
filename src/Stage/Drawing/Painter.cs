using SkiaSharp;

namespace Mossmere.Stage;

/// Draws the scene as it stands: the logical screen, letterboxed into a canvas of any size.
public static class Painter
{
    public static void Draw(SKCanvas canvas, int width, int height) => throw new NotImplementedException();
}
