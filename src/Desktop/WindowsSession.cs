using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Mossmere.Stage;
using SDL;
using static SDL.SDL3;

namespace Mossmere.Desktop;

/// Windows tells only a program's windows that the computer is shut down or the family logs off, and ends the program as soon as they have heard it.
static unsafe partial class WindowsSession
{
    const int Procedure = -4;
    const uint SessionEnds = 0x16;

    static nint _usual;

    public static void SaveAtEnd(SDL_Window* window)
    {
        if (!OperatingSystem.IsWindows()) return;
        var handle = SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_WIN32_HWND_POINTER, 0);
        _usual = SetWindow(handle, Procedure, &Take);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvStdcall)])]
    static nint Take(nint window, uint message, nint isCertain, nint why)
    {
        if (message == SessionEnds && isCertain != 0)
        {
            // Windows would not wait. What cannot take its place now does so at the next start.
            DataFiles.Patience = 0;
            Theatre.Close();
            Host.Quit();
        }
        return Call(_usual, window, message, isCertain, why);
    }

    [LibraryImport("user32", EntryPoint = "SetWindowLongPtrW")]
    private static partial nint SetWindow(nint window, int what, delegate* unmanaged[Stdcall]<nint, uint, nint, nint, nint> value);

    [LibraryImport("user32", EntryPoint = "CallWindowProcW")]
    private static partial nint Call(nint procedure, nint window, uint message, nint first, nint second);
}
