/*
 * Gives Host the computer's preferred language and a way to open pages, which logs a warning when
 * SDL refuses.
 */
using System.Runtime.InteropServices;
using Mossmere.Stage;
using static SDL.SDL3;

namespace Mossmere.Desktop;

/// What the computer can do for the game beside the window.
static unsafe class Lending
{
    public static void Begin()
    {
        Host.Language = PreferredLanguage();
        Host.OpeningPage = static page => { if (!SDL_OpenURL(page)) Log.Warn($"cannot be opened: {SDL_GetError()}", page); };
    }

    static string PreferredLanguage()
    {
        int count;
        var locales = SDL_GetPreferredLocales(&count);
        if (locales == null) return "en";
        var (language, country) = count == 0 ? ("en", null) : (Marshal.PtrToStringUTF8((nint)locales[0]->language), Marshal.PtrToStringUTF8((nint)locales[0]->country));
        // Freed only now, because both strings are read from this memory; "zh" and "CN" become
        // "zh-CN", "en" without a country stays "en".
        SDL_free(locales);
        return country is null ? language ?? "en" : $"{language}-{country}";
    }
}
