using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The lounger: somebody lies at its head, and a towel or a drink at its foot. While nobody lies there, that may be anywhere on the flat part.
public sealed class MB_LieDownChair : Ho_RC_Vessel
{
    /// Where its back begins to rise.
    const float FlatEnd = -0.2f;

    /// With the legs stretched out.
    protected override void Seat(Goods goods, bool sits) { }

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        MyAnalytics.LogEvent("放在躺椅的次数");
        base.HowDoInVessel(goods, dropPos);
        if (goods is not IHumanSize) return;
        foreach (var thing in childGoodss.Where(thing => thing != goods)) thing.moveX_Tween = thing.Node.LocalMoveXTo(PlaceOfStuff(dropPos).X, 0.3f);
    }

    protected override Vector3 PlaceOfStuff(Vector3 dropPos)
    {
        var foot = base.PlaceOfStuff(dropPos);
        return childGoodss.Exists(goods => goods is IHumanSize) ? foot : foot with { X = Math.Clamp(Node.ToLocal(dropPos).X, foot.X, FlatEnd) };
    }
}
