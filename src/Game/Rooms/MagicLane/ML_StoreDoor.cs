using Mossmere.Stage;

namespace Mossmere.Game;

/// The door of a shop. Only while it is open a tap leads through it.
public sealed class ML_StoreDoor : MyCollButton
{
    public bool isDoorOpen;
    /// What else is seen with the open door, and with the closed one.
    public List<Node> openedObjList = [], closedObjList = [];

    public Action? toJumpRoom;

    public override void InitAll()
    {
        base.InitAll();
        openedObjList.Add(Node.Child("Opened")!);
        closedObjList.Add(Node.Child("Closed")!);
        OnMouseClick += () => toJumpRoom.Raise();
        ChangeOpenClose(isDoorOpen, true);
    }

    public void ChangeOpenClose(bool isOpen, bool isInit)
    {
        if (isOpen && !isInit) AudioManager.Instance.PlaySound(SoundType.openDoor);
        isDoorOpen = canClick = isOpen;
        foreach (var look in openedObjList) look.IsOn = isOpen;
        foreach (var look in closedObjList) look.IsOn = !isOpen;
    }
}
