using Mossmere.Stage;

namespace Mossmere.Game;

/// A thing that carries the records of other things of its own template in its own.
public class MulEntity : BasicEntity
{
    /// Set by the template. Records are matched by place in this list: only ever append.
    public List<Node> toSaveEntityList = [];

    public List<IEntityBase> toSaveEntitys { get; } = [];

    public override BaseSaveEntity saveEntity => _saveEntity ??= SaveUtils.GetTypeEntity(EEntityType.Mul, this);

    public override void InitAll()
    {
        foreach (var inner in toSaveEntityList) toSaveEntitys.AddRange(inner.GetAll<IEntityBase>().Where(entity => entity != this));
        toSaveEntityList.Clear();
        EventManager.Instance.Register(EventID.OnInstantiateEntityBaseFin, OnInstantiateEntityBaseFin);
    }

    public override void InitCycle() => toSaveEntitys.ForEach(inner => inner.InitCycle());
    public override void Init_DoneData() => toSaveEntitys.ForEach(inner => inner.Init_DoneData());
    public override void OnCollect() => toSaveEntitys.ForEach(inner => inner.OnCollect());

    /// The inner things get their own OnDele from the spawn manager.
    public override void OnDele() => EventManager.Instance.UnRegister(EventID.OnInstantiateEntityBaseFin, OnInstantiateEntityBaseFin);

    /// Hands the stored records to the inner things.
    public void OnInstantiateEntityBaseFin()
    {
        var stored = ((MulSaveData)saveEntity.saveData).saveDatas;
        for (var i = 0; i < toSaveEntitys.Count && i < stored.Count; i++) toSaveEntitys[i].saveEntity.Adopt(stored[i]);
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
    /// The inner things' records, in the order of toSaveEntitys.
    public List<BaseSaveData> saveDatas = [];

    public override void GenerateSaveDataFromEntity(BaseSaveEntity saveEntity)
    {
        base.GenerateSaveDataFromEntity(saveEntity);
        saveDatas = [.. ((MulEntity)saveEntity.entityBase).toSaveEntitys.Select(inner => inner.saveEntity.GenSaveData())];
    }

    public override void ApplySaveDataToEntity(BaseSaveEntity saveEntity)
    {
        base.ApplySaveDataToEntity(saveEntity);
        var inner = ((MulEntity)saveEntity.entityBase).toSaveEntitys;
        for (var i = 0; i < inner.Count; i++)
        {
            var stored = saveDatas.ElementAtOrDefault(i);
            inner[i].Safely(entity => ApplyInner(entity.saveEntity, stored));
        }
    }

    /// What had no record of its own class gets its defaults, unless the converted record was applied.
    static void ApplyInner(BaseSaveEntity inner, BaseSaveData? stored)
    {
        var wasConverted = stored is not null && inner.Apply(stored);
        if (!wasConverted && inner.saveData != stored) inner.Init_FirstRun();
    }
}
