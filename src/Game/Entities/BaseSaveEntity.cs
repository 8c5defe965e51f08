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
        set => _saveData = value;
    }

    public void SetId(int? baseId = null, int? insId = null) => id = new(baseId ?? id.baseId, insId ?? id.insId);

    /// The thing's defaults where there is no record. Subclasses call this first.
    public virtual void Init_FirstRun() =>
        (entityBase.endlocalPos, entityBase.endlocalAngle, entityBase.endlocalScale) = (entityBase.localPos, entityBase.localAngle, entityBase.localScale);

    /// The record as the thing is now.
    public virtual BaseSaveData GenSaveData()
    {
        saveData.GenerateSaveDataFromEntity(this);
        return saveData;
    }

    /// Belongs to no room: the drawer and what lies in it.
    public virtual bool IsCommonData() => entityBase.IsGone || SpawnManager.Instance.IsCommonData(entityBase.Node);
}
