using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Plays every sound of the game by its name. Each play has an id that is never used again; -1 means there is no such sound.
public sealed partial class AudioManager : SceneSingleton<AudioManager>
{
    /// Players kept when idle.
    public const int maxAudioSourceItem = 10;

    static int audioId;

    /// Of every sound and spoken line, but not of the music.
    public static float soundVolume { get; private set; } = 1;

    public readonly List<AudioSourceItem> SourceItems = [];
    public AudioListenerCtrl? listenerCtrl;
    /// The present spoken line, or the last one.
    int voiceId = -1;

    static AudioManager() => Theatre.Opening += () => (audioId, soundVolume, musicVolume) = (0, 1, 1);

    public override void Init() => listenerCtrl ??= AudioListenerCtrl.Init();

    protected override void OnFirstFrame() => Run(CollectAudioSourceItem_IE());

    /// Returns the audio id.
    public int PlaySound(SoundType id, bool loop = false) => PlaySound(id, 0, loop);
    public int PlaySound(SoundType id, float delay, bool loop) => PlaySound(id, delay, !loop, loop)?.audioId ?? -1;

    /// With autoKill the player gives itself back when the sound ends.
    public AudioSourceItem? PlaySound(SoundType id, float delay, bool autoKill, bool loop)
    {
        if (FindClip(id) is not { } clip) return null;
        var item = UnusedToUsed();
        item.PlaySound(clip, soundVolume, delay, autoKill, loop);
        return item;
    }

    /// A clip by its address, for sounds without a name.
    public int PlaySound(string clip, bool autoKill, bool loop)
    {
        var item = UnusedToUsed();
        item.PlaySound(clip, soundVolume, autoKill, loop);
        return item.audioId;
    }

    /// The action runs when the sound ends by itself; never when there is no such sound, which -1 tells.
    public int PlaySound(SoundType id, Action? onPlayComplete)
    {
        if (PlaySound(id, 0, autoKill: true, loop: false) is not { } item) return -1;
        item.onComplete += onPlayComplete;
        return item.audioId;
    }

    /// For what lasts as long as its sound: one that cannot play has ended.
    public int PlayThrough(SoundType id, Action ended)
    {
        var audioId = PlaySound(id, ended);
        if (audioId < 0) ended();
        return audioId;
    }

    /// A line of speech cuts off the one before, whose action then never runs.
    public int PlayVoice(SoundType id, Action? onPlayComplete = null)
    {
        StopSound(voiceId);
        return voiceId = PlaySound(id, onPlayComplete);
    }

    /// A line is heard a few times in a child's life; after that only the action runs, at once.
    public int PlayVoice_limitTimes(SoundType id, Action? onPlayComplete = null)
    {
        var times = SaveManager.Instance.DataInfo_Room.voicePlayTimesDic;
        times[id] = times.GetValueOrDefault(id) + 1;
        if (times[id] <= MyConst.voicePlayLimitTimes) return PlayVoice(id, onPlayComplete);
        onPlayComplete.Raise();
        return -1;
    }

    /// Fades with the sideways distance from the place.
    public int PlaySound_3D(SoundType id, Vector2 posW, bool loop) => PlaySound_3D(id, posW, 0, loop);

    public int PlaySound_3D(SoundType id, Vector2 posW, float delay, bool loop) =>
        FindClip(id) is { } clip ? PlaySound_3D(clip, posW, delay, loop) : -1;

    public int PlaySound_3D(string clip, Vector2 posW, bool loop) => PlaySound_3D(clip, posW, 0, loop);

    int PlaySound_3D(string clip, Vector2 posW, float delay, bool loop)
    {
        var item = UnusedToUsed();
        item.Node.Position = new(posW.X, 0, 0);
        item.PlaySound_3D(clip, soundVolume, delay, autoKill: !loop, loop);
        return item.audioId;
    }

    public void StopSound(int audioId) => GetAudioSourceItem(audioId)?.StopImmediately();

    public void StopAllSound()
    {
        for (var i = SourceItems.Count - 1; i >= 0; i--)
            if (SourceItems[i] is { audioId: > 0, IsGone: false } item) item.StopImmediately();
    }

    /// Also during its delay.
    public bool IsPlaying(int audioId) => GetAudioSourceItem(audioId) is not null;

    public AudioSourceItem? GetAudioSourceItem(int audioId) =>
        audioId <= 0 ? null : SourceItems.Find(item => item.audioId == audioId && !item.IsGone);

    public void ChangeSoundVolume(float volume)
    {
        soundVolume = volume;
        foreach (var item in SourceItems) item.audioSource.volume = volume;
    }

    public static SoundType RandomSoundType(params SoundType[] sounds) => Chance.AnyOf(sounds);

    AudioSourceItem UnusedToUsed()
    {
        SourceItems.RemoveAll(static item => item.IsGone);
        var item = SourceItems.Find(static item => item.isCollect) ?? AddAudioSource();
        item.audioId = ++audioId;
        return item;
    }

    AudioSourceItem AddAudioSource()
    {
        var item = new Node("MyAudioSource", Node).Add<AudioSourceItem>();
        SourceItems.Add(item);
        return item;
    }

    /// Lets go of players that a busy moment has left over.
    IEnumerator CollectAudioSourceItem_IE()
    {
        while (true)
        {
            yield return Wait.Seconds(30);
            for (var i = SourceItems.Count - 1; i >= maxAudioSourceItem; i--)
            {
                if (SourceItems[i] is { audioId: > 0, IsGone: false }) continue;
                SourceItems[i].Node.Remove();
                SourceItems.RemoveAt(i);
            }
        }
    }
}
