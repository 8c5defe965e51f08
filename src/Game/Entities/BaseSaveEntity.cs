using Mossmere.Stage;

namespace Mossmere.Game;

/// What the save knows of a thing: its kind, its identity and its record.
public abstract class BaseSaveEntity(EEntityType type, IEntityBase owner)
{
    BaseSaveData? _saveData;

    public EEntityType EntityType { get; } = type;
    public IEntityBase entityBase { get; } = owner;
    public Id id { get; private set; } = Id.None;

    /// False = no save writes it.
    public bool canBeSaved = true;

    /// Lives as long as the thing; a room read puts the stored one here.
    public BaseSaveData saveData
    {
        get => _saveData ??= SaveUtils.NewSaveData(EntityType);
        private set => _saveData = value;
    }

    /// The next use of the thing begins with a new record.
    public void ForgetRecord() => _saveData = null;

    /// Takes a stored record as its own. One of another class, because the kind's class is another now, is converted by its fields' names.
    public void Adopt(BaseSaveData stored)
    {
        var own = saveData.GetType();
        if (stored.GetType() != own && stored is not KeptSaveData)
        {
            Log.Warn($"数据类型不相同，强转 {own.Name} <= {stored.GetType().Name}", entityBase.Node.Path);
            stored = (BaseSaveData)Records.Convert(stored, own);
        }
        saveData = stored;
    }

    /// Applies a stored record. One that does not fit this class of thing is applied as Adopt converted it; then the answer is true.
    public bool Apply(BaseSaveData stored)
    {
        try { stored.ApplySaveDataToEntity(this); return false; }
        catch (InvalidCastException) when (stored != saveData) { saveData.ApplySaveDataToEntity(this); return true; }
    }

    public void SetId(int? baseId = null, int? insId = null) => id = new(baseId ?? id.baseId, insId ?? id.insId);

    /// The thing's defaults where there is no record. Subclasses call this first.
    public virtual void Init_FirstRun() => entityBase.StayHere();

    /// The record as the thing is now.
    public virtual BaseSaveData GenSaveData()
    {
        saveData.GenerateSaveDataFromEntity(this);
        return saveData;
    }

    /// Belongs to no room: the drawer and what lies in it.
    public virtual bool IsCommonData() => entityBase.IsGone || SpawnManager.Instance.IsCommonData(entityBase.Node);
}
