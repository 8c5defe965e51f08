using Mossmere.Stage;

namespace Mossmere.Game;

/// One player of clips. A clip is the address of a sound; its name is what follows the last stroke.
public sealed class AudioSource
{
    int _sound = -1;
    float _volume = 1;

    public string clip { get; private set; } = "";
    public string clipName => clip[(clip.LastIndexOf('/') + 1)..];

    public float volume
    {
        get => _volume;
        set => Sounds.SetVolume(_sound, _volume = value);
    }

    /// From the beginning. A place makes it fade with the distance.
    public void Play(string newClip, bool loop, float delay = 0, Node? place = null, Action? completed = null)
    {
        clip = newClip;
        _sound = Sounds.Play(clip, new() { Loop = loop, Delay = delay, Volume = _volume, Place = place, Completed = completed });
    }

    public void Stop()
    {
        Sounds.Stop(_sound);
        (_sound, clip) = (-1, "");
    }

    /// Goes on at the same place as another looping one.
    public void FallInWith(AudioSource other) => Sounds.FallIn(_sound, other._sound);
}
