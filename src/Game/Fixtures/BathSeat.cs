using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A seat in a bath. Whoever is too small to sit there floats with the face above foam and toys.
public sealed class BathSeat : Chair
{
    /// Over the seat.
    public float foamHeight;

    public override void InitAll()
    {
        base.InitAll();
        EventManager.Instance.Register(EventID.Init_Done, FloatAsNow);
    }

    /// When the child was last here, an older version may have had the seat lower.
    void FloatAsNow()
    {
        foreach (var goods in childGoodss.Where(goods => MouthOfSmall(goods) is not null)) goods.localPos = GetEndPosInVessel(goods, goods.pos);
    }

    static Node? MouthOfSmall(Goods goods) => goods is ISitChair ? null : goods.Node.GetBelow<AnimalMouth>(inactiveToo: true)?.Node;

    /// Toys float beside it.
    public override bool CanInVessel(Goods goods) => goods.HasFace && base.CanInVessel(goods);

    /// Whoever comes from the hand is still larger than she will be.
    public override Vector3 GetEndPosInVessel(Goods goods, Vector3 dropPos)
    {
        const float chin = 0.1f;
        var end = base.GetEndPosInVessel(goods, dropPos);
        return MouthOfSmall(goods) is { } mouth ? end with { Y = foamHeight + chin - goods.Node.ToLocal(mouth.Position).Y * goods.defScale.Y } : end;
    }
}
