using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A short effect that ends by itself.
public class Effect : BasicEntity
{
    public enum DestroyType { collect, destroy }

    Routine? _end;

    public DestroyType destroyType;
    /// Seconds; 0 = whoever made it ends it.
    public float delayTime = 1;
    /// Once, when it is next given back.
    public Action? onCollect;

    /// The little cloud in which things come and go.
    public static void Puff(Vector3 place) => SpawnManager.Instance.CreatEffect(EffectBaseIdType.smoke_Food, MyGlobal.Instance.activeRoom_Tf, place);

    public override void InitCycle()
    {
        base.InitCycle();
        Particles.PlayAll(Node);
        if (delayTime > 0) DelayDestroy(destroyType, delayTime);
    }

    /// Ends it after this time instead; below 0 never.
    public virtual void DelayDestroy(DestroyType destroyType, float delayTime)
    {
        (this.destroyType, this.delayTime) = (destroyType, delayTime);
        EndLater(delayTime, End);
    }

    protected void EndLater(float delay, Action end)
    {
        _end?.Stop();
        _end = delay < 0 ? null : RoutineUtils.DelayCall(this, delay, end);
    }

    protected void End() => SpawnManager.Instance.MyDestory(this, destroyType == DestroyType.destroy);

    public override void OnCollect()
    {
        base.OnCollect();
        _end?.Stop();
        _end = null;
        var call = onCollect;
        onCollect = null;
        call.Raise();
    }
}
