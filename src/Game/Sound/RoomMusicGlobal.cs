using Mossmere.Stage;

namespace Mossmere.Game;

/// A room's music: whatever was asked for last plays, and the room's own when nothing is.
public sealed class RoomMusicGlobal : Component
{
    static RoomMusicGlobal? _instance;

    public static RoomMusicGlobal? Instance => _instance ??= Scene.Find<RoomMusicGlobal>();

    /// None = what the table says of this room.
    public SoundType defSoundBg = SoundType.none;

    readonly List<SoundType> musicSounds = [];
    RoomNameType nowRoomType;

    protected override void OnFirstFrame()
    {
        nowRoomType = MyGlobal.Instance.activeRoomType;
        if (defSoundBg == SoundType.none && RoomPropertyConfigModel.Of(nowRoomType) is { } room) defSoundBg = room.bgSoundType;
        EventManager.Instance.Register(EventID.StartLoading, StartLoading);
        EventManager.Instance.Register(EventID.CloseLoading, CloseLoading);
    }

    protected override void OnDisabled()
    {
        if (_instance == this) _instance = null;
    }

    /// In place of the last one, nothing else begins in between.
    public void AddMusicSound(SoundType soundType, bool isInPlaceOfLast = false)
    {
        if (isInPlaceOfLast && musicSounds.Count > 0) musicSounds.RemoveAt(musicSounds.Count - 1);
        if (musicSounds.Contains(soundType)) return;
        musicSounds.Add(soundType);
        Play(soundType);
    }

    /// The top begins anew, whichever was removed.
    public void RemoveMusicSound(SoundType soundType)
    {
        musicSounds.Remove(soundType);
        Play(musicSounds.Count > 0 ? musicSounds[^1] : defSoundBg);
    }

    public void RemoveLastSound()
    {
        if (musicSounds.Count > 0) RemoveMusicSound(musicSounds[^1]);
    }

    /// The next room finds this one's own music, and lets it play on if it is the same.
    void StartLoading()
    {
        if (DontDestory.Instance.lastSceneName == nowRoomType) Play(defSoundBg);
    }

    /// What was asked for while the room was being built.
    void CloseLoading(object[] args)
    {
        if ((RoomNameType)args[0] == nowRoomType && musicSounds.Count > 0) Play(musicSounds[^1]);
    }

    static void Play(SoundType soundType) => AudioManager.Instance.PlayMusic(soundType, loop: true);
}
