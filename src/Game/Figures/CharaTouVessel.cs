using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A head. Wears one ornament of each kind, and anything else as a hat; what clashes with a new one is pushed off.
[NeedsChild("HitTouPoint"), NeedsChild("TopHeadPos"), NeedsChild("EyesPos"), NeedsChild("JawPos")]
public class CharaTouVessel : CharaInsideVessel
{
    /// The first kind that an ornament lists says where it lies among the others.
    static readonly (TouShiEnum Kind, Character.InsideOrder Order, float Depth)[] _layers =
    [
        (TouShiEnum.glasses, Character.InsideOrder.glasses, -0.04f),
        (TouShiEnum.hat, Character.InsideOrder.hat, -0.03f),
        (TouShiEnum.hoods, Character.InsideOrder.hood, -0.025f),
        (TouShiEnum.eyeMask, Character.InsideOrder.eyeMask, -0.02f),
        (TouShiEnum.faceMask, Character.InsideOrder.faceMask, -0.01f),
    ];

    static readonly TouShiEnum[] _asHat = [TouShiEnum.hat];

    Node? _hitHeadTf;
    Node eyesPoint = null!, jawPoint = null!;

    public CharaTouVessel() => (Mytitle, maxCount, onlyInclude) = (_MyTitleEnum.characters_Tou, 1, true);

    public Node topHeadPoint { get; private set; } = null!;
    public override Node? HitPointTf => _hitHeadTf ??= Node.FindChild("HitTouPoint");

    public override void InitAll()
    {
        base.InitAll();
        (topHeadPoint, eyesPoint, jawPoint) = (Node.Child("TopHeadPos")!, Node.Child("EyesPos")!, Node.Child("JawPos")!);
        onChildAdded += goods => (goods as TouShi)?.EnableColl(true);
        onChildRemoved_B += PutSthOutHead;
    }

    public override bool CanInVessel(Goods goods) => IsOpen
        && (Covers(goods, Node) || IsCloseEnough(goods))
        && (canOverride || !childGoodss.Exists(worn => Clash(worn, goods)));

    static IReadOnlyList<TouShiEnum> KindsOf(Goods goods) => goods is TouShi ornament ? ornament.touShiTypes : _asHat;

    static bool Clash(Goods one, Goods other) => KindsOf(one).Intersect(KindsOf(other)).Any();

    Node AnchorOf(TouShi ornament) => ornament.baseTouType switch
    {
        TouShiBaseEnum.Eyes => eyesPoint,
        TouShiBaseEnum.Jaw => jawPoint,
        _ => topHeadPoint,
    };

    public bool IsCloseEnough(Goods goods)
    {
        var reach = HitSth.hitCharaVesselDis[_MyTitleEnum.characters_Tou];
        return Covers(goods, eyesPoint) || (goods is TouShi ornament
            ? Distance(ornament.Point, AnchorOf(ornament)) < reach || Covers(ornament, AnchorOf(ornament))
            : Distance(goods.Node, HitPointTf!) < reach);
    }

    static float Distance(Node one, Node other) => Vector2.Distance(one.Position.Flat(), other.Position.Flat());

    public override bool InitInVessel(Goods goods)
    {
        if (IsFull()) return false;
        InVessel(goods);
        return true;
    }

    public override void InVessel(Goods goods, Vector3 dropPos)
    {
        LeaveOldVessel(goods);
        foreach (var old in PutInSth(goods))
        {
            HitSth.Instance.LastTfReInVessel(old, new(TowardsMiddle(old.pos.X, 1.5f), Node.Parent!.Position.Y));
            onVesselFull.Raise(old.Node);
        }
        HowDoInVessel(goods, dropPos);
    }

    /// Gives what had to go. The new one is never its own clash.
    public new List<Goods> PutInSth(Goods goods)
    {
        var clashing = childGoodss.FindAll(worn => Clash(worn, goods));
        onChildAdded_B.Raise(goods);
        childGoodss.Add(goods);
        goods.HangBelow(Node);
        foreach (var old in clashing) OutVessel(old);
        goods.parentVessel = this;
        goods.onInVessel.Raise(this);
        onChildAdded.Raise(goods);
        return clashing;
    }

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        if (insideVesselPar is Character character && character.GetNowFace() != CharaFaceAnimType.shuijiao) Smile(character);
        if (goods.IsLetGo) AudioManager.Instance.PlaySound(SoundType.featherMove);
        var place = topHeadPoint.LocalPosition - new Vector3(0, 0, 0.03f);
        goods.ThisSortingOrder = (int)Character.InsideOrder.hat;
        if (goods is TouShi ornament)
        {
            place = AnchorOf(ornament).LocalPosition - ornament.Point.LocalPosition * ornament.defScale;
            foreach (var (kind, order, depth) in _layers)
                if (ornament.touShiTypes.Contains(kind))
                {
                    (place.Z, goods.ThisSortingOrder) = (depth, (int)order);
                    break;
                }
        }
        goods.move_Tween?.Kill();
        goods.move_Tween = goods.Node.LocalMoveTo(place, 0.2f).OnComplete(() => onChildAddedFin.Raise(goods));
        goods.rotateTween = goods.Node.LocalTurnTo(0, 0.2f);
        goods.scaleTween = goods.Node.ScaleTo(goods.defScale, 0.2f);
    }

    void PutSthOutHead(Goods goods)
    {
        PassOverSeat(goods);
        (goods as TouShi)?.EnableColl(false);
    }
}

/// The head of a display figure: wears ornaments only.
public sealed class ModelTouVessel : CharaTouVessel
{
    public override bool CanInVessel(Goods goods) => goods is TouShi && base.CanInVessel(goods);
}
