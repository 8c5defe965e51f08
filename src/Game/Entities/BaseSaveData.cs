using Mossmere.Stage;

namespace Mossmere.Game;

/// What is stored of a thing: its public fields. A kind's record is called after the kind, as in FoodSaveData.
/// Most fields are marked OfThing and need no more; an override is for the others and calls its base first.
public abstract class BaseSaveData
{
    /// Under which object it hangs, see SaveCtrl.
    public string parPath = "";
    [Stored] Id _id = Id.None;

    public Id id => _id;

    public void SetId(int? baseId = null, int? insId = null) => _id = new(baseId ?? _id.baseId, insId ?? _id.insId);

    public virtual void GenerateSaveDataFromEntity(BaseSaveEntity saveEntity)
    {
        _id = saveEntity.id;
        parPath = SaveCtrl.GetHierarchyPath(saveEntity);
        ThingFields.Keep(this, saveEntity.entityBase);
    }

    public virtual void ApplySaveDataToEntity(BaseSaveEntity saveEntity)
    {
        saveEntity.SetId(_id.baseId, _id.insId);
        ThingFields.GiveBack(this, saveEntity.entityBase);
    }
}

/// A record with something to do before any record is applied.
public interface IBeforeApplyData
{
    void BeforeApplyData(BaseSaveEntity saveEntity);
}
