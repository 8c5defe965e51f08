namespace Mossmere.Stage;

/// Goes on by itself with every step: rigs, films, particles.
internal interface IAdvances
{
    void Advance();
}

/// Moves all rigs, films and particles on, right after the tweens.
public static class Rigs
{
    /// Whoever advances adds itself when enabled and takes itself out when disabled.
    internal static readonly List<IAdvances> Running = [];

    internal static void RunFrame()
    {
        for (var i = 0; i < Running.Count; i++) Running[i].Advance();
    }
}
