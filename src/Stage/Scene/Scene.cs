/*
 * Keeps the scene's roots and runs the hooks of its components. Enrol sorts each component into
 * lists by the hooks its class overrides, and Theatre.Step then calls RunFirstFrames, RunFrames,
 * RunLates and FinishRemovals in that order. Frame and late hooks wait for the Started flag, which
 * RunFirstFrames sets. Removed nodes collect in ToRemove until the step ends, and only then do
 * their components leave the lists.
 */
using System.Reflection;

namespace Mossmere.Stage;

/// The one scene: its roots, and the hooks of everything in it.
public static class Scene
{
    [Flags]
    enum Hooks { None = 0, FirstFrame = 1, Frame = 2, Late = 4, Quit = 8 }

    static readonly Dictionary<Type, Hooks> _hooksOf = [];
    static readonly List<Component> _toStart = [];
    static readonly List<Component> _onFrame = [];
    static readonly List<Component> _onLate = [];
    static readonly List<Component> _onQuit = [];

    internal static readonly List<Node> RootList = [];
    internal static readonly List<Node> ToRemove = [];

    public static IReadOnlyList<Node> Roots => RootList;

    /// Counts changes of the tree's shape, order and activity, for whoever keeps a list made from it.
    public static int TreeVersion { get; private set; }
    internal static void TreeChanged() => TreeVersion++;

    /// The first active component of a class or interface.
    public static T? Find<T>() where T : class
    {
        for (var i = 0; i < RootList.Count; i++)
            if (RootList[i].GetBelow<T>() is { } found) return found;
        return null;
    }

    /// <summary>
    /// The result is filled at once, so a caller may change the tree while going through it.
    /// </summary>
    public static List<T> FindAll<T>(bool inactiveToo = false) where T : class =>
        [.. RootList.ToArray().SelectMany(root => root.GetAllBelow<T>(inactiveToo))];

    internal static void Enrol(Component component)
    {
        TreeChanged();
        var hooks = HooksOf(component.GetType());
        // Even a component with only OnFrame must pass through here, since RunAll skips whatever
        // has not Started.
        if (hooks != Hooks.None) _toStart.Add(component);
        if (hooks.HasFlag(Hooks.Frame)) _onFrame.Add(component);
        if (hooks.HasFlag(Hooks.Late)) _onLate.Add(component);
        if (hooks.HasFlag(Hooks.Quit)) _onQuit.Add(component);
    }

    static Hooks HooksOf(Type type)
    {
        if (_hooksOf.TryGetValue(type, out var known)) return known;
        // An override is declared by a class below Component, an untouched hook by Component
        // itself. GetMethod searches by name alone, so a hook's name must not be overloaded.
        bool Has(string hook) => type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public)!.DeclaringType != typeof(Component);
        return _hooksOf[type] =
            (Has(nameof(Component.OnFirstFrame)) ? Hooks.FirstFrame : 0) |
            (Has(nameof(Component.OnFrame)) ? Hooks.Frame : 0) |
            (Has(nameof(Component.OnLate)) ? Hooks.Late : 0) |
            (Has(nameof(Component.OnQuit)) ? Hooks.Quit : 0);
    }

    internal static void RunFirstFrames()
    {
        // Those woken by a first-frame hook get their own in the same phase.
        for (var i = 0; i < _toStart.Count; i++)
        {
            var component = _toStart[i];
            // Inactive ones stay in the list and are tried again in the next step.
            if (component.IsGone || !component.IsActive) continue;
            // Set before the hook runs, so one that throws is not started again.
            component.Started = true;
            Guard(component, static c => c.OnFirstFrame());
        }
        _toStart.RemoveAll(static component => component.Started || component.IsGone);
    }

    internal static void RunFrames() => RunAll(_onFrame, static c => c.OnFrame());
    internal static void RunLates() => RunAll(_onLate, static c => c.OnLate());

    internal static void RunQuits()
    {
        foreach (var component in _onQuit.ToArray())
            if (component.IsActive) Guard(component, static c => c.OnQuit());
    }

    static void RunAll(List<Component> components, Action<Component> hook)
    {
        // Components enrolled by a hook land behind this count and wait for the next step.
        var count = components.Count;
        for (var i = 0; i < count; i++)
            if (components[i] is { Started: true, IsActive: true } component) Guard(component, hook);
    }

    internal static void FinishRemovals()
    {
        if (ToRemove.Count == 0) return;
        // Going by index takes in nodes that a removal hook adds to ToRemove meanwhile.
        for (var i = 0; i < ToRemove.Count; i++) ToRemove[i].FinishRemoval();
        ToRemove.Clear();
        foreach (var list in new[] { _toStart, _onFrame, _onLate, _onQuit }) list.RemoveAll(static component => component.IsGone);
    }

    internal static void Guard(Component component, Action<Component> hook)
    {
        try { hook(component); }
        catch (Exception fault) { Log.Fault(fault, component.Node.Path); }
    }

    /// <summary>
    /// Ten rounds at most, so hooks that keep making new roots cannot hold it up forever; roots
    /// still left are dropped without their hooks.
    /// </summary>
    internal static void Clear()
    {
        // What a removal hook makes goes too.
        for (var left = 10; RootList.Count > 0 && left > 0; left--)
        {
            foreach (var root in RootList.ToArray()) root.Remove();
            FinishRemovals();
        }
        RootList.Clear();
        foreach (var list in new[] { _toStart, _onFrame, _onLate, _onQuit }) list.Clear();
    }
}
