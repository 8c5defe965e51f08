using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A soft place for small ones: animals lie down in it and sleep, other things just lie there.
public sealed class NapVessel : Vessel
{
    /// On the side, with the head to the left.
    const float Lying = 76;

    public override void InitAll()
    {
        base.InitAll();
        onChildAdded += goods => SetAsleep(goods, true);
        onChildRemoved_B += goods => SetAsleep(goods, false);
    }

    public override bool CanInVessel(Goods goods) => goods is not IHumanSize && base.CanInVessel(goods);

    static void SetAsleep(Goods goods, bool isAsleep)
    {
        if (goods is not Chara_Animal animal) return;
        animal.ChangeFace(isAsleep ? CharaFaceAnimType.shuijiao : CharaFaceAnimType.moren, true);
        animal.mouthVessel?.SetVesselCanUse(!isAsleep);
    }

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        base.HowDoInVessel(goods, dropPos);
        if (goods is Chara_Animal) goods.rotateTween = goods.Node.LocalTurnTo(Lying, 0.3f);
    }

    /// An animal turns over its feet, so its back would sink in and its head stick out.
    public override Vector3 GetEndPosInVessel(Goods goods, Vector3 dropPos)
    {
        var end = base.GetEndPosInVessel(goods, dropPos);
        return goods is Chara_Animal ? end + new Vector3(0.65f * goods.size.Y, goods.size.X / 5, 0) : end;
    }

    /// Whoever slept when the room was left sleeps on.
    public override bool InitInVessel(Goods goods)
    {
        if (!base.InitInVessel(goods)) return false;
        SetAsleep(goods, true);
        return true;
    }
}
