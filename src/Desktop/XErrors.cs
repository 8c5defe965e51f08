using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Mossmere.Desktop;

/// Where windows belong to an X server, any fault it reports would end the program at once, without saving:
/// for instance when the desktop has just taken away the frame that the window library asks about.
static unsafe partial class XErrors
{
    public static void Survive()
    {
        if (!OperatingSystem.IsLinux()) return;
        try { SetHandler(&GoOn); }
        catch (DllNotFoundException) { /* no X here */ }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int GoOn(nint display, nint error) => 0;

    [LibraryImport("libX11.so.6", EntryPoint = "XSetErrorHandler")]
    private static partial nint SetHandler(delegate* unmanaged[Cdecl]<nint, nint, int> handler);
}
