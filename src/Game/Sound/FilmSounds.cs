using Mossmere.Stage;

namespace Mossmere.Game;

/// Plays the effects that the animations of its rig call by name, also while the game is silent behind a film.
public sealed class FilmSounds : Component
{
    protected override void OnEnabled() => Node.Get<Rig>()!.Called += Play;

    protected override void OnDisabled()
    {
        if (Node.Get<Rig>() is { } rig) rig.Called -= Play;
    }

    static void Play(string effect) => Sounds.Play("effects/" + effect);
}
