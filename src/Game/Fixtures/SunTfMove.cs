using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Slides across the sky as the view pans, along a path of markers.
public sealed class SunTfMove : Component
{
    /// Where it stands when the view is at the room's right end.
    public float sunEndPosX;
    /// From left to right. Without them it keeps its height.
    public List<Node> sunPathPoints = [];

    Vector2 sunStartPos_World, leftCamPos_World;
    float moveSpeed;
    bool isInit;

    protected override void OnFirstFrame() => EventManager.Instance.Register(EventID.DoneLoading, OnLoadDone);

    void OnLoadDone(object[] args)
    {
        if (isInit) return;
        isInit = true;
        sunStartPos_World = Node.Position.Flat();
        leftCamPos_World = new(MoveCam.Fit(float.MinValue), 0);
        // A room no wider than the screen has no way to go.
        moveSpeed = MoveCam.HasWay ? (sunEndPosX - sunStartPos_World.X) / (MoveCam.Fit(float.MaxValue) - leftCamPos_World.X) : 0;
    }

    protected override void OnLate()
    {
        if (isInit) Node.Position = new(sunStartPos_World.X + (Camera.Main.Node.Position.X - leftCamPos_World.X) * moveSpeed, GetYPosInLine(), Node.Position.Z);
    }

    /// Beyond its ends the path goes on level.
    float GetYPosInLine() =>
        sunPathPoints.Count == 0 ? Node.Position.Y : MyHelper.HeightAt(Node.Position.X, sunPathPoints.ConvertAll(point => point.Position.Flat()));
}
