using System.Numerics;

namespace Mossmere.Stage;

/// Where an object stands as seen from its parent or from the world, exact also under turned, uneven and mirrored parents.
public readonly record struct Pose(Matrix3x2 Plane, float Depth, float DepthScale);

public sealed partial class Node
{
    Vector3 _localPosition;
    Vector3 _localAngles;
    Vector3 _localScale = Vector3.One;
    float _shear;
    Pose _world = new(Matrix3x2.Identity, 0, 1);
    bool _moved = true;

    /// Units of 100 pixels; x to the right, y up, smaller z in front.
    public Vector3 LocalPosition
    {
        get => _localPosition;
        set { _localPosition = Finite(value); Moved(); }
    }

    /// Degrees; any angle can be written, it reads back as 0 to 360. Only z turns the picture; x or y of 180 mirrors it.
    public Vector3 LocalAngles
    {
        get => _localAngles;
        set { _localAngles = new(Angles.Full(value.X), Angles.Full(value.Y), Angles.Full(value.Z)); Moved(); }
    }

    public Vector3 LocalScale
    {
        get => _localScale;
        set { _localScale = Finite(value); Moved(); }
    }

    /// The turn about z alone.
    public float LocalTurn
    {
        get => _localAngles.Z;
        set => LocalAngles = _localAngles with { Z = value };
    }

    public Vector3 Position
    {
        get => new(WorldPose.Plane.Translation, WorldPose.Depth);
        set => LocalPosition = Parent is null ? value : Parent.ToLocal(value);
    }

    /// The turn about z in the world, 0 to 360.
    public float Turn
    {
        get => Parent is null ? LocalTurn : Angles.Full(Parent.IsMirrored ? Parent.Turn - LocalTurn : Parent.Turn + LocalTurn);
        set => LocalTurn = Parent is null ? value : Parent.IsMirrored ? Parent.Turn - value : value - Parent.Turn;
    }

    bool IsMirrored => WorldPose.Plane.GetDeterminant() < 0;

    /// Size and sign of the scale in the world.
    public Vector3 WorldScale
    {
        get
        {
            var above = Parent?.WorldScale ?? Vector3.One;
            return above * _localScale;
        }
    }

    public Vector3 ToWorld(Vector3 local) =>
        new(Vector2.Transform(new(local.X, local.Y), WorldPose.Plane), WorldPose.Depth + local.Z * WorldPose.DepthScale);

    public Vector3 ToLocal(Vector3 world)
    {
        var pose = WorldPose;
        var depth = pose.DepthScale == 0 ? 0 : (world.Z - pose.Depth) / pose.DepthScale;
        return Matrix3x2.Invert(pose.Plane, out var inverse)
            ? new(Vector2.Transform(new(world.X, world.Y), inverse), depth)
            : new(0, 0, depth);
    }

    public Pose WorldPose
    {
        get
        {
            if (!_moved) return _world;
            var local = LocalPlane();
            _world = Parent is null
                ? new(local, _localPosition.Z, _localScale.Z)
                : new(local * Parent.WorldPose.Plane, Parent.WorldPose.Depth + _localPosition.Z * Parent.WorldPose.DepthScale, Parent.WorldPose.DepthScale * _localScale.Z);
            _moved = false;
            return _world;
        }
        set
        {
            var above = Parent?.WorldPose ?? new Pose(Matrix3x2.Identity, 0, 1);
            _localPosition.Z = above.DepthScale == 0 ? 0 : (value.Depth - above.Depth) / above.DepthScale;
            if (above.DepthScale != 0) _localScale.Z = value.DepthScale / above.DepthScale;
            if (Matrix3x2.Invert(above.Plane, out var inverse)) TakeApart(value.Plane * inverse);
            else (_localPosition.X, _localPosition.Y) = (0, 0);
            Moved();
        }
    }

    internal void TakeLocalPose(Node other)
    {
        (_localPosition, _localAngles, _localScale, _shear) = (other._localPosition, other._localAngles, other._localScale, other._shear);
        Moved();
    }

    Matrix3x2 LocalPlane()
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(_localAngles.Z));
        var x = _localScale.X * Facing(_localAngles.Y);
        var y = _localScale.Y * Facing(_localAngles.X);
        return new(x * cos, x * sin, y * (_shear * cos - sin), y * (_shear * sin + cos), _localPosition.X, _localPosition.Y);
    }

    /// Finds position, turn, scale and slant of a plane, keeping the sign of the present y scale.
    void TakeApart(Matrix3x2 plane)
    {
        (_localPosition.X, _localPosition.Y) = (plane.M31, plane.M32);
        var along = new Vector2(plane.M11, plane.M12);
        var across = new Vector2(plane.M21, plane.M22);
        var width = along.Length();
        if (width < 1e-9f) { (_localScale.X, _localScale.Y, _shear) = (0, across.Length(), 0); return; }
        var right = along / width;
        var height = -right.Y * across.X + right.X * across.Y;
        if (height < 0 != _localScale.Y * Facing(_localAngles.X) < 0) (right, width, height) = (-right, -width, -height);
        _shear = Math.Abs(height) < 1e-9f ? 0 : Vector2.Dot(across, right) / height;
        if (Math.Abs(_shear) < 1e-5f) _shear = 0;
        _localAngles.Z = Angles.Full(float.RadiansToDegrees(MathF.Atan2(right.Y, right.X)));
        _localScale.X = width / Facing(_localAngles.Y);
        _localScale.Y = height / Facing(_localAngles.X);
    }

    /// 1, or -1 when turned away from the viewer.
    static float Facing(float degrees) => degrees is > 90 and < 270 ? -1 : 1;

    static Vector3 Finite(Vector3 value) => new(Finite(value.X), Finite(value.Y), Finite(value.Z));
    static float Finite(float value) => float.IsFinite(value) ? value : 0;

    void Moved()
    {
        if (_moved) return;
        _moved = true;
        foreach (var child in _children) child.Moved();
    }
}
