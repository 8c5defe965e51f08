using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A loose seed.
public interface IFI_SpillSeed;

/// Fades away after a while, unless it lies where somebody will eat it.
[SavedAs(EEntityType.FI_Seed)]
public sealed class FI_SpillSeed : Toys, IFI_SpillSeed
{
    const float FadeTime = 0.5f;

    static readonly TimeSpan lifeTime = TimeSpan.FromSeconds(10), _leastLife = TimeSpan.FromSeconds(5);

    readonly CountDown countDown = new();
    Tween? fadeTween;

    public FI_SpillSeed() => canRebuild = false;

    long leftLifeTime
    {
        get => countDown.GetLeftCD().Ticks;
        set => countDown.SetLeftCD(TimeSpan.FromTicks(Math.Max(value, _leastLife.Ticks)));
    }

    public override void InitAll()
    {
        base.InitAll();
        onInVessel += StopInMarsh;
        countDown.onCDFin = FadeAway;
    }

    public override void InitCycle()
    {
        base.InitCycle();
        countDown.StartCD(lifeTime);
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        if (parentVessel is { } vessel) StopInMarsh(vessel);
    }

    void StopInMarsh(Vessel vessel)
    {
        if (vessel is FI_PathFindVessel) countDown.StopCD();
    }

    public override void TouchDown()
    {
        base.TouchDown();
        countDown.StopCD();
    }

    public override void TouchUp()
    {
        countDown.StartCD(lifeTime);
        base.TouchUp();
    }

    void FadeAway()
    {
        SetCanTouch(false);
        fadeTween = Node.GetBelow<Sprite>()!.FadeTo(0, FadeTime).OnComplete(InTrash);
    }

    public override void SaveRoomData_Before()
    {
        base.SaveRoomData_Before();
        fadeTween?.Complete();
    }

    public override void OnCollect()
    {
        base.OnCollect();
        countDown.StopCD();
        fadeTween?.Kill();
        fadeTween = null;
        Node.GetBelow<Sprite>(inactiveToo: true)!.Alpha = 1;
    }
}

public class FI_SeedSaveEntity(EEntityType type, IEntityBase owner) : GoodsSaveEntity(type, owner);

public class FI_SeedSaveData : GoodsSaveData
{
    /// In ticks of 100 nanoseconds.
    [OfThing] public long leftLifeTime;
}

/// The place in a flower bed for loose seeds. They hop in.
public sealed class FI_SpillSeedVessel : Vessel
{
    public override bool CanInVessel(Goods goods) => goods is FI_SpillSeed && base.CanInVessel(goods);

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        goods.SetCanTouch(false);
        goods.moveX_Tween = goods.Node.LocalMoveXTo(0, 0.4f).With(Ease.OutCubic);
        goods.moveY_Tween = Tweens.Sequence(goods.Node).Append(goods.Node.LocalMoveYTo(0.3f, 0.3f).With(Ease.InOutSine)).Append(goods.Node.LocalMoveYTo(0, 0.2f));
    }
}
