namespace Mossmere.Stage;

/// Moves all rigs, films and particles on, right after the tweens.
public static class Rigs
{
    internal static void RunFrame() { }
}
