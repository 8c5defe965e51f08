using Mossmere.Stage;

namespace Mossmere.Game;

/// An arm that is lifted above the shoulder, or holds something, lies over hair and hat instead of behind them, with its sleeve.
[NeedsComponent(typeof(CharaHandVessel))]
public sealed class RaisedArm : Component
{
    const float Shoulder = 73;
    /// Just below what comes after the head.
    const int Forward = (int)Character.InsideOrder.handStuff - (int)Character.InsideOrder.skeletonSk;

    CharaHandVessel? _hand;
    bool _isForward;

    protected override void OnLate()
    {
        _hand ??= Node.Get<CharaHandVessel>()!;
        var isForward = _hand.isHold || MathF.Abs(Angles.Difference(0, Node.LocalTurn)) > Shoulder;
        if (isForward == _isForward) return;
        _isForward = isForward;
        var step = isForward ? Forward : -Forward;
        foreach (var part in Node.Children)
        {
            part.Get<Drawable>()?.Order += step;
            part.Get<SortGroup>()?.Order += step;
        }
    }
}
