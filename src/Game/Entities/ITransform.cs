using System.Numerics;

namespace Mossmere.Game;

/// Where a thing is, and where it will be once it stops moving. What is saved is the latter:
/// whoever sets a pose sets both, whoever starts a motion sets the target first.
public interface ITransform
{
    Vector3 pos { get; set; }
    Vector3 localPos { get; set; }
    Vector3 localAngle { get; set; }
    Vector3 localScale { get; set; }
    Vector3 endlocalPos { get; set; }
    Vector3 endlocalAngle { get; set; }
    Vector3 endlocalScale { get; set; }

    /// It goes nowhere from here.
    void StayHere() => (endlocalPos, endlocalAngle, endlocalScale) = (localPos, localAngle, localScale);
}
