namespace Mossmere.Stage;

/// Goes on by itself with every step: rigs and particles.
internal interface IAdvances
{
    void Advance();
}

/// Moves all rigs and particles on, right after the tweens; then whatever follows a bone.
public static class Rigs
{
    /// Whoever advances adds itself when enabled and takes itself out when disabled.
    internal static readonly List<IAdvances> Running = [];
    internal static readonly List<BoneFollower> Followers = [];
    static readonly List<IAdvances> _running = [];
    static readonly List<BoneFollower> _followers = [];

    internal static void RunFrame()
    {
        // Whoever is told of an end may hide or show others.
        _running.Clear();
        _running.AddRange(Running);
        foreach (var one in _running)
            if (one is Component { IsActive: true } component) Scene.Guard(component, static one => ((IAdvances)one).Advance());
        _followers.Clear();
        _followers.AddRange(Followers);
        foreach (var one in _followers)
            if (one.IsActive) Scene.Guard(one, static one => ((BoneFollower)one).Follow());
    }
}
