using SkiaSharp;

namespace Mossmere.Desktop;

/// A way to bring a drawing into the window.
interface IScreen : IDisposable
{
    void Draw(int width, int height, Action<SKCanvas, int, int> paint);
}
