using Mossmere.Stage;

namespace Mossmere.Game;

/// A thing that carries the records of other things of its own template in its own.
public class MulEntity : BasicEntity
{
    /// Set by the template.
    public List<Node> toSaveEntityList = [];

    public List<IEntityBase> toSaveEntitys { get; } = [];

    public override void InitAll()
    {
        foreach (var inner in toSaveEntityList) toSaveEntitys.AddRange(inner.GetAll<IEntityBase>().Where(entity => entity != this));
        toSaveEntityList.Clear();
        EventManager.Instance.Register(EventID.OnInstantiateEntityBaseFin, OnInstantiateEntityBaseFin);
    }

    public override void InitCycle() => toSaveEntitys.ForEach(inner => inner.InitCycle());
    public override void Init_DoneData() => toSaveEntitys.ForEach(inner => inner.Init_DoneData());
    public override void OnCollect() => toSaveEntitys.ForEach(inner => inner.OnCollect());

    /// Hands the stored records to the inner things.
    public void OnInstantiateEntityBaseFin()
    {
        foreach (var (inner, stored) in Match(((MulSaveData)saveEntity.saveData).saveDatas))
            if (stored is not null) inner.saveEntity.Adopt(stored);
    }

    /// The stored record of each inner thing: the one of its path and class, else the one in its place in the list, if that is nobody's.
    public List<(IEntityBase Inner, BaseSaveData? Stored)> Match(List<BaseSaveData> stored)
    {
        var left = stored.ToList();
        BaseSaveData? Take(BaseSaveData? record) => record is not null && left.Remove(record) ? record : null;
        var own = toSaveEntitys.ConvertAll(inner => Take(FindOwn(inner.saveEntity, left)));
        return [.. toSaveEntitys.Select((inner, place) => (inner, own[place] ?? Take(stored.ElementAtOrDefault(place))))];
    }

    static BaseSaveData? FindOwn(BaseSaveEntity inner, List<BaseSaveData> stored)
    {
        var path = SaveCtrl.GetHierarchyPath(inner);
        return stored.Find(record => record.parPath == path && record.GetType() == inner.saveData.GetType());
    }
}

public class MulSaveEntity(EEntityType type, IEntityBase owner) : BaseSaveEntity(type, owner)
{
    public override void Init_FirstRun()
    {
        base.Init_FirstRun();
        foreach (var inner in ((MulEntity)entityBase).toSaveEntitys) inner.saveEntity.Init_FirstRun();
    }
}

public class MulSaveData : BasicSaveData
{
    /// The inner things' records, see MulEntity.Match.
    public List<BaseSaveData> saveDatas = [];

    public override void GenerateSaveDataFromEntity(BaseSaveEntity saveEntity)
    {
        base.GenerateSaveDataFromEntity(saveEntity);
        saveDatas = [.. ((MulEntity)saveEntity.entityBase).toSaveEntitys.Select(inner => inner.saveEntity.GenSaveData())];
    }

    public override void ApplySaveDataToEntity(BaseSaveEntity saveEntity)
    {
        base.ApplySaveDataToEntity(saveEntity);
        foreach (var (inner, stored) in ((MulEntity)saveEntity.entityBase).Match(saveDatas))
            inner.Safely(entity => ApplyInner(entity.saveEntity, stored));
    }

    /// What had no record of its own class gets its defaults, unless the converted record was applied.
    static void ApplyInner(BaseSaveEntity inner, BaseSaveData? stored)
    {
        stored?.SetId(Id.None.baseId, Id.None.insId);
        var wasConverted = stored is not null && inner.Apply(stored);
        if (!wasConverted && inner.saveData != stored) inner.Init_FirstRun();
    }
}
