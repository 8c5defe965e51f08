using Mossmere.Stage;

namespace Mossmere.Game;

/// An arm lifted above the shoulder lies over the hair instead of behind it, with its sleeve.
public sealed class RaisedArm : Component
{
    const float Shoulder = 73;
    const int OverHair = 10;

    bool _isUp;

    protected override void OnLate()
    {
        var isUp = MathF.Abs(Angles.Difference(0, Node.LocalTurn)) > Shoulder;
        if (isUp == _isUp) return;
        _isUp = isUp;
        foreach (var part in Node.Children)
            part.Get<Sprite>()?.Order += isUp ? OverHair : -OverHair;
    }
}
