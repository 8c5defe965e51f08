using System.Collections.Concurrent;
using System.Reflection;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Finds the classes of a kind by its name.
public static class SaveUtils
{
    static readonly Dictionary<string, Type> _classes = typeof(SaveUtils).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && (type.IsAssignableTo(typeof(BaseSaveEntity)) || type.IsAssignableTo(typeof(BaseSaveData))))
        .ToDictionary(type => type.Name);

    static readonly ConcurrentDictionary<Type, EEntityType> _kinds = [];

    /// Only these classes may a stored file name.
    public static void RegisterRecords()
    {
        Records.Register(typeof(BaseSaveData), _classes.Values.Where(type => type.IsAssignableTo(typeof(BaseSaveData))));
        Records.Register(typeof(FairyIslandCtrl.PotionInfo), typeof(FairyIslandCtrl.PotionInfo), typeof(FairyIslandCtrl.PotionInfo_ChangeShape), typeof(FairyIslandCtrl.PotionInfo_HeadEffect));
    }

    /// The save entity of the thing's kind.
    public static BaseSaveEntity GetTypeEntity(IEntityBase owner)
    {
        var kind = _kinds.GetOrAdd(owner.GetType(), KindOf);
        return (BaseSaveEntity)Activator.CreateInstance(ClassOf(kind, "SaveEntity"), kind, owner)!;
    }

    public static BaseSaveData NewSaveData(EEntityType kind) => (BaseSaveData)Activator.CreateInstance(ClassOf(kind, "SaveData"))!;

    /// A class without a kind of its own is saved as what it builds on.
    static EEntityType KindOf(Type thing)
    {
        for (var type = thing; type is not null; type = type.BaseType)
        {
            if (type.GetCustomAttribute<SavedAsAttribute>(false) is { } saved) return saved.Kind;
            if (Enum.TryParse(type.Name.Replace("Entity", ""), out EEntityType kind) && FindClass(kind, "SaveData") is not null) return kind;
        }
        throw new InvalidOperationException($"{thing.Name} is of no kind that can be saved");
    }

    static Type ClassOf(EEntityType kind, string what) =>
        FindClass(kind, what) ?? throw new InvalidOperationException($"there is no class {kind}{what}");

    static Type? FindClass(EEntityType kind, string what) => _classes.GetValueOrDefault($"{kind}{what}") ?? _classes.GetValueOrDefault($"{kind}_{what}");
}

/// The kind of a thing whose class is called otherwise.
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class SavedAsAttribute(EEntityType kind) : Attribute
{
    public EEntityType Kind { get; } = kind;
}
