using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The lounger: somebody lies at its head, and a towel or a drink at its foot. While nobody lies there, that may be anywhere, also on the raised back.
public sealed class MB_LieDownChair : Ho_RC_Vessel
{
    /// Where its back begins to rise, where it ends, and how steep it is.
    const float FlatEnd = 0.1f, BackEnd = 1.7f, Slope = 0.47f;

    /// With the legs stretched out.
    protected override void Seat(Goods goods, bool sits) { }

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        MyAnalytics.LogEvent("放在躺椅的次数");
        base.HowDoInVessel(goods, dropPos);
        if (goods is not IHumanSize) return;
        foreach (var thing in childGoodss.Where(thing => thing != goods)) thing.move_Tween = thing.Node.LocalMoveTo(PlaceOfStuff(dropPos).Flat().At(thing.localPos.Z), 0.3f);
    }

    protected override Vector3 PlaceOfStuff(Vector3 dropPos)
    {
        var foot = base.PlaceOfStuff(dropPos);
        if (childGoodss.Exists(goods => goods is IHumanSize)) return foot;
        var x = Math.Clamp(Node.ToLocal(dropPos).X, foot.X, BackEnd);
        return foot with { X = x, Y = foot.Y + Slope * MathF.Max(0, x - FlatEnd) };
    }
}
