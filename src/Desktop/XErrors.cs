using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Mossmere.Stage;

namespace Mossmere.Desktop;

/// Where windows belong to an X server, any fault it reports would end the program at once, without saving:
/// for instance when the desktop has just taken away the frame that the window library asks about. So would the end of the server itself.
static unsafe partial class XErrors
{
    public static void Survive()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            SetHandler(&GoOn);
            SetEndHandler(&Save);
        }
        catch (DllNotFoundException) { /* no X here */ }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int GoOn(nint display, nint error) => 0;

    /// The family has logged off, or the display has failed. The library ends the program after this.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Save(nint display)
    {
        // A postcard may still have to be drawn.
        Painter.GiveUpCard();
        Theatre.Close();
        return 0;
    }

    [LibraryImport("libX11.so.6", EntryPoint = "XSetErrorHandler")]
    private static partial nint SetHandler(delegate* unmanaged[Cdecl]<nint, nint, int> handler);

    [LibraryImport("libX11.so.6", EntryPoint = "XSetIOErrorHandler")]
    private static partial nint SetEndHandler(delegate* unmanaged[Cdecl]<nint, int> handler);
}
