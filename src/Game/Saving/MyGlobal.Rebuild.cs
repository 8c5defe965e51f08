using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A thing that comes back to its first place when it was thrown away.
public interface IRebuild
{
    /// It is there again and shows itself.
    void RebuildAnim();
}

public sealed partial class MyGlobal
{
    const float RebuildDelay = 5;

    readonly List<Routine> waitRebuildCoro = [];

    /// Brings a thing thrown away back after 5 seconds. If the room is left before, it comes with the next read of its place.
    public void WaitRebuild(Id waitRebuildId)
    {
        SpawnManager.Instance.AddReData(waitRebuildId);
        waitRebuildCoro.RemoveAll(routine => routine.IsFinished);
        waitRebuildCoro.Add(RoutineUtils.StartRoutine_z(Rebuild(waitRebuildId)));
    }

    IEnumerator Rebuild(Id id)
    {
        yield return Wait.Seconds(RebuildDelay);
        var record = RecordOf(id, SaveManager.RoomKey(activeRoomType)) ?? RecordOf(id, SaveManager.commonDataKey);
        if (record is null) yield break;
        SpawnManager.Settle(record);
        if (SaveCtrl.AnchorOf(record.parPath) is { } place) yield return Wait.Until(() => SpawnManager.Instance.GetUsingGoData(place) is not null);
        else if (SaveCtrl.FindPar(record.parPath) is null) yield break;
        if (SpawnManager.Instance.TakeReData(id)) ComeBack(new(id.baseId, record));
    }

    static BaseSaveData? RecordOf(Id id, string key) => SaveManager.Instance.GetInitData(key)?.Find(id.baseId, id.insId);

    static void ComeBack(CrEntity entry)
    {
        SpawnManager.Instance.CreatEntitys([entry], _ => SpawnManager.Instance.AddReData(entry.saveData));
        (entry.goData?.entityBase as IRebuild)?.RebuildAnim();
    }

    /// Those still waiting are written with the respawn queue.
    void StopRebuilds()
    {
        waitRebuildCoro.ForEach(routine => routine.Stop());
        waitRebuildCoro.Clear();
    }
}
