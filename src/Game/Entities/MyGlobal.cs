using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The state of play: which room is active, and where it ends. Lives on one object for the whole run.
public sealed partial class MyGlobal : SceneSingleton<MyGlobal>
{
    /// World z of a thing when it is pressed.
    public int ondragZPos = -10;
    /// The room being played. The loading screen sets it between the save of the old room and the read of the new one.
    public RoomNameType activeRoomType = RoomNameType.StartRoom;

    /// A maker's second view of the room. Play does not look through it.
    public Camera? referenceCamera;

    Node? _room, _left, _rightDown;

    /// The room controller's object, under which all things of the room hang; none between two rooms.
    public Node? activeRoom_Tf => Present(_room);
    /// Marks the room's left edge by its x. Without it panning and clamping are off.
    public Node? leftRange { get => Present(_left); set => _left = value; }
    /// Marks the right edge by its x and the lowest floor by its y.
    public Node? rightDownRange { get => Present(_rightDown); set => _rightDown = value; }

    static Node? Present(Node? node) => node is { IsGone: false } ? node : null;

    protected override void OnCreated() => DontDestory.Instance.nextSceneName = activeRoomType;

    protected override void OnFirstFrame()
    {
        EventManager.Instance.Register(EventID.SetActiveRoom, OnSetActiveRoom);
        EventManager.Instance.Register(EventID.SaveRoomData_Before, StopRebuilds);
        EventManager.Instance.Register(EventID.OnCreatObj, OnCreatObj);
        EventManager.Instance.Register(EventID.OnCollectObj, OnDeleObj);
        EventManager.Instance.Register(EventID.StartLoading, OnStartLoad);
        EventManager.Instance.Register(EventID.DoneLoading, OnLoadDone);
        HangEarsOnCamera();
    }

    void OnSetActiveRoom(object[] args)
    {
        _room = ((GoData)args[0]).obj;
        (leftRange, rightDownRange) = (_room.Child("Left"), _room.Child("Right"));
    }

    /// A drop point moved into the room. Where the item is wider than the room, the left edge wins.
    public Vector2 Fit_InScene(Component touchItem, Vector3 dropPos)
    {
        if (leftRange is null || rightDownRange is null) return dropPos.Flat();
        var half = touchItem.Node.Get<Collider>()?.Bounds.Extents.X ?? 0;
        var camera = Camera.Main;
        var height = camera.Node.Position.Y;
        return new(
            MathF.Max(leftRange.Position.X + half, MathF.Min(rightDownRange.Position.X - half, dropPos.X)),
            Math.Clamp(dropPos.Y, height - camera.HalfHeight, height + camera.HalfHeight));
    }

    /// A drop point moved onto the visible screen, but never down from above it.
    public Vector2 Fit_InScreen_(Collider coll2D, Vector3 dropPos)
    {
        var (camera, half) = (Camera.Main, coll2D.Bounds.Extents.X);
        var (centre, bottom) = (camera.Node.Position.X, camera.Node.Position.Y - camera.HalfHeight);
        var x = dropPos.X;
        if (x - half < centre - camera.HalfWidth) x = centre - camera.HalfWidth + half;
        else if (x + half > centre + camera.HalfWidth) x = centre + camera.HalfWidth - half;
        return new(x, dropPos.Y < bottom ? bottom + 0.2f : dropPos.Y);
    }
}
