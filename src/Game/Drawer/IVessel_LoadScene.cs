namespace Mossmere.Game;

/// A container that changes how its things look or stand.
public interface IVessel_LoadScene
{
    /// Takes that off before a thing goes into the drawer.
    void BackBan(Goods goods);
    /// Puts it on again.
    void BackScene(Goods goods) { }
}
