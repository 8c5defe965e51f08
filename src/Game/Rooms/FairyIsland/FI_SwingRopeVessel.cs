using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A rope that things hang on by their tops, each where it was let go, however the rope swings.
public sealed class FI_SwingRopeVessel : Vessel
{
    const float HangTime = 0.5f;

    /// The rope's lower end.
    public Node? downPoint;

    /// How far down the rope each thing hangs.
    Dictionary<Id, float> ratioDataDic = [];

    public FI_SwingRopeVessel() => (onlyInclude, putInEase) = (true, Ease.Unset);

    Vector2 Rope => downPoint?.LocalPosition.Flat() ?? default;

    public override void InitAll()
    {
        base.InitAll();
        onChildRemoved += goods => ratioDataDic.Remove(goods.saveEntity.id);
    }

    public override bool InitInVessel(Goods goods)
    {
        if (!base.InitInVessel(goods)) return false;
        Hang(goods, 0);
        return true;
    }

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        var (top, length) = (goods.localPos + new Vector3(0, goods.size.Y, 0), Rope.Length());
        ratioDataDic[goods.saveEntity.id] = length > 0 ? Math.Clamp(top.Flat().Length() / length, 0, 1) : 0;
        Hang(goods, HangTime);
    }

    /// From a point of its own, which goes with the rope.
    void Hang(Goods goods, float seconds)
    {
        var point = new Node("point", Node) { Layer = Node.Layer };
        goods.HangBelow(point);
        Fit(goods);
        goods.move_Tween = goods.Node.LocalMoveTo(new(0, -goods.size.Y, 0), seconds).OnComplete(() => onChildAddedFin.Raise(goods));
    }

    public override void OutVessel(Goods goods)
    {
        var point = goods.Node.Parent;
        base.OutVessel(goods);
        if (point is { Name: "point" }) point.Remove();
    }

    protected override void OnLate() => childGoodss.ForEach(Fit);

    void Fit(Goods goods)
    {
        if (goods.Node.Parent is { Name: "point" } point) point.LocalPosition = (Rope * ratioDataDic.GetValueOrDefault(goods.saveEntity.id)).At(0);
    }
}

public class FI_SwingRopeVesselSaveEntity(EEntityType type, IEntityBase owner) : VesselSaveEntity(type, owner);

public class FI_SwingRopeVesselSaveData : VesselSaveData
{
    [OfThing] public Dictionary<Id, float> ratioDataDic = [];
}
