/*
 * Lets templates name component classes and their fields by text, through reflection.
 * ComponentClass keeps a map from class name to class, made at the first lookup and again after
 * one of our assemblies is loaded. TemplateBuilder looks a class up with Named, makes an instance
 * with Make and writes through the TemplateField that Field returns. Fields and needs are gathered
 * only when first asked for.
 */
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Mossmere.Stage;

/// One thing a template can say about a component: a public field or a settable property.
sealed class TemplateField(MemberInfo member)
{
    public Type Type { get; } = member is FieldInfo field ? field.FieldType : ((PropertyInfo)member).PropertyType;
    public AssetKind? Names { get; } = member.GetCustomAttribute<NamesAttribute>()?.Kind;

    /// <summary>
    /// An exception from a property's setter arrives wrapped in a TargetInvocationException, which
    /// TemplateBuilder unwraps for its report.
    /// </summary>
    public void Set(Component component, object? value)
    {
        if (member is FieldInfo field) field.SetValue(component, value);
        else ((PropertyInfo)member).SetValue(component, value);
    }
}

/// A class that templates can name: every component of the game and the stage.
sealed class ComponentClass
{
    /// <summary>
    /// DeclaredOnly, because GetReady climbs the base classes itself and would otherwise meet
    /// inherited methods again at each level.
    /// </summary>
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static Lazy<Dictionary<string, ComponentClass>> _byName = new(FindAll);

    readonly Type _type;
    readonly Lazy<Dictionary<string, TemplateField>> _fields;
    readonly Lazy<NeedsAttribute[]> _needs;
    int _isReady;

    /// <summary>
    /// Only swaps in a fresh Lazy; the search waits for the next lookup. A ComponentClass fetched
    /// earlier stays usable.
    /// </summary>
    static ComponentClass() => AppDomain.CurrentDomain.AssemblyLoad += static (_, loaded) =>
    {
        if (IsOurs(loaded.LoadedAssembly)) _byName = new(FindAll);
    };

    ComponentClass(Type type)
    {
        _type = type;
        _fields = new(() => FieldsOf(type));
        _needs = new(() => [.. type.GetCustomAttributes<NeedsAttribute>()]);
    }

    public string Name => _type.Name;
    public NeedsAttribute[] Needs => _needs.Value;
    public IEnumerable<string> FieldNames => _fields.Value.Keys;
    public static IEnumerable<string> AllNames => _byName.Value.Keys;

    public static ComponentClass? Named(string name) => _byName.Value.GetValueOrDefault(name);

    /// <summary>
    /// The map holds one class per short name, so the one found may be a namesake; then a separate
    /// description is made for the component's real class.
    /// </summary>
    public static ComponentClass Of(Component component) => Named(component.GetType().Name) is { } known && known.Is(component) ? known : new(component.GetType());

    /// <summary>
    /// The name must not be empty, since Plain reads its first letter.
    /// </summary>
    public TemplateField? Field(string name) => _fields.Value.GetValueOrDefault(Plain(name));
    public bool Is(Component component) => component.GetType() == _type;
    public Component Make() => (Component)Activator.CreateInstance(_type)!;

    /// Names are told apart whatever the case of their first letter.
    public static string Plain(string name) => char.ToLowerInvariant(name[0]) + name[1..];

    /// Has its methods translated, which otherwise happens at the first call of each. For threads that have the time.
    public void GetReady()
    {
        // The first caller does the work; later ones return at once, even while it is still going
        // on. Abstract and open generic methods are skipped, as they have no body that could be
        // prepared.
        if (Interlocked.Exchange(ref _isReady, 1) == 1) return;
        for (var level = _type; level != typeof(Component); level = level.BaseType!)
            foreach (var part in level.GetNestedTypes(BindingFlags.NonPublic).Append(level).Where(static part => !part.ContainsGenericParameters))
                foreach (var method in part.GetMembers(Own).OfType<MethodBase>())
                    if (!method.IsAbstract && !method.ContainsGenericParameters) RuntimeHelpers.PrepareMethod(method.MethodHandle);
    }

    static bool IsOurs(Assembly assembly) => assembly.GetName().Name!.StartsWith("Mossmere", StringComparison.Ordinal);

    /// <summary>
    /// Classes with the same short name share one entry, and one that is not nested wins: a
    /// top-level Lid goes before a Lid inside Box.
    /// </summary>
    static Dictionary<string, ComponentClass> FindAll() => AppDomain.CurrentDomain.GetAssemblies()
        .Where(IsOurs)
        .SelectMany(assembly => assembly.GetTypes())
        .Where(type => type.IsAssignableTo(typeof(Component)) && !type.IsAbstract && !type.IsGenericTypeDefinition)
        .GroupBy(type => type.Name).ToDictionary(same => same.Key, same => new ComponentClass(same.OrderBy(type => type.IsNested).First()));

    static Dictionary<string, TemplateField> FieldsOf(Type type)
    {
        var fields = type.GetFields(BindingFlags.Instance | BindingFlags.Public).Where(field => !field.IsInitOnly);
        var properties = type.GetProperties(BindingFlags.Instance | BindingFlags.Public)
            .Where(property => property.SetMethod is { IsPublic: true } && property.GetIndexParameters().Length == 0);
        var found = new Dictionary<string, TemplateField>();
        // Fields come first and TryAdd keeps the first, so a field `speed` wins over a property
        // `Speed`; both are `speed` to a template.
        foreach (var member in fields.Concat<MemberInfo>(properties)) found.TryAdd(Plain(member.Name), new(member));
        return found;
    }
}
