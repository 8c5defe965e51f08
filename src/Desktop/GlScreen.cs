/*
 * Paints frames with Skia straight into the window's own OpenGL framebuffer. Open builds the GL
 * context and Skia's GRContext, or returns null so that the caller can fall back to PlainScreen;
 * Draw then reuses one surface until the size changes. Dispose goes in reverse order, since the
 * surface needs the GRContext and that needs the GL context.
 */
using Mossmere.Stage;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Mossmere.Desktop;

/// Draws on the graphics card through OpenGL.
sealed unsafe class GlScreen : IScreen
{
    readonly SDL_Window* _window;
    readonly SDL_GLContextState* _context;
    readonly GRContext _graphics;
    SKSurface? _surface;
    (int, int) _size;

    GlScreen(SDL_Window* window, SDL_GLContextState* context, GRContext graphics)
    {
        _window = window;
        _context = context;
        _graphics = graphics;
    }

    /// None where there is no OpenGL.
    public static GlScreen? Open(SDL_Window* window)
    {
        var context = SDL_GL_CreateContext(window);
        if (context == null) return null;
        SDL_GL_SetSwapInterval(1);
        // Asked for names beginning with "egl", some drivers answer with functions that crash.
        using var functions = GRGlInterface.Create(name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name));
        if (functions is not null && GRContext.CreateGl(functions) is { } graphics) return new(window, context, graphics);
        SDL_GL_DestroyContext(context);
        return null;
    }

    public void Draw(int width, int height, Action<SKCanvas, int, int> paint)
    {
        if (_surface is null || _size != (width, height)) Resize(width, height);
        // After a failed Resize this frame is skipped, and the next Draw tries again because the
        // surface is still null.
        if (_surface is null) return;
        paint(_surface.Canvas, width, height);
        _surface.Canvas.Flush();
        _graphics.Flush();
        SDL_GL_SwapWindow(_window);
    }

    void Resize(int width, int height)
    {
        _surface?.Dispose();
        _size = (width, height);
        // Framebuffer 0 is the window's own; the 8 stencil bits match those Window.Open asks for
        // before it creates the window.
        using var target = new GRBackendRenderTarget(width, height, 0, 8, new GRGlFramebufferInfo(0, SKColorType.Rgba8888.ToGlSizedFormat()));
        // OpenGL counts rows from the bottom, so with the other origin the picture would stand
        // upside down.
        _surface = SKSurface.Create(_graphics, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
        if (_surface is null) Log.Error($"no surface of {width}x{height}");
    }

    public void Dispose()
    {
        Painter.Release();
        _surface?.Dispose();
        _graphics.Dispose();
        SDL_GL_DestroyContext(_context);
    }
}
