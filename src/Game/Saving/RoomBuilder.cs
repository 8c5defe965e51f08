using System.Collections;
using System.Diagnostics;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Makes a room's things from their records, a few a frame, so that nothing on the screen stutters. The phases stay apart: everything is there before anything is hung up,
/// hung up before it is set up, set up before the records are applied, and back in its container before it shows itself.
/// What cannot be made is handed to giveUp; the rest goes on. isReCre = things come back into a room that is played: the room's events are not sent.
public sealed class RoomBuilder(List<CrEntity> entries, Action<CrEntity> giveUp, bool isReCre = false)
{
    /// Milliseconds of work before the next frame has its turn.
    const int Patience = 10;
    /// Things a frame where a run must repeat.
    const int Batch = 20;

    public IEnumerator CreatRoomEntity()
    {
        yield return Keep(Make);
        EventManager.Instance.Send(EventID.OnInstantiateEntityBaseFin);
        yield return Keep(entry => !IsThere(entry) || SaveCtrl.SetHierarchyPath(entry));
        yield return null;

        yield return ForEach((entity, record) => (record as IBeforeApplyData)?.BeforeApplyData(entity.saveEntity));
        yield return null;

        yield return ForEach((entity, _) => entity.InitCycle());
        Tell(EventID.ApplyRoomData_Before);
        yield return null;

        yield return Keep(Apply);
        yield return null;

        Tell(EventID.ApplyRoomData_Done);
        yield return null;

        yield return ForEach((entity, _) => (entity as IInVessel)?.InitInVessel());
        yield return ForEach((entity, _) => Strays.BringBack(entity));
        Tell(EventID.InitReturnScene);
        yield return null;

        yield return ForEach((entity, _) => entity.Init_DoneData());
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

    IEnumerator ForEach(Action<IEntityBase, BaseSaveData> step) => Keep(entry =>
    {
        if (IsThere(entry)) entry.goData!.entityBase.Safely(entity => step(entity, entry.saveData));
        return true;
    });

    /// Goes on with those for which a step succeeds.
    IEnumerator Keep(Func<CrEntity, bool> step)
    {
        var (watch, done) = (Stopwatch.StartNew(), 0);
        foreach (var entry in entries.ToArray())
        {
            if (Theatre.Repeats ? ++done % Batch == 0 : watch.ElapsedMilliseconds >= Patience)
            {
                yield return null;
                watch.Restart();
            }
            try { if (step(entry)) continue; }
            catch (Exception fault) { Log.Fault(fault, $"{entry.baseId}: {entry.saveData.parPath}"); }
            GiveUp(entry);
        }
    }

    /// What hangs on it goes with it, and must not be forgotten.
    void GiveUp(CrEntity entry)
    {
        var lost = entry.goData is { } copy ? entries.FindAll(other => other.goData is { } part && IsThere(other) && part.obj.IsInside(copy.obj)) : [entry];
        SpawnManager.Instance.CollDeleGoData(entry.goData);
        foreach (var one in lost)
        {
            entries.Remove(one);
            giveUp(one);
        }
    }
}
