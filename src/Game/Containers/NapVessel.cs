using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A soft place for small ones: animals lie down in it and sleep, other things just lie there. It holds maxCount of each:
/// things make room for things, and sleepers for sleepers.
public sealed class NapVessel : Vessel
{
    /// On the side, with the head to the left.
    const float OnSide = 76;

    public override void InitAll()
    {
        base.InitAll();
        onChildAdded += goods => SetAsleep(goods, true);
        onChildRemoved_B += goods => SetAsleep(goods, false);
    }

    public override bool CanInVessel(Goods goods) => goods is not IHumanSize && base.CanInVessel(goods);

    public override bool IsFull() => false;

    protected override Goods? TooMany(Goods newcomer) =>
        childGoodss.FindAll(goods => goods is Chara_Animal == newcomer is Chara_Animal) is var alike && alike.Count > maxCount ? alike[0] : null;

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
        if (goods is Chara_Animal)
        {
            goods.rotateTween = goods.Node.LocalTurnTo(OnSide, 0.3f);
            ShareWidth();
        }
        ClearFaces();
    }

    /// Things lie at the feet of whoever sleeps there.
    void ClearFaces()
    {
        const float beyond = 0.3f, apart = 0.45f;
        if (childGoodss.FindAll(goods => goods is Chara_Animal) is not { Count: > 0 } sleepers) return;
        var feet = sleepers.Max(animal => animal.endlocalPos.X);
        foreach (var (place, thing) in childGoodss.Except(sleepers).Index()) thing.moveX_Tween = thing.Node.LocalMoveXTo(feet + beyond - place * apart, 0.3f);
    }

    /// The heads are to the left, so whoever lies farther right covers only the back of the next.
    void ShareWidth()
    {
        List<Goods> sleepers = [.. childGoodss.Where(goods => goods is Chara_Animal).OrderBy(animal => animal.endlocalPos.X)];
        var order = sleepers.Min(animal => animal.ThisSortingOrder);
        foreach (var (place, animal) in sleepers.Index())
        {
            animal.ThisSortingOrder = order + place;
            if (sleepers.Count > 1) animal.moveX_Tween = animal.Node.LocalMoveXTo(FeetAt(animal, (float)place / (sleepers.Count - 1)), 0.3f);
        }
    }

    /// From 0, the first point, to 1, the last.
    float FeetAt(Goods animal, float share) => float.Lerp(Node.Children[0].LocalPosition.X, Node.Children[pointCount - 1].LocalPosition.X, share) + Lying(animal).X;

    /// An animal turns over its feet, so its back would sink in and its head stick out.
    static Vector2 Lying(Goods animal) => new(0.65f * animal.size.Y, animal.size.X / 5);

    public override Vector3 GetEndPosInVessel(Goods goods, Vector3 dropPos)
    {
        var end = base.GetEndPosInVessel(goods, dropPos);
        return goods is Chara_Animal ? end + Lying(goods).At(0) : end;
    }

    /// Whoever slept when the room was left sleeps on.
    public override bool InitInVessel(Goods goods)
    {
        if (!base.InitInVessel(goods)) return false;
        SetAsleep(goods, true);
        return true;
    }
}
