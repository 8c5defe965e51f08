using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A distant layer of a room: it follows the view by a part of its way. As laid out, it fits when the view rests at the left end.
public sealed class MoveBg : Component
{
    public float moveSpeed = 0.2f;
    /// Stays at its height.
    public bool justX = true;

    RoomNameType roomType;
    Vector2 startPos_World, leftCamPos_World;
    bool isInit;

    protected override void OnFirstFrame()
    {
        roomType = MyGlobal.Instance.activeRoomType;
        EventManager.Instance.Register(EventID.DoneLoading, OnLoadDone);
    }

    void OnLoadDone(object[] args)
    {
        if ((RoomNameType)args[0] != roomType || MyGlobal.Instance.leftRange is not { } left) return;
        var x = left.Position.X + SceneProperty.Instance.HalfScreenWidth_World;
        (startPos_World, leftCamPos_World) = (Node.Position.Flat(), new(x, MoveCam.Instance.GetYPosInLine(x)));
        isInit = true;
    }

    protected override void OnLate()
    {
        if (!isInit) return;
        var way = (SceneProperty.Instance.camPos.Flat() - leftCamPos_World) * moveSpeed;
        if (justX) way.Y = 0;
        Node.Position = (startPos_World + way).At(Node.Position.Z);
    }
}
