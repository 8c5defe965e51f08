using System.Numerics;

namespace Mossmere.Stage;

/// The motions that an animation can name. All begin and end at rest, so that loops join.
sealed record MotionKind(string Name, int Amounts, MotionKind.Change Apply)
{
    public delegate void Change(Motion motion, float time, float span, ref PartPose pose);

    /// Seconds that one lasts when it happens at moments.
    public float Lasts { get; init; }
    public bool NeedsPicture { get; init; }
    /// Numbers in a keyed pose, the first of them its time; as many poses as there are.
    public int Keyed { get; init; }

    const float Pixel = 0.01f;
    /// Seconds in which a held motion comes and goes.
    const float Soft = 0.18f;

    public static readonly Dictionary<string, MotionKind> All = new MotionKind[]
    {
        // To and fro, as often as it says.
        new("bob", 1, static (Motion m, float time, float span, ref PartPose pose) => pose.Shift.Y += m.Amount * Pixel * Wave(m.Turns(time, span))),
        new("slide", 1, static (Motion m, float time, float span, ref PartPose pose) => pose.Shift.X += m.Side * m.Amount * Pixel * Wave(m.Turns(time, span))),
        new("sway", 1, static (Motion m, float time, float span, ref PartPose pose) => pose.Turn -= m.Side * m.Amount * Wave(m.Turns(time, span))),
        // There and back, as often as it says.
        new("nod", 1, static (Motion m, float time, float span, ref PartPose pose) => pose.Shift.Y -= m.Amount * Pixel * Swell(m.Turns(time, span))),
        new("lift", 1, static (Motion m, float time, float span, ref PartPose pose) => pose.Turn -= m.Side * m.Amount * Swell(m.Turns(time, span))),
        new("breathe", 1, static (Motion m, float time, float span, ref PartPose pose) => Grow(ref pose, -m.Amount / 3, m.Amount, Swell(m.Turns(time, span)))),
        new("pulse", 1, static (Motion m, float time, float span, ref PartPose pose) => Grow(ref pose, m.Amount, m.Amount, Swell(m.Turns(time, span)))),
        new("chew", 1, static (Motion m, float time, float span, ref PartPose pose) => Grow(ref pose, m.Amount / 2, -m.Amount, Swell(m.Turns(time, span)))),
        new("flap", 1, static (Motion m, float time, float span, ref PartPose pose) => Grow(ref pose, -m.Amount, 0, Swell(m.Turns(time, span)))),
        new("hop", 1, Hop),
        // Goes that far and fades away, again and again: bubbles, tears, hearts, snores.
        new("rise", 2, Rise),
        // Held as long as it says, or all the time.
        new("tilt", 1, static (Motion m, float time, float span, ref PartPose pose) => pose.Turn -= m.Side * m.Amount * Held(m, time, span)),
        new("shift", 2, static (Motion m, float time, float span, ref PartPose pose) =>
            pose.Shift += new Vector2(m.Side * m.Amount, -m.Amounts[1]) * Pixel * Held(m, time, span)),
        new("grow", 2, static (Motion m, float time, float span, ref PartPose pose) => Grow(ref pose, m.Amount, m.Amounts[1], Held(m, time, span))),
        new("show", 0, static (Motion m, float _, float _, ref PartPose pose) => { pose.Picture = m.Picture; }) { NeedsPicture = true },
        new("appear", 0, static (Motion m, float time, float span, ref PartPose pose) => pose.Alpha += Held(m, time, span)),
        new("hide", 0, static (Motion m, float time, float span, ref PartPose pose) => pose.Alpha -= Held(m, time, span)),
        // Short ones, at moments.
        new("blink", 0, static (Motion m, float _, float _, ref PartPose pose) => { pose.Picture = m.Picture; }) { NeedsPicture = true, Lasts = 0.13f },
        new("twitch", 1, static (Motion m, float time, float span, ref PartPose pose) =>
            pose.Turn -= m.Side * m.Amount * Wave(2 * time / span) * (1 - time / span)) { Lasts = 0.5f },
        new("glance", 2, static (Motion m, float time, float span, ref PartPose pose) =>
            pose.Shift += new Vector2(m.Amount, -m.Amounts[1]) * Pixel * Held(m, time, span)) { Lasts = 1.1f },
        // From one keyed pose to the next, where nothing above is enough.
        new("move", 0, static (Motion m, float time, float _, ref PartPose pose) =>
            pose.Shift += new Vector2(m.Side * Between(m, time, 1), -Between(m, time, 2)) * Pixel) { Keyed = 3 },
        new("turn", 0, static (Motion m, float time, float _, ref PartPose pose) => pose.Turn -= m.Side * Between(m, time, 1)) { Keyed = 2 },
        new("size", 0, static (Motion m, float time, float _, ref PartPose pose) =>
            Grow(ref pose, Between(m, time, 1) - 100, Between(m, time, 2) - 100, 1)) { Keyed = 3 },
    }.ToDictionary(kind => kind.Name);

    static float Wave(float turns) => MathF.Sin(turns * MathF.Tau);
    static float Swell(float turns) => (1 - MathF.Cos(turns * MathF.Tau)) / 2;

    static float Between(Motion motion, float time, int number)
    {
        var (keys, step) = (motion.Amounts, motion.Kind.Keyed);
        var next = 0;
        while (next < keys.Length && keys[next] <= time) next += step;
        if (next == 0) return keys[number];
        var before = next - step;
        if (next == keys.Length) return keys[before + number];
        var way = (time - keys[before]) / (keys[next] - keys[before]);
        return float.Lerp(keys[before + number], keys[next + number], way * way * (3 - 2 * way));
    }

    static float Held(Motion motion, float time, float span)
    {
        if (motion.IsAlways) return 1;
        var edge = Math.Clamp(Math.Min(time, span - time) / Math.Min(Soft, span / 2), 0, 1);
        return edge * edge * (3 - 2 * edge);
    }

    static void Grow(ref PartPose pose, float across, float up, float share) =>
        pose.Size *= new Vector2(1 + across / 100 * share, 1 + up / 100 * share);

    /// Up in the air, and squashed a little at each landing.
    static void Hop(Motion motion, float time, float span, ref PartPose pose)
    {
        var air = MathF.Abs(MathF.Sin(motion.Turns(time, span) * MathF.PI));
        pose.Shift.Y += motion.Amount * Pixel * air;
        var ground = MathF.Pow(1 - air, 4) * Math.Clamp(Math.Min(time, span - time) * 8, 0, 1);
        Grow(ref pose, 5, -7, ground);
    }

    static void Rise(Motion motion, float time, float span, ref PartPose pose)
    {
        var turns = motion.Turns(time, span);
        var way = turns - MathF.Floor(turns);
        pose.Shift += new Vector2(motion.Side * motion.Amount, -motion.Amounts[1]) * Pixel * way;
        pose.Size *= 0.6f + 0.4f * MathF.Sqrt(way);
        pose.Alpha += turns < 0 ? 0 : Math.Min(1, Math.Min(way * 8, (1 - way) * 4));
    }
}
