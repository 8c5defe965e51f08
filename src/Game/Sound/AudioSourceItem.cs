using Mossmere.Stage;

namespace Mossmere.Game;

/// A player of the pool, taken for one sound at a time.
public sealed class AudioSourceItem : Component
{
    /// Frames after its sound before it can be taken again.
    const int Rest = 3;

    public readonly AudioSource audioSource = new();
    /// Runs once when a sound ends by itself; never when it is stopped.
    public Action? onComplete;
    /// -1 while idle.
    public int audioId = -1;

    long _freeFrom;

    /// Free for the next taker.
    public bool isCollect => audioId < 0 && Clock.Steps >= _freeFrom;

    /// With autoKill it gives itself back at the end of the sound.
    public void PlaySound(string clip, float volume, float delay, bool autoKill, bool loop) => Play(clip, volume, delay, autoKill, loop, null);
    public void PlaySound(string clip, float volume, bool autoKill, bool loop) => PlaySound(clip, volume, 0, autoKill, loop);

    /// The same, fading with the distance from where this object is.
    public void PlaySound_3D(string clip, float volume, float delay, bool autoKill, bool loop) => Play(clip, volume, delay, autoKill, loop, Node);
    public void PlaySound_3D(string clip, float volume, bool autoKill, bool loop) => PlaySound_3D(clip, volume, 0, autoKill, loop);

    void Play(string clip, float volume, float delay, bool autoKill, bool loop, Node? place)
    {
        audioSource.volume = volume;
        audioSource.Play(clip, loop, delay, place, autoKill ? PlayedOut : null);
    }

    void PlayedOut()
    {
        var call = onComplete;
        onComplete = null;
        call.Raise();
        ResetAudio();
    }

    public void StopImmediately()
    {
        onComplete = null;
        ResetAudio();
    }

    void ResetAudio()
    {
        audioSource.Stop();
        audioId = -1;
        _freeFrom = Clock.Steps + Rest;
        if (IsGone) return;
        Node.SetParent(AudioManager.Instance.Node);
        Node.LocalPosition = default;
    }

    protected override void OnRemoved() => audioSource.Stop();
}
