using Mossmere.Stage;

namespace Mossmere.Game;

/// A pellet of fish food. In the deep sea it waits for a fish, anywhere else it is soon gone.
[NeedsChild("waterPos")]
public sealed class MB_FishFood : Toys
{
    static readonly TimeSpan lifeTime = TimeSpan.FromSeconds(10), LeastAfterReturn = TimeSpan.FromSeconds(5);

    readonly CountDown countDown = new();

    long leftLifeTime
    {
        get => countDown.GetLeftCD().Ticks;
        set => countDown.SetLeftCD(new(Math.Max(value, LeastAfterReturn.Ticks)));
    }

    public MB_FishFood() => (canTouch, canRebuild) = (false, false);

    public override void InitAll()
    {
        base.InitAll();
        countDown.onCDFin += () => Dissolve.Begin(this);
        onInVessel += WaitInSea;
    }

    /// Each sinks to a depth of its own.
    public override void InitCycle()
    {
        base.InitCycle();
        Node.Child("waterPos")!.SetLocalPosY(Chance.Between(2, 3.6f));
        countDown.StartCD(lifeTime);
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        WaitInSea(parentVessel);
    }

    public override void OnCollect()
    {
        base.OnCollect();
        countDown.StopCD();
    }

    void WaitInSea(Vessel? vessel)
    {
        if (vessel is MB_DeepSea) countDown.StopCD();
    }
}

public class MB_FishFoodSaveEntity(EEntityType type, IEntityBase owner) : GoodsSaveEntity(type, owner);

public class MB_FishFoodSaveData : GoodsSaveData
{
    /// In ticks.
    [OfThing] public long leftLifeTime;
}
