namespace Mossmere.Game;

/// A little thing that was poured out: soon gone, unless it lies where somebody will eat it.
public abstract class Crumb : Toys
{
    protected static readonly TimeSpan lifeTime = TimeSpan.FromSeconds(10);
    static readonly TimeSpan _leastAfterReturn = TimeSpan.FromSeconds(5);

    protected readonly CountDown countDown = new();

    long leftLifeTime
    {
        get => countDown.GetLeftCD().Ticks;
        set => countDown.SetLeftCD(TimeSpan.FromTicks(Math.Max(value, _leastAfterReturn.Ticks)));
    }

    protected Crumb() => canRebuild = false;

    protected abstract bool IsEatenIn(Vessel vessel);
    protected abstract void Vanish();

    public override void InitAll()
    {
        base.InitAll();
        countDown.onCDFin = Vanish;
        onInVessel += Rest;
    }

    public override void InitCycle()
    {
        base.InitCycle();
        countDown.StartCD(lifeTime);
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        if (parentVessel is { } vessel) Rest(vessel);
    }

    public override void OnCollect()
    {
        base.OnCollect();
        countDown.StopCD();
    }

    void Rest(Vessel vessel)
    {
        if (IsEatenIn(vessel)) countDown.StopCD();
    }
}

public abstract class CrumbSaveData : GoodsSaveData
{
    /// In ticks of 100 nanoseconds.
    [OfThing] public long leftLifeTime;
}
