using System.Numerics;

namespace Mossmere.Stage;

/// Between the plane and places with a depth.
public static class Vectors
{
    public static Vector2 Flat(this Vector3 place) => new(place.X, place.Y);
    public static Vector3 At(this Vector2 point, float depth) => new(point, depth);
}
