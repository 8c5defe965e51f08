using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A shell that opens when it is tapped. Its beam sweeps back and forth.
[NeedsChild("Opened/light")]
public sealed class MB_ShellSpotlight : OpenCloseShelf
{
    /// Degrees, and degrees a second.
    public Vector2 rotateRange = new(-20, 15);
    public float rotateSpeed = 30;

    Tween? rotateTween;

    public override void InitAll()
    {
        base.InitAll();
        var lightTf = opened_Obj!.Child("light")!;
        lightTf.LocalTurn = rotateRange.X;
        rotateTween = lightTf.LocalTurnTo(rotateRange.Y, MathF.Abs(rotateRange.Y - rotateRange.X) / rotateSpeed).Sway();
        rotateTween.Pause();
    }

    /// Opened by the rock, not by a finger. During a concert no tap closes it.
    public void Show(bool isOpened)
    {
        canUse = true;
        ChangeState(isOpened, false);
        canUse = !isOpened;
    }

    protected override void OnChanged()
    {
        base.OnChanged();
        if (isOpened) rotateTween?.Resume();
        else rotateTween?.Pause();
    }
}
