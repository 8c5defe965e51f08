using Mossmere.Stage;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Mossmere.Desktop;

/// Draws with the processor and shows the result as one picture: slower, but it plays where OpenGL is missing.
sealed unsafe class PlainScreen : IScreen
{
    /// How often a renderer is asked for, twenty times a second: while the window still changes its size there is none.
    const int Patience = 20;

    readonly SDL_Renderer* _renderer;
    SDL_Texture* _texture;
    SKBitmap? _bitmap;
    SKCanvas? _canvas;

    PlainScreen(SDL_Renderer* renderer) => _renderer = renderer;

    public static PlainScreen? Open(SDL_Window* window)
    {
        for (var left = Patience; left > 0; left--)
        {
            var renderer = SDL_CreateRenderer(window, (byte*)null);
            if (renderer != null)
            {
                SDL_SetRenderVSync(renderer, 1);
                return new(renderer);
            }
            Thread.Sleep(50);
            SDL_PumpEvents();
        }
        return null;
    }

    public void Draw(int width, int height, Action<SKCanvas, int, int> paint)
    {
        if (_bitmap is null || (_bitmap.Width, _bitmap.Height) != (width, height)) Resize(width, height);
        paint(_canvas!, width, height);
        SDL_UpdateTexture(_texture, null, _bitmap!.GetPixels(), _bitmap.RowBytes);
        SDL_RenderTexture(_renderer, _texture, null, null);
        SDL_RenderPresent(_renderer);
    }

    void Resize(int width, int height)
    {
        Forget();
        _bitmap = new(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        _canvas = new(_bitmap);
        _texture = SDL_CreateTexture(_renderer, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, SDL_TextureAccess.SDL_TEXTUREACCESS_STREAMING, width, height);
    }

    void Forget()
    {
        _canvas?.Dispose();
        _bitmap?.Dispose();
        if (_texture != null) SDL_DestroyTexture(_texture);
    }

    public void Dispose()
    {
        Painter.Release();
        Forget();
        SDL_DestroyRenderer(_renderer);
    }
}
