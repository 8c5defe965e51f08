using Mossmere.Stage;

namespace Mossmere.Game;

/// A thing that can lie in a container.
public interface IInVessel
{
    /// The container's object, none outside. The thing's place is saved as seen from there, wherever it hangs meanwhile.
    Node? VesselNode { get; }

    /// After a room read: back into the container it hangs in, without a motion.
    void InitInVessel();
}
