using Mossmere.Stage;

namespace Mossmere.Game;

/// A picture book: opens when somebody holds it.
[NeedsAnimation("animation")]
public sealed class HS_Book : Toys
{
    Rig skAnim = null!;

    public override void InitAll()
    {
        base.InitAll();
        skAnim = Node.GetBelow<Rig>()!;
        onInVessel += OnInVessel;
        onOutVessel += OnOutVessel;
        OpenCloseBook(false);
    }

    /// Somebody may have held it all the time.
    public override void Init_DoneData()
    {
        base.Init_DoneData();
        OpenCloseBook(parentVessel is CharaHandVessel);
    }

    /// A closed one stands at the first moment of its opening.
    public void OpenCloseBook(bool isOpen) => skAnim.Play("animation")!.Speed = isOpen ? 1 : 0;

    public void OnInVessel(Vessel parVessel)
    {
        if (parVessel is CharaHandVessel) OpenCloseBook(true);
    }

    public void OnOutVessel(Vessel parVessel)
    {
        if (parVessel is CharaHandVessel) OpenCloseBook(false);
    }
}
