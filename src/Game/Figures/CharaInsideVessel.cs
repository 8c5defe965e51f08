using Mossmere.Stage;

namespace Mossmere.Game;

/// A part of a figure's body that takes things.
public abstract class CharaInsideVessel : Vessel
{
    public virtual Node? HitPointTf { get; set; }
    public virtual ICharaInsideVesselPar? insideVesselPar => Node.GetAbove<ICharaInsideVesselPar>();
    public override bool CanInVessel(Goods goods) => false;
}
