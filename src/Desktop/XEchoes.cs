using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;

namespace Mossmere.Desktop;

/// An X server tells of every click twice: at once by the mouse itself and, as soon as the desktop lets it through, by the pointer that all mice move.
/// A short one would count twice, so the game hears only the mouse; where SDL ignores that one, because the window lacks the focus, it hears both.
static unsafe class XEchoes
{
    const int Extended = 35, Press = 4, Release = 5;

    /// As XGenericEventCookie and XIDeviceEvent begin.
    record struct News(int Type, nuint Serial, int IsSent, nint Display, int Extension, int What, uint Cookie, nint Click);
    record struct Click(int Type, nuint Serial, int IsSent, nint Display, int Extension, int What, nuint Time, int Device, int Source);

    public static void Ignore()
    {
        if (OperatingSystem.IsLinux()) SDL3.SDL_SetX11EventHook(&IsNew, 0);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool IsNew(nint ours, nint told)
    {
        var news = (News*)told;
        if (news->Type != Extended || news->What is not (Press or Release) || news->Click == 0) return true;
        var click = (Click*)news->Click;
        return click->Device == click->Source || SDL3.SDL_GetKeyboardFocus() == null || SDL3.SDL_GetMouseFocus() == null;
    }
}
