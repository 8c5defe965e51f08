using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A loose seed.
public interface IFI_SpillSeed : ITransform;

/// Lies in the marsh until it is eaten, and lives as long as it is held.
[SavedAs(EEntityType.FI_Seed)]
public sealed class FI_SpillSeed : Crumb, IFI_SpillSeed
{
    const float FadeTime = 0.5f;

    Tween? fadeTween;

    protected override bool IsCounted => true;

    protected override bool IsEatenIn(Vessel vessel) => vessel is FI_PathFindVessel;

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

    protected override void Vanish()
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
        fadeTween?.Kill();
        fadeTween = null;
        Node.GetBelow<Sprite>(inactiveToo: true)!.Alpha = 1;
    }
}

public class FI_SeedSaveEntity(EEntityType type, IEntityBase owner) : GoodsSaveEntity(type, owner);

public class FI_SeedSaveData : CrumbSaveData;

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
