using System.Numerics;

namespace Mossmere.Game;

/// The lounger: somebody lies at its head, and a towel or a drink at its foot.
public sealed class MB_LieDownChair : Ho_RC_Vessel
{
    /// With the legs stretched out.
    protected override void Seat(Goods goods, bool sits) { }

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        MyAnalytics.LogEvent("放在躺椅的次数");
        base.HowDoInVessel(goods, dropPos);
    }
}
