using Mossmere.Stage;

namespace Mossmere.Game;

/// Nobody can flush under whoever sits here.
[NeedsComponent(typeof(Vessel))]
public sealed class ToiletChair : Component
{
    protected override void OnFirstFrame()
    {
        var (seat, myCollButton) = (Node.Get<Vessel>()!, Node.Get<MyCollButton>() ?? Node.GetAbove<MyCollButton>()!);
        seat.onChildAdded += _ => myCollButton.canClick = false;
        seat.onChildRemoved_B += _ => myCollButton.canClick = true;
        EventManager.Instance.Register(EventID.Init_Done, () => myCollButton.canClick = seat.childGoodss.Count == 0);
    }
}
