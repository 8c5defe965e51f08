using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Delayed calls. Those that begin with This end with their host, when it is removed or becomes inactive;
/// the others outlive rooms and do not use the component given.
/// A delay of 0 calls before the start returns: never store the handle afterwards as "running".
public static class RoutineUtils
{
    public static Routine ThisDelayCall(Component mono, float delaySeconds, Action? action) => mono.Run(DelayToInvoke.DelayToInvokeDo(action, delaySeconds));
    public static Routine ThisDelayEndFrameCall(Component mono, Action? action) => mono.Run(DelayToInvoke.DelayToInvokeDoEndFrame(action));
    public static Routine ThisDelayFrameCall(Component mono, int frameCount, Action? action) => mono.Run(DelayToInvoke.DelayToInvokeFrame(action, frameCount));
    public static Routine ThisDelayUntilCall(Component mono, Func<bool> func, Action? action) => mono.Run(DelayToInvoke.DelayToInvokeUntil(action, func));
    public static Routine ThisDelayWhileCall(Component mono, Func<bool> func, Action? action) => mono.Run(DelayToInvoke.DelayToInvokeWhile(action, func));

    public static Routine DelayCall(Component? mono, float delaySeconds, Action? action) => StartRoutine_z(DelayToInvoke.DelayToInvokeDo(action, delaySeconds));
    public static Routine DelayEndFrameCall(Component? mono, Action? action) => StartRoutine_z(DelayToInvoke.DelayToInvokeDoEndFrame(action));
    public static Routine DelayFrameCall(Component? mono, int frameCount, Action? action) => StartRoutine_z(DelayToInvoke.DelayToInvokeFrame(action, frameCount));
    public static Routine DelayUntilCall(Component? mono, Func<bool> func, Action? action) => StartRoutine_z(DelayToInvoke.DelayToInvokeUntil(action, func));
    public static Routine DelayWhileCall(Component? mono, Func<bool> func, Action? action) => StartRoutine_z(DelayToInvoke.DelayToInvokeWhile(action, func));

    /// On the global host, which nothing ends.
    public static Routine StartRoutine_z(IEnumerator routine) => RoutineHelper.StartRoutineStatic(routine);
    public static void StopRoutine_z(Routine? handle) => RoutineHelper.StopRoutineStatic(handle);
}
