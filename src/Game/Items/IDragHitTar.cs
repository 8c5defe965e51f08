using Mossmere.Stage;

namespace Mossmere.Game;

/// Reacts while something is held over it.
public interface IDragHitTar
{
    Collider? this_Coll2D { get; }
}
