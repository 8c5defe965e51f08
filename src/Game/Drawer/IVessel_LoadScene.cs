namespace Mossmere.Game;

/// A container that changes how its things look, and takes that off before they travel.
public interface IVessel_LoadScene
{
    void BackBan(Goods goods);
}
