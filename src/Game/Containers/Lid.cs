using Mossmere.Stage;

namespace Mossmere.Game;

/// The shut look of a box. What lies or sits on it falls when the box is opened.
public sealed class Lid : BasicEntity
{
    public override void InitAll()
    {
        base.InitAll();
        Node.GetAbove<TwoLooks>()?.onOpenCloseShelf += isOpened => { if (isOpened) DropAll(); };
    }

    void DropAll()
    {
        foreach (var place in Node.Children) place.Get<Vessel>()?.DropAll();
    }
}
