using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Makes a room's things from their records, a phase a frame. The phases stay apart: everything is there before anything is hung up,
/// hung up before it is set up, set up before the records are applied, and back in its container before it shows itself.
/// What cannot be made is handed to giveUp; the rest goes on. isReCre = things come back into a room that is played: the room's events are not sent.
public sealed class RoomBuilder(List<CrEntity> entries, Action<CrEntity> giveUp, bool isReCre = false)
{
    public IEnumerator CreatRoomEntity()
    {
        Keep(Make);
        EventManager.Instance.Send(EventID.OnInstantiateEntityBaseFin);
        Keep(SaveCtrl.SetHierarchyPath);
        yield return null;

        ForEach((entity, record) => (record as IBeforeApplyData)?.BeforeApplyData(entity.saveEntity));
        yield return null;

        ForEach((entity, _) => entity.InitCycle());
        Tell(EventID.ApplyRoomData_Before);
        yield return null;

        Keep(Apply);
        yield return null;

        Tell(EventID.ApplyRoomData_Done);
        yield return null;

        ForEach((entity, _) => (entity as IInVessel)?.InitInVessel());
        Tell(EventID.InitReturnScene);
        yield return null;

        ForEach((entity, _) => entity.Init_DoneData());
        yield return null;

        Tell(EventID.Init_Done);
    }

    void Tell(EventID phase)
    {
        if (!isReCre) EventManager.Instance.Send(phase);
    }

    static bool Make(CrEntity entry)
    {
        if (SpawnManager.Instance.CreateObject_WithoutInit(entry.baseId, MyGlobal.Instance.Node, new Vector3(0, 30, 0)) is not { } copy) return false;
        entry.goData = copy;
        copy.entityBase.saveEntity.SetId(insId: entry.saveData.id.insId);
        SaveManager.Instance.AddId(entry.saveData.id);
        copy.entityBase.saveEntity.Adopt(entry.saveData);
        return true;
    }

    static bool Apply(CrEntity entry)
    {
        if (IsThere(entry)) entry.goData!.entityBase.saveEntity.Apply(entry.saveData);
        return true;
    }

    /// An earlier phase may have taken it away again.
    static bool IsThere(CrEntity entry) => SpawnManager.Instance.IsLive(entry.goData!);

    void ForEach(Action<IEntityBase, BaseSaveData> step)
    {
        foreach (var entry in entries.Where(IsThere)) entry.goData!.entityBase.Safely(entity => step(entity, entry.saveData));
    }

    /// Goes on with those for which a step succeeds.
    void Keep(Func<CrEntity, bool> step)
    {
        foreach (var entry in entries.ToArray())
        {
            try { if (step(entry)) continue; }
            catch (Exception fault) { Log.Fault(fault, $"{entry.baseId}: {entry.saveData.parPath}"); }
            entries.Remove(entry);
            SpawnManager.Instance.CollDeleGoData(entry.goData);
            giveUp(entry);
        }
    }
}
