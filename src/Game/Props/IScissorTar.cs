using Mossmere.Stage;

namespace Mossmere.Game;

/// Can be cut with scissors.
public interface IScissorTar : IDragHitTar
{
    /// How many snips a cut takes.
    int scCount { get; }
    /// Where the blades meet.
    Node scPoint { get; }
    /// At every snip.
    void OnScissor();
}
