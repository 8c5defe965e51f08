using System.Numerics;

namespace Mossmere.Stage;

/// How far a part is from its place at rest.
struct PartPose()
{
    public Vector2 Shift;
    public float Turn;
    public Vector2 Size = Vector2.One;
    public float Alpha = 1;
    public string? Picture;

    public static PartPose Mix(in PartPose from, in PartPose to, float share) => new()
    {
        Shift = Vector2.Lerp(from.Shift, to.Shift, share),
        Turn = from.Turn + (to.Turn - from.Turn) * share,
        Size = Vector2.Lerp(from.Size, to.Size, share),
        Alpha = from.Alpha + (to.Alpha - from.Alpha) * share,
        Picture = to.Picture,
    };
}

/// One motion of one part within an animation. Amounts are pixels, degrees or per cent.
sealed record Motion(MotionKind Kind, int Part)
{
    /// 1, or -1 for a part whose name ends in _r: it moves the mirrored way.
    public float Side { get; init; } = 1;
    public float[] Amounts { get; init; } = [];
    /// How often within its span.
    public float Times { get; init; } = 1;
    /// Share of one time by which it is late.
    public float Late { get; init; }
    public float From { get; init; }
    public float To { get; init; }
    /// Not only from one time to another.
    public bool IsAlways { get; init; }
    /// Moments at which a short motion happens.
    public float[] Moments { get; init; } = [];
    public string? Picture { get; init; }

    public float Amount => Amounts[0];

    public void Add(float time, ref PartPose pose)
    {
        if (Moments.Length == 0)
        {
            if (time >= From && time <= To) Kind.Apply(this, time - From, To - From, ref pose);
            return;
        }
        foreach (var moment in Moments)
            if (time >= moment && time < moment + Kind.Lasts) Kind.Apply(this, time - moment, Kind.Lasts, ref pose);
    }

    /// How many turns are behind it, with fractions.
    public float Turns(float time, float span) => time / span * Times - Late;
}
