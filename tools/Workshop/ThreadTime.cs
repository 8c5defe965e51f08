using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Mossmere.Workshop;

/// The processor's time of this very thread: what a frame really works, whatever else the machine does meanwhile.
static partial class ThreadTime
{
    const int OfThread = 3;

    /// In milliseconds. Only Linux tells it exactly enough; elsewhere it is the time that passes.
    public static double Now => OperatingSystem.IsLinux() && Read(OfThread, out var time) == 0
        ? 1000.0 * time.Seconds + time.Nanoseconds / 1e6
        : Stopwatch.GetElapsedTime(0).TotalMilliseconds;

    readonly record struct Time(nint Seconds, nint Nanoseconds);

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int Read(int clock, out Time time);
}
