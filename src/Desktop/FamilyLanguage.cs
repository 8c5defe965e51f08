using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Mossmere.Desktop;

static unsafe class FamilyLanguage
{
    /// The first one the computer is set to, as in "en" or "zh-CN".
    public static string Read()
    {
        int count;
        var locales = SDL_GetPreferredLocales(&count);
        if (locales == null) return "en";
        var (language, country) = count == 0 ? ("en", null) : (Marshal.PtrToStringUTF8((nint)locales[0]->language), Marshal.PtrToStringUTF8((nint)locales[0]->country));
        SDL_free(locales);
        return country is null ? language ?? "en" : $"{language}-{country}";
    }
}
