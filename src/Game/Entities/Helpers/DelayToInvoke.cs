/*
 * Builds iterators that first wait and then call an optional action once. RoutineUtils starts them
 * on a host; until a host steps one, none of its body runs, and stopping it during the wait drops
 * the call.
 */
using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Routines that wait in one way and then call.
public static class DelayToInvoke
{
    /// Without a delay it calls at once, inside the start.
    public static IEnumerator DelayToInvokeDo(Action? action, float delaySeconds)
    {
        // A negative delay also skips the yield.
        if (delaySeconds > 0) yield return Wait.Seconds(delaySeconds);
        action?.Invoke();
    }

    public static IEnumerator DelayToInvokeDoEndFrame(Action? action)
    {
        yield return Wait.EndOfFrame;
        action?.Invoke();
    }

    public static IEnumerator DelayToInvokeFrame(Action? action, int frameCount)
    {
        // A count of 2 yields twice and calls on the third step; 0 calls on the first.
        for (var i = 0; i < frameCount; i++) yield return null;
        action?.Invoke();
    }

    public static IEnumerator DelayToInvokeUntil(Action? action, Func<bool> func)
    {
        yield return Wait.Until(func);
        action?.Invoke();
    }

    public static IEnumerator DelayToInvokeWhile(Action? action, Func<bool> func)
    {
        yield return Wait.While(func);
        action?.Invoke();
    }
}
