using Mossmere.Stage;

namespace Mossmere.Game;

public sealed partial class MyGlobal
{
    Tween? camMoveYTween;

    /// Lifts or lowers the view along the whole room, to make way for the drawer.
    public void MoveY(bool positive, float endPosY, float duration)
    {
        var view = MoveCam.Instance;
        if (!view.canUse) return;
        camMoveYTween?.Complete();
        camMoveYTween = (view.camPath_Tf ?? SceneProperty.Instance.MainCam.Node).MoveYTo(endPosY, duration)
            .With(positive ? Ease.InQuad : Ease.OutQuart)
            .OnStep(() => view.GoTo(SceneProperty.Instance.camPos.X));
    }
}
