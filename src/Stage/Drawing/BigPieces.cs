using System.Runtime.InteropServices;

namespace Mossmere.Stage;

/// Memory of pictures. Linux's C library keeps freed pieces of it for itself, several hundred megabytes after some rooms,
/// unless it is told from which size on to give them back at once.
static partial class BigPieces
{
    const int MapThreshold = -3;

    public static void GiveBack()
    {
        if (!OperatingSystem.IsLinux()) return;
        try { SetOption(MapThreshold, 256 << 10); }
        catch (Exception fault) when (fault is DllNotFoundException or EntryPointNotFoundException) { /* another C library */ }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
