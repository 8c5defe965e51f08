using Mossmere.Stage;

namespace Mossmere.Game;

/// The spawn manager's note of one copy.
public sealed class GoData
{
    readonly string _name;
    bool _isTemporary;

    /// An object without an entity of its own becomes a plain one.
    public GoData(int baseId, Node obj)
    {
        (this.obj, _name) = (obj, obj.Name);
        entityBase = obj.Get<IEntityBase>() ?? obj.Add<BasicEntity>();
        entityBase.saveEntity.SetId(baseId: baseId);
    }

    public Node obj { get; }
    public IEntityBase entityBase { get; }

    /// How often the copy came from the pool.
    internal int Lives { get; private set; }

    internal void MakeTemporary()
    {
        _isTemporary = true;
        entityBase.saveEntity.canBeSaved = false;
    }

    /// Of an earlier use neither name nor record stay; marks that the entity set itself do.
    internal void BeginNewLife()
    {
        Lives++;
        obj.Name = _name;
        entityBase.saveEntity.ForgetRecord();
        if (_isTemporary) entityBase.saveEntity.canBeSaved = true;
        _isTemporary = false;
    }
}
