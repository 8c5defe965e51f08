/*
 * Answers for corners and for points inside from one list, read anew at each call, so both agree.
 */
using System.Numerics;

namespace Mossmere.Stage;

/// Any outline in the object's own units.
public sealed class ShapeCollider : Collider
{
    public List<Vector2> Points { get; set; } = [];

    protected override int CornerCount => Points.Count;
    protected override Vector2 Corner(int index) => Points[index];
    protected override bool Holds(Vector2 local) => Geometry.Contains(Points, local);
}
