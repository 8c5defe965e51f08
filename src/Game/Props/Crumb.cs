using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A little thing that was poured out: soon gone, unless it lies where somebody will eat it.
public abstract class Crumb : Toys
{
    protected static readonly TimeSpan lifeTime = TimeSpan.FromSeconds(10);
    static readonly TimeSpan _leastAfterReturn = TimeSpan.FromSeconds(5);
    /// How far to the front they may fall.
    const float Depth = 0.9f;

    protected readonly CountDown countDown = new();

    long leftLifeTime
    {
        get => countDown.GetLeftCD().Ticks;
        set => countDown.SetLeftCD(TimeSpan.FromTicks(Math.Clamp(value, _leastAfterReturn.Ticks, lifeTime.Ticks)));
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

    /// Poured out they lie about, not in a row.
    public override void DropInGroundLine(Vector2 rayOrigin)
    {
        var floor = MyGroundLine.Instance.PointFromGround(rayOrigin.At(0));
        var front = MyGlobal.Instance.rightDownRange?.Position.Y ?? floor - Depth;
        base.DropInGroundLine(IsLetGo ? rayOrigin : rayOrigin with { Y = Chance.Between(MathF.Max(front, floor - Depth), MathF.Max(floor, front + Depth / 2)) });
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
