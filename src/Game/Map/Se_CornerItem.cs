using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A picture on a ring of the map; a tap leads to its place. It lies in the ring's middle and is turned, only what it shows stands off it.
[NeedsChild("topPoint"), NeedsChild("lockAds")]
public sealed class Se_CornerItem : MyCollButton
{
    /// The size of a picture, in pixels.
    const float Width = 258;

    /// Taps do nothing yet.
    public bool canEnterRoom = true;

    SelectRoom seleRoom = null!;
    Node lockAdsTf = null!;
    Sprite SR = null!;

    public RoomNameType tarRoomType { get; private set; }
    /// Its place in the map's list.
    public int cornerDataIndex { get; private set; }
    public SelectRoom.RingType ringType { get; private set; }
    public RoomLockType roomLockType { get; private set; }
    /// Its outer end.
    public Node topPoint { get; private set; } = null!;

    public override void InitAll()
    {
        base.InitAll();
        (topPoint, lockAdsTf) = (Node.FindChild("topPoint")!, Node.FindChild("lockAds")!);
        SR = topPoint.GetBelow<Sprite>(inactiveToo: true)!;
        OnMouseDown_ += MyMouseDown;
        OnMouseClick += MyMouseClick;
    }

    public override void InitCycle()
    {
        base.InitCycle();
        (canClick, canEnterRoom, lockAdsTf.IsOn) = (true, true, false);
    }

    /// Stands off the middle as the ring says.
    public void LieOn(Se_CornerRing ring)
    {
        (seleRoom, ringType) = (ring.selectRoom, ring.ringType);
        (topPoint.LocalPosition, topPoint.LocalScale) = (new(0, ring.radius, 0), new(ring.pictureScale, ring.pictureScale, 1));
        if (this_Coll2D is BoxCollider box) (box.Offset, box.Size) = (new(0, ring.radius), new(ring.pictureScale * Width / 100));
    }

    public void SetCornerData(int cornerDataIndex)
    {
        this.cornerDataIndex = cornerDataIndex;
        var rows = seleRoom.cornerDatas;
        var row = rows[cornerDataIndex];
        if (ringType == SelectRoom.RingType.outSide) row = rows.Find(other => other.tarRoomType == row.outsideRoomType) ?? row;
        (tarRoomType, SR.Picture) = (row.tarRoomType, row.sprName);
        roomLockType = MyGlobal.Instance.IsLockTarRoom(tarRoomType);
        lockAdsTf.IsOn = ringType == SelectRoom.RingType.outSide && roomLockType == RoomLockType.ads;
    }

    /// What belongs to the map does not cover it.
    public override bool IsHitUI(Vector2 screenPos) => !ignoreUI && DontDestory.IsPointerHitUI(screenPos, null, seleRoom.Node);

    /// Whichever ring it lies on, the finger turns the outer one.
    void MyMouseDown() => TouchFrame.Instance.AddTouchItem_Down(seleRoom.outsideRing, FingerID);

    void MyMouseClick()
    {
        if (canEnterRoom) seleRoom.ClickCornerEnterRoom(this);
    }
}
