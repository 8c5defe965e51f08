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
        var record = SaveManager.Instance.GetInitData(SaveManager.RoomKey(activeRoomType))?.Find(id.baseId, id.insId);
        if (record is null || SaveCtrl.AnchorOf(record.parPath) is not { } place) yield break;
        yield return Wait.Until(() => SpawnManager.Instance.GetUsingGoData(place) is not null);
        if (SpawnManager.Instance.TakeReData(id)) ComeBack(new(id.baseId, record));
    }

    static void ComeBack(CrEntity entry)
    {
        RunAtOnce(new RoomBuilder([entry], _ => SpawnManager.Instance.AddReData(entry.saveData), isReCre: true).CreatRoomEntity());
        (entry.goData?.entityBase as IRebuild)?.RebuildAnim();
    }

    static void RunAtOnce(IEnumerator steps)
    {
        while (steps.MoveNext())
            if (steps.Current is IEnumerator inner) RunAtOnce(inner);
    }

    /// Those still waiting are written with the respawn queue.
    void StopRebuilds()
    {
        waitRebuildCoro.ForEach(routine => routine.Stop());
        waitRebuildCoro.Clear();
    }
}
