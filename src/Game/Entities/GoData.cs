using Mossmere.Stage;

namespace Mossmere.Game;

/// The spawn manager's note of one copy.
public sealed class GoData
{
    public GoData(int baseId, Node obj)
    {
        this.obj = obj;
        entityBase = obj.Get<IEntityBase>();
        entityBase?.saveEntity.SetId(baseId: baseId);
    }

    public Node obj { get; private set; }
    public IEntityBase? entityBase { get; private set; }

    /// Counts how often the copy was put to use.
    internal int Lives { get; set; } = 1;
    /// It was last made as something that is not saved.
    internal bool IsTemporary { get; set; }
    /// Destroyed: neither object nor entity is left.
    internal bool IsDead => obj is null;

    internal void Recycle() => (obj, entityBase) = (null!, null);
}
