using Mossmere.Stage;

namespace Mossmere.Game;

/// Finds the classes of a kind by its name.
public static class SaveUtils
{
    static readonly Dictionary<string, Type> _classes = typeof(SaveUtils).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && (type.IsAssignableTo(typeof(BaseSaveEntity)) || type.IsAssignableTo(typeof(BaseSaveData))))
        .ToDictionary(type => type.Name);

    /// Only these classes may a stored file name.
    public static void RegisterRecords() =>
        Records.Register(typeof(BaseSaveData), _classes.Values.Where(type => type.IsAssignableTo(typeof(BaseSaveData))));

    public static BaseSaveEntity GetTypeEntity(EEntityType type, IEntityBase ebase) =>
        (BaseSaveEntity)Activator.CreateInstance(ClassOf(type, "SaveEntity"), type, ebase)!;

    public static BaseSaveData NewSaveData(EEntityType type) => (BaseSaveData)Activator.CreateInstance(ClassOf(type, "SaveData"))!;

    static Type ClassOf(EEntityType type, string what) =>
        _classes.GetValueOrDefault($"{type}{what}") ?? _classes.GetValueOrDefault($"{type}_{what}")
        ?? throw new InvalidOperationException($"there is no class {type}{what}");
}
