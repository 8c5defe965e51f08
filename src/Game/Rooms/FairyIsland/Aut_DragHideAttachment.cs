using Mossmere.Stage;

namespace Mossmere.Game;

/// A part of a plant that can be picked. It stands at the part; the plant's rig shows the picture no more.
[NeedsComponent(typeof(DragToCreateSth))]
public sealed class Aut_DragHideAttachment : Component
{
    /// The part of the rig.
    public string slotName = "";
    public Action? onCreatSth;

    DragToCreateSth dragToCreat = null!;

    public bool IsPicked { get; private set; }

    protected override void OnCreated()
    {
        dragToCreat = Node.Get<DragToCreateSth>()!;
        dragToCreat.onCreateSth += () =>
        {
            IsPicked = true;
            dragToCreat.SetCanTouch(false);
            Node.Parent?.GetBelow<Rig>()?.SetPicture(slotName, null);
            onCreatSth.Raise();
        };
    }

    public void SetCanTouch(bool canTouch) => dragToCreat.SetCanTouch(canTouch && !IsPicked);
}
