using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Whatever a finger can press and drag.
public class TouchItem : Posed
{
    /// Where a dragged thing is drawn: in front of the room.
    const float DragDepth = -6;

    /// Closer than this, a finger has not moved. Squared.
    const float Still = 1e-10f;

    Collider? _this_Coll2D;

    public bool canTouch = true;
    /// Follows the finger. Otherwise the camera gets the finger too.
    public bool canMove;
    /// May be taken through the interface.
    public bool ignoreUI;
    /// click1 = one of the four clicks, none = silent.
    public SoundType touchDownSoundType = SoundType.click1;
    /// Where it is held, seen from the finger.
    public Vector2 offset;

    /// The finger that holds it, -1 = none.
    public int FingerID { get; internal set; } = -1;
    /// The press of the present hold has been told.
    public bool touchOn { get; internal set; }
    /// The interface lay over it when a finger last tried to take it.
    public bool hitUI { get; internal set; }
    /// The finger in the world and on the screen, when the hold began and now.
    public Vector3 startTouchPos_W { get; internal set; }
    public Vector3 touchPos_W { get; internal set; }
    public Vector2 startTouchPos { get; internal set; }
    public Vector2 touchPos { get; internal set; }

    /// The finger is where it came down.
    public bool HasStayed => Vector2.DistanceSquared(startTouchPos_W.Flat(), touchPos_W.Flat()) < Still;

    public Action? MyOnTouchDown, MyOnTouchClick, MyOnTouchUp, MyOnTouchDrag;

    public virtual Collider? this_Coll2D { get => _this_Coll2D ??= Node.Get<Collider>(); set => _this_Coll2D = value; }

    /// The finger moved on; posW is where the thing should be.
    public virtual void OnTouchDragMoving(Vector3 posW) => Node.Position = posW with { Z = DragDepth };
    /// Every frame while it is held.
    public virtual void OnTouchDrag() { }

    public virtual void SetCanTouch(bool canDrag) => canTouch = canDrag;
    public virtual bool CanTouch() => canTouch;
    public virtual bool IsHitUI(Vector2 screenPos) => !ignoreUI && DontDestory.IsPointerHitUI(screenPos);

    public virtual void PlayTouchSound()
    {
        if (touchDownSoundType == SoundType.click1) DontDestory.Instance.PlayClickSound();
        else if (touchDownSoundType != SoundType.none) AudioManager.Instance.PlaySound(touchDownSoundType);
    }

    /// Whoever holds this has a new thing in hand instead.
    protected Goods? HandOut(int baseId)
    {
        if (SpawnManager.Instance.CreateObject(baseId, MyGlobal.Instance.activeRoom_Tf, startTouchPos_W) is not { entityBase: Goods created }) return null;
        TouchFrame.Instance.AddTouchItem_Down(created, FingerID);
        TouchFrame.Instance.RemoveTouchItem_Up(this, true);
        return created;
    }
}
