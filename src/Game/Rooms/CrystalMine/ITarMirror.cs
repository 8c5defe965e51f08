using Mossmere.Stage;

namespace Mossmere.Game;

/// Whatever a beam of light can strike.
public interface ITarMirror
{
    Collider? hitTarColl { get; }
    /// The beam ends at it.
    bool isLimitLaserLenth { get; }

    void OnEnterLaser();
    void OnExitLaser();
}
