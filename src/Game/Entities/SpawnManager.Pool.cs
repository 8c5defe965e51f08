using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Leaving the scene: to the pool, which is emptied every 30 seconds, or for good.
public sealed partial class SpawnManager
{
    const float CleaningPause = 30;

    Routine? _cleaning;

    /// Returns a thing and those made below it to the pool, or destroys them all for good.
    public void MyDestory(IEntityBase desEntity, bool isReal)
    {
        if (FindLive(desEntity) is not { } copy) return;
        if (isReal) CollDeleGoData(copy);
        else Using2Unused(copy);
    }

    /// To the pool after a delay, unless it was put to another use meanwhile.
    public void MyDestory(IEntityBase tempGo, float delay)
    {
        if (FindLive(tempGo) is not { } copy) return;
        var life = copy.Lives;
        RoutineUtils.DelayCall(this, delay, () =>
        {
            if (copy.Lives == life && IsLive(copy)) Using2Unused(copy);
        });
    }

    public void MyDestoryAll(int baseId, bool isReal)
    {
        foreach (var copy in GetUsingCacheBaseId(baseId)?.ToArray() ?? [])
            if (IsLive(copy)) MyDestory(copy.entityBase, isReal);
    }

    /// Destroys a copy, and with a live one every thing made below it.
    public void CollDeleGoData(GoData? goData)
    {
        if (goData is null) return;
        if (Remove_Un(goData)) DeleGoData(goData);
        else Remove_IncludeChild_Us(goData, DeleGoData);
    }

    /// Empties the pool now; the next time is 30 seconds later.
    public void CleanPool()
    {
        _cleaning?.Stop();
        foreach (var copy in unusedCache.Values.SelectMany(copies => copies).ToArray()) CollDeleGoData(copy);
        _cleaning = Run(CleanPoor());
    }

    IEnumerator CleanPoor()
    {
        yield return Wait.Seconds(CleaningPause);
        CleanPool();
    }

    void Using2Unused(GoData goData) => Remove_IncludeChild_Us(goData, Add_Un);

    void DeleGoData(GoData goData)
    {
        var baseId = goData.entityBase.saveEntity.id.baseId;
        if (!goData.obj.IsGone)
        {
            goData.obj.SetParent(unusedCachePar);
            foreach (var part in OwnParts(goData.obj)) part.Safely(entity => entity.OnDele());
            goData.obj.Remove();
        }
        ReleaseTemplateIfUnused(baseId);
    }

    /// The copy's entities without those of other things that hang below it.
    static List<IEntityBase> OwnParts(Node obj)
    {
        var parts = obj.GetAll<IEntityBase>();
        foreach (var child in obj.Children)
            if (!child.GetAll<IEntityBase>().Exists(entity => entity.saveEntity.id.baseId != 0)) parts.AddRange(OwnParts(child));
        return parts;
    }
}
