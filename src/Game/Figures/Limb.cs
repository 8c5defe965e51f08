using Mossmere.Stage;

namespace Mossmere.Game;

/// An arm or a leg. It makes one turn at a time and knows where that leads, so nobody needs to read an angle in the middle of a motion.
/// One that drives a bone is switched on only while it is away from its rest.
public sealed class Limb(Node node, bool drivesBone = false)
{
    readonly float _joint = node.LocalPosition.Y;
    Tween? _turning, _drawing;

    public Node Node { get; } = node;
    public float Rest { get; } = Angles.Difference(0, node.LocalTurn);
    /// Where it is, or will be when its turn is over.
    public float Aim { get; private set; } = Angles.Difference(0, node.LocalTurn);

    public Tween? Turning
    {
        get => _turning;
        set
        {
            _turning?.Kill();
            _turning = value;
            Aim = Angles.Difference(0, value?.End.Z ?? Node.LocalTurn);
        }
    }

    /// From its rest.
    public void TurnTo(float degrees, float seconds, Ease ease = Ease.OutQuad)
    {
        if (drivesBone) Node.IsOn = true;
        Turning = Node.LocalTurnTo(Rest + degrees, seconds).With(ease);
    }

    public void GoBack(float seconds)
    {
        TurnTo(0, seconds);
        if (drivesBone) Turning!.OnComplete(() => Node.IsOn = false);
    }

    public void DrawUp(float height, float seconds)
    {
        _drawing?.Kill();
        _drawing = Node.LocalMoveYTo(_joint + height, seconds);
    }

    public bool IsSentTo(float degrees) => MathF.Abs(Angles.Difference(Rest + degrees, Aim)) < 0.01f;
}
