using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A bed. Whoever is laid into it sleeps at once; its quilt opens and closes with a tap.
public class Bed_Vessel : Vessel
{
    public Node? quilt;
    /// The quilt's size when open.
    public Vector3 openScale = Vector3.One;

    /// Whoever is taller than this lies further down, so that every head is on the pillow.
    const float Length = 3.2f;

    Node? z_Particle;
    MyCollButton? myCollButton;
    int audioId = -1;
    bool isOpened;

    public Bed_Vessel() => (pointCount, onlyInclude, maxCount) = (1, true, 1);

    public override void InitAll()
    {
        base.InitAll();
        z_Particle = Node.FindChild("Z_Particle");
        onChildAdded += ChildAdded;
        onChildAddedFin += HoldAbove;
        onChildRemoved_B += ChildRemoved;
        if (quilt is null || (myCollButton = Node.Get<MyCollButton>()) is null) return;
        myCollButton.OnMouseClick += MoveQuilt;
    }

    void MoveQuilt()
    {
        isOpened = !isOpened;
        myCollButton!.SetBusy(true);
        quilt!.ScaleTo(isOpened ? openScale : Vector3.One, 0.5f).OnComplete(() => myCollButton.SetBusy(false));
    }

    public override bool CanInVessel(Goods goods) => goods is IHumanSize && base.CanInVessel(goods);

    public void ChildAdded(Goods goods)
    {
        AudioManager.Instance.StopSound(audioId);
        audioId = AudioManager.Instance.PlaySound_3D(Chance.Toss() ? SoundType.sleep1 : SoundType.sleep2, pos.Flat(), true);
        SetAsleep(goods, true);
    }

    public void ChildRemoved(Goods goods)
    {
        AudioManager.Instance.StopSound(audioId);
        SetAsleep(goods, false);
    }

    void SetAsleep(Goods goods, bool asleep)
    {
        if (z_Particle is not null) z_Particle.IsOn = asleep;
        (goods as FacedFigure)?.ChangeFace(asleep ? CharaFaceAnimType.shuijiao : CharaFaceAnimType.moren, true);
        (goods as ICharaInsideVesselPar)?.SetInsideVesselCanUse(!asleep);
    }

    /// Heads are to the left, so the left hand hangs below: the other takes what it holds.
    static void HoldAbove(Goods sleeper)
    {
        if (sleeper is IBothHand { lHandVessel: { isHold: true } below, rHandVessel: { isHold: false } above }) above.TakeFrom(below);
    }

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        var bed = pointCount == 1 ? Node.Children[0] : Node;
        if (goods.IsLetGo) AudioManager.Instance.PlaySound(SoundType.lieDown);
        goods.KillTweens();
        var place = HitSth.SortingGoods(this, bed == Node ? default : PlaceFor(goods, bed), goods);
        goods.move_Tween = goods.Node.LocalMoveTo(place, 0.3f).OnComplete(() => onChildAddedFin.Raise(goods));
        goods.rotateTween = goods.Node.LocalAnglesTo(bed == Node ? default : bed.LocalAngles, 0.3f);
        goods.scaleTween = goods.Node.ScaleTo(goods.defScale, 0.1f);
    }

    static Vector3 PlaceFor(Goods sleeper, Node bed) =>
        bed.LocalPosition + Angles.Around(new(0, Length - sleeper.size.Y), default, bed.LocalTurn).At(0);

    /// Whoever slept when the room was left sleeps on.
    public override bool InitInVessel(Goods goods)
    {
        if (!base.InitInVessel(goods)) return false;
        ChildAdded(goods);
        return true;
    }

    protected override void OnRemoved() => AudioManager.Instance.StopSound(audioId);
}
