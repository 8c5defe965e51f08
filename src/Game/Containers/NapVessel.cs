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

    public override bool TakesByMiddle(Goods goods) => goods is Chara_Animal;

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

    /// An animal turns over its feet, so its back would sink in and its head stick out. Those who sleep there already are seen beside it.
    public override Vector3 GetEndPosInVessel(Goods goods, Vector3 dropPos)
    {
        var end = base.GetEndPosInVessel(goods, dropPos);
        if (goods is not Chara_Animal) return end;
        var lying = new Vector2(0.65f * goods.size.Y, goods.size.X / 5);
        var place = end.Flat() + lying;
        var ends = Node.Children.Take(pointCount).Select(point => point.LocalPosition.X + lying.X).ToList();
        return new(HitSth.Beside(goods, place, childGoodss, ends.Min(), ends.Max()), place.Y, end.Z);
    }

    /// Whoever slept when the room was left sleeps on.
    public override bool InitInVessel(Goods goods)
    {
        if (!base.InitInVessel(goods)) return false;
        SetAsleep(goods, true);
        return true;
    }
}
