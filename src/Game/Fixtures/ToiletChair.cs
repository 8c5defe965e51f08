/*
 * Makes the button here, or else one above, clickable only while the seat's Vessel is empty,
 * checked at Init_Done and whenever a child is added or removed.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// Nobody can flush under whoever sits here.
[NeedsComponent(typeof(Vessel))]
public sealed class ToiletChair : Component
{
    Vessel seat = null!;

    protected override void OnFirstFrame()
    {
        seat = Node.Get<Vessel>()!;
        seat.onChildAdded += _ => ShowFree();
        seat.onChildRemoved += _ => ShowFree();
        EventManager.Instance.Register(EventID.Init_Done, ShowFree);
    }

    void ShowFree() => (Node.Get<MyCollButton>() ?? Node.GetAbove<MyCollButton>()!).canClick = seat.childGoodss.Count == 0;
}
