using Mossmere.Stage;

namespace Mossmere.Game;

/// One piece of music at a time; they change through silence.
public sealed partial class AudioManager
{
    const float Fade = .5f;

    /// What the music returns to after a fade.
    public static float musicVolume = 1;

    public readonly AudioSource musicAudioSource = new();
    Tween? musicVoumeTween;

    /// The clip that plays, or will when the one before has faded away.
    public string? ComingMusic { get; private set; }

    public string GetNowMusicClipName() => musicAudioSource.clipName;

    /// A sound that does not exist leaves silence.
    public void PlayMusic(SoundType id, bool loop)
    {
        EndFade();
        var clip = ComingMusic = FindClip(id);
        if (clip is not null) Sounds.Prepare([clip]);
        musicVoumeTween = FadeMusic(0).OnComplete(() =>
        {
            musicAudioSource.Stop();
            if (clip is null)
            {
                musicAudioSource.volume = musicVolume;
                return;
            }
            musicAudioSource.Play(clip, loop);
            musicVoumeTween = FadeMusic(musicVolume);
        });
    }

    public void ChangeMusicVolume(float volume, bool isFade)
    {
        EndFade();
        if (isFade) musicVoumeTween = FadeMusic(volume);
        else musicAudioSource.volume = volume;
    }

    /// A change under way happens at once; the new piece's own rise then gives way.
    void EndFade()
    {
        musicVoumeTween?.Complete();
        musicVoumeTween?.Kill();
    }

    Tween FadeMusic(float volume) =>
        Tweens.Value(this, () => musicAudioSource.volume, value => musicAudioSource.volume = value, volume, Fade);
}
