using Mossmere.Stage;

namespace Mossmere.Game;

/// Plays the sounds that the animations of its rig call by name.
public sealed class FilmSounds : Component
{
    protected override void OnEnabled() => Node.Get<Rig>()!.Called += Play;

    protected override void OnDisabled()
    {
        if (Node.Get<Rig>() is { } rig) rig.Called -= Play;
    }

    static void Play(string name)
    {
        if (Enum.TryParse<SoundType>(name, out var sound)) AudioManager.Instance.PlaySound(sound);
        else Log.Error($"no sound `{name}`");
    }
}
