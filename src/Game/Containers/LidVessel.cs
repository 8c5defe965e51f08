namespace Mossmere.Game;

/// The lid of a box. What lies on it falls when the box is opened.
public sealed class LidVessel : Vessel
{
    public override void InitAll()
    {
        base.InitAll();
        Node.GetAbove<TwoLooks>()?.onOpenCloseShelf += isOpened => { if (isOpened) DropAll(); };
    }
}
