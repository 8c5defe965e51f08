using System.Reflection;

namespace Mossmere.Stage;

/// Handler chains are plain delegates: `chain += handler` appends, `chain = handler + chain` puts first.
/// Raise walks a snapshot and goes on after a handler that fails.
public static class Chains
{
    public static void Raise(this Action? chain)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(chain))
            try { handler(); }
            catch (Exception fault) { Report(handler, fault); }
    }

    public static void Raise<A>(this Action<A>? chain, A a)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(chain))
            try { handler(a); }
            catch (Exception fault) { Report(handler, fault); }
    }

    public static void Raise<A, B>(this Action<A, B>? chain, A a, B b)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(chain))
            try { handler(a, b); }
            catch (Exception fault) { Report(handler, fault); }
    }

    static void Report(Delegate handler, Exception fault) =>
        Log.Fault(fault, Owner(handler.Target)?.Node?.Path ?? $"{handler.Method.DeclaringType?.Name}.{handler.Method.Name}");

    /// The component a handler belongs to, also when it is a lambda that holds more than that.
    static Component? Owner(object? target) => target as Component ?? target?.GetType()
        .GetFields(BindingFlags.Instance | BindingFlags.Public).Select(field => field.GetValue(target)).OfType<Component>().FirstOrDefault();
}
