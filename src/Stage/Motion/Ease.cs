namespace Mossmere.Stage;

/// How a motion speeds up and slows down. The first is what everything uses that names none.
public enum Ease
{
    OutQuad, Linear,
    InSine, OutSine, InOutSine,
    InQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    OutQuart, InBack, OutBack, OutBounce, OutElastic,
    /// Do not move at all.
    Unset,
}

public static class Eases
{
    const double Overshoot = 1.70158;

    /// How much of the way is done after a share of the time, both 0 to 1; some eases overshoot.
    public static double At(this Ease ease, double time) => time <= 0 ? 0 : time >= 1 ? 1 : ease switch
    {
        Ease.Linear => time,
        Ease.InSine => 1 - Math.Cos(time * Math.PI / 2),
        Ease.OutSine => Math.Sin(time * Math.PI / 2),
        Ease.InOutSine => (1 - Math.Cos(time * Math.PI)) / 2,
        Ease.InQuad => Math.Pow(time, 2),
        Ease.InOutQuad => BothWays(time, 2),
        Ease.InCubic => Math.Pow(time, 3),
        Ease.OutCubic => 1 - Math.Pow(1 - time, 3),
        Ease.InOutCubic => BothWays(time, 3),
        Ease.OutQuart => 1 - Math.Pow(1 - time, 4),
        Ease.InBack => Back(time),
        Ease.OutBack => 1 - Back(1 - time),
        Ease.OutBounce => Bounce(time),
        Ease.OutElastic => 1 + Math.Pow(2, -10 * time) * Math.Sin((time - 0.075) * Math.PI * 2 / 0.3),
        Ease.Unset => 0,
        _ => 1 - Math.Pow(1 - time, 2),
    };

    static double BothWays(double time, int power) =>
        time < 0.5 ? Math.Pow(2 * time, power) / 2 : 1 - Math.Pow(2 - 2 * time, power) / 2;

    static double Back(double time) => time * time * ((Overshoot + 1) * time - Overshoot);

    /// Falls once from above and hops three times, each hop lower.
    static double Bounce(double time)
    {
        var (middle, foot) = time < 1 / 2.75 ? (0, 0)
            : time < 2 / 2.75 ? (1.5 / 2.75, 0.75)
            : time < 2.5 / 2.75 ? (2.25 / 2.75, 0.9375)
            : (2.625 / 2.75, 0.984375);
        return 7.5625 * Math.Pow(time - middle, 2) + foot;
    }
}
