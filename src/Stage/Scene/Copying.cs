using System.Collections;
using System.Numerics;
using System.Reflection;

namespace Mossmere.Stage;

/// Copies an object with all below it. Fields come along as they stand: numbers, texts, enums, objects, components and lists of these.
/// References into the copied tree are re-pointed, others kept; handlers, routines, tweens and fingers stay behind.
public static class Copying
{
    static readonly Dictionary<Type, FieldInfo[]> _fieldsOf = [];

    /// A live copy with the original's local pose, or at a world position and turn.
    public static Node Copy(this Node original, Node? parent = null, Vector3? position = null, float? turn = null)
    {
        var copy = Build(original, parent, static _ => true);
        if (position is { } place) copy.Position = place;
        if (turn is { } degrees) copy.Turn = degrees;
        copy.Wake();
        return copy;
    }

    /// How an object looks at this moment and how large it is, and nothing else of it: it does nothing, cannot be touched, and no hook ever runs.
    public static Node Likeness(this Node original, Node? parent = null)
    {
        // In a template nobody has told them yet.
        foreach (var follower in original.GetAllBelow<BoneFollower>(inactiveToo: true)) follower.Follow();
        return Build(original, parent, static component => component is Sprite or Line or Text or Rig or RigLayer or Mask or Clip or SortGroup or Collider, isLikeness: true);
    }

    static Node Build(Node original, Node? parent, Predicate<Component> wanted, bool isLikeness = false)
    {
        var copies = new Dictionary<object, object>(ReferenceEqualityComparer.Instance);
        var pairs = new List<(Component From, Component To)>();
        var copy = Build(original, null, wanted, copies, pairs);
        foreach (var (from, to) in pairs)
        {
            CopyFields(from, to, copies);
            if (isLikeness && from is Rig rig) ((Rig)to).Mimic(rig);
            if (isLikeness && to is Collider) to.IsOn = false;
        }
        copy.SetParent(parent, keepWorldPose: false);
        return copy;
    }

    static Node Build(Node original, Node? parent, Predicate<Component> wanted, Dictionary<object, object> copies, List<(Component, Component)> pairs)
    {
        var copy = new Node(original.Name, parent) { Layer = original.Layer };
        copies[original] = copy;
        copy.TakeLocalPose(original);
        if (!original.IsOn) copy.IsOn = false;
        foreach (var component in original.Components)
        {
            if (!wanted(component)) continue;
            var twin = (Component)Activator.CreateInstance(component.GetType())!;
            copies[component] = twin;
            copy.AddQuietly(twin);
            pairs.Add((component, twin));
        }
        foreach (var child in original.Children) Build(child, copy, wanted, copies, pairs);
        return copy;
    }

    static void CopyFields(Component from, Component to, Dictionary<object, object> copies)
    {
        foreach (var field in FieldsOf(from.GetType()))
            if (field.IsInitOnly) Fill((IList)field.GetValue(to)!, (IList)field.GetValue(from)!, copies);
            else field.SetValue(to, Copied(field.GetValue(from), copies));
    }

    static void Fill(IList list, IList original, Dictionary<object, object> copies)
    {
        list.Clear();
        foreach (var item in original) list.Add(Copied(item, copies));
    }

    static object? Copied(object? value, Dictionary<object, object> copies)
    {
        switch (value)
        {
            case Node or Component: return copies.GetValueOrDefault(value, value);
            case Array array:
                var twin = (Array)array.Clone();
                for (var i = 0; i < twin.Length; i++) twin.SetValue(Copied(array.GetValue(i), copies), i);
                return twin;
            case IList list:
                var copy = (IList)Activator.CreateInstance(list.GetType())!;
                Fill(copy, list, copies);
                return copy;
            default: return value;
        }
    }

    static FieldInfo[] FieldsOf(Type type)
    {
        if (_fieldsOf.TryGetValue(type, out var known)) return known;
        var fields = new List<FieldInfo>();
        for (var level = type; level != typeof(Component); level = level.BaseType!)
            fields.AddRange(level.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .Where(field => IsContent(field.FieldType) && (!field.IsInitOnly || IsOpenList(field))));
        fields.Add(typeof(Component).GetField("_isOn", BindingFlags.Instance | BindingFlags.NonPublic)!);
        return _fieldsOf[type] = [.. fields];
    }

    /// A list that others fill through a property without a setter.
    static bool IsOpenList(FieldInfo field) => field.FieldType.IsGenericType && (field.IsPublic || field.Name[0] == '<');

    /// What a template can say. Everything else is made anew by the copy's own constructor.
    static bool IsContent(Type type) =>
        type.IsValueType && !HoldsReferences(type) || type == typeof(string) || type == typeof(LivePicture) || type == typeof(Node) || typeof(Component).IsAssignableFrom(type)
        || type.IsArray && IsContent(type.GetElementType()!)
        || type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) && IsContent(type.GetGenericArguments()[0]);

    static bool HoldsReferences(Type type) => !type.IsPrimitive && !type.IsEnum && type
        .GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
        .Any(field => !field.FieldType.IsValueType || HoldsReferences(field.FieldType));
}
