namespace Mossmere.Game;

public enum CharaHandVesselType { none, lHand, rHand }

public class CharaHandVessel : CharaInsideVessel
{
    public bool canHold = true;
    public bool isHold { get; private set; }
    public bool isHang;
    public CharaHandVesselType handVesselType => Node.Name.Contains('L') ? CharaHandVesselType.lHand : CharaHandVesselType.rHand;
}
