using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A hand cart that a finger pushes along its rail, or about in a field, and whose wheels turn with it.
public sealed class KuangChe : TouchItem
{
    public enum MoveType { line, area }

    /// The ends of the rail, or two corners of the field.
    public Node left_Tf = null!, right_Tf = null!;
    /// Degrees a unit.
    public float wheelRotate;
    /// Otherwise it stands as deep as it is low.
    public bool freezeZ;
    public MoveType moveType;
    public SoundType moveSound = SoundType.none;

    int audioId = -1;

    public KuangChe() => (canMove, touchDownSoundType) = (true, SoundType.none);

    protected override void OnFirstFrame()
    {
        MyOnTouchDown += () =>
        {
            offset = (pos - startTouchPos_W).Flat();
            audioId = AudioManager.Instance.PlaySound(moveSound, loop: true);
        };
        MyOnTouchUp += () =>
        {
            AudioManager.Instance.StopSound(audioId);
            // The record of what else it is remembers where it stands.
            Node.Get<BasicEntity>()?.localPos = localPos;
        };
    }

    public override void OnTouchDragMoving(Vector3 posW)
    {
        var (left, right, before) = (left_Tf.Position, right_Tf.Position, pos);
        var x = MathF.Max(left.X, MathF.Min(right.X, posW.X));
        var y = moveType == MoveType.area ? MathF.Max(left.Y, MathF.Min(right.Y, posW.Y))
            : right.X == left.X ? left.Y : float.Lerp(left.Y, right.Y, (x - left.X) / (right.X - left.X));
        pos = new(x, y, freezeZ ? before.Z : y);
        foreach (var wheel in new[] { "WheelL", "WheelR" }) Node.Child(wheel)?.LocalTurn -= wheelRotate * (x - before.X);
    }
}
