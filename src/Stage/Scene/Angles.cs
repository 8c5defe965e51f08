using System.Numerics;

namespace Mossmere.Stage;

/// Angles in degrees. Angles read from an object are 0 to 360, so compare them only through Difference.
public static class Angles
{
    /// The same direction as 0 to 360.
    public static float Full(float degrees)
    {
        if (!float.IsFinite(degrees)) return 0;
        var full = degrees % 360;
        if (full < 0) full += 360;
        return full >= 360 ? 0 : full;
    }

    /// The shortest way from one angle to another, -180 to 180.
    public static float Difference(float from, float to)
    {
        var way = Full(to - from);
        return way > 180 ? way - 360 : way;
    }

    /// The turn from one direction to another, -180 to 180.
    public static float Between(Vector2 from, Vector2 to) =>
        float.RadiansToDegrees(MathF.Atan2(from.X * to.Y - from.Y * to.X, Vector2.Dot(from, to)));

    /// A point turned about another one.
    public static Vector2 Around(Vector2 point, Vector2 centre, float degrees) =>
        Vector2.Transform(point, Matrix3x2.CreateRotation(float.DegreesToRadians(degrees), centre));
}
