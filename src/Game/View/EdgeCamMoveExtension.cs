using Mossmere.Stage;

namespace Mossmere.Game;

/// Takes the view along when it is carried to the edge of the screen.
public interface IEdgeCamMove
{
    bool canEdgeMoveCam { get; set; }
}

public static class EdgeCamMoveExtension
{
    /// From here on, in half screen widths from the middle, the view moves.
    const float Edge = 0.75f;

    static float moveSpeed => Clock.Step * 3;

    /// To be called every frame while it is held.
    public static void EdgeCamMove_Drag(this IEdgeCamMove iEdgeCamMove, TouchItem touchItem)
    {
        var view = MoveCam.Instance;
        if (view.onEdgeMoveCam?.Invoke(iEdgeCamMove, touchItem) == true || !iEdgeCamMove.canEdgeMoveCam) return;
        if (!view.canUse || !MoveCam.HasWay || !touchItem.canMove) return;
        var half = SceneProperty.Instance.HalfScreenWidth_World;
        var x = SceneProperty.Instance.camPos.X;
        var beyond = touchItem.Node.Position.X - x;
        if (MathF.Abs(beyond) <= Edge * half) return;
        x += MathF.Sign(beyond) * ((MathF.Abs(beyond) - Edge * half) / half + moveSpeed);
        view.GoTo(MoveCam.Fit(x));
    }
}
