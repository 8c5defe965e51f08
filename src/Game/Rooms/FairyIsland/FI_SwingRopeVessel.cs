using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A rope that things hang on by their tops, and people by one hand, each where it was let go, however the rope swings.
public sealed class FI_SwingRopeVessel : Vessel, IVessel_LoadScene
{
    const float HangTime = 0.5f;
    /// Where the feet of people are, seen from the rope: below it, and to one side.
    const float Feet = 2, Beside = 0.15f;
    /// Things and small friends hang before people, whoever came first.
    const float BeforePeople = 0.1f;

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
        onChildRemoved_B += goods => (goods as LimbFigure)?.LetGo();
    }

    public override bool TakesByMiddle(Goods goods) => goods is LimbFigure;

    IEnumerable<LimbFigure> People => childGoodss.OfType<LimbFigure>();

    /// One on each side.
    public override bool CanInVessel(Goods goods) => base.CanInVessel(goods) && (goods is not LimbFigure || People.Count() < 2);

    /// A second small friend would hide the first.
    protected override Goods? TooMany(Goods newcomer) => IsSmallFriend(newcomer) ? childGoodss.Find(other => other != newcomer && IsSmallFriend(other)) : null;

    static bool IsSmallFriend(Goods goods) => goods.HasFace && goods is not LimbFigure;

    /// Who comes back from the drawer is where it was, but its place on the rope is forgotten.
    public override bool InitInVessel(Goods goods)
    {
        if (!base.InitInVessel(goods)) return false;
        if (!ratioDataDic.ContainsKey(goods.saveEntity.id)) TakeHold(goods);
        Hang(goods, 0);
        return true;
    }

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        TakeHold(goods);
        Hang(goods, HangTime);
    }

    void TakeHold(Goods goods)
    {
        var (top, length) = (goods.localPos.Flat() + new Vector2(0, HeightOf(goods)), Rope.Length());
        ratioDataDic[goods.saveEntity.id] = length > 0 ? Math.Clamp(top.Length() / length, 0, 1) : 0;
    }

    static float HeightOf(Goods goods) => goods is LimbFigure ? Feet : goods.size.Y;

    /// From a point of its own, which goes with the rope.
    void Hang(Goods goods, float seconds)
    {
        var side = goods is LimbFigure figure ? HoldOn(figure, seconds) : 0;
        var point = new Node("point", Node) { Layer = Node.Layer };
        goods.HangBelow(point);
        Fit(goods);
        goods.move_Tween = goods.Node.LocalMoveTo(new(side * Beside, -HeightOf(goods), goods is LimbFigure ? 0 : -BeforePeople), seconds).OnComplete(() => onChildAddedFin.Raise(goods));
    }

    /// On the side where it came from, unless somebody hangs there. The answer is -1 on the left.
    int HoldOn(LimbFigure figure, float seconds)
    {
        var isLeft = People.FirstOrDefault(other => other != figure) is { } other ? other.localPos.X > 0 : figure.localPos.X < 0;
        figure.HangBy(isLeft, seconds);
        return isLeft ? -1 : 1;
    }

    public override void OutVessel(Goods goods)
    {
        var point = goods.Node.Parent;
        base.OutVessel(goods);
        if (point is { Name: "point" }) point.Remove();
    }

    /// Where it hangs is kept as seen from the rope's upper end.
    public void BackBan(Goods goods)
    {
        if (goods.Node.Parent is not { Name: "point" } point) return;
        goods.HangBelow(Node);
        point.Remove();
    }

    protected override void OnLate() => childGoodss.ForEach(Fit);

    void Fit(Goods goods)
    {
        if (goods.Node.Parent is { Name: "point" } point) point.LocalPosition = (Rope * Math.Clamp(ratioDataDic.GetValueOrDefault(goods.saveEntity.id), 0, 1)).At(0);
    }
}

public class FI_SwingRopeVesselSaveEntity(EEntityType type, IEntityBase owner) : VesselSaveEntity(type, owner);

public class FI_SwingRopeVesselSaveData : VesselSaveData
{
    [OfThing] public Dictionary<Id, float> ratioDataDic = [];
}
