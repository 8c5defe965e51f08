/*
 * Keeps one looping sound for each instrument being played and mixes them against the room's music
 * by where the camera is. Rm_PlayMusicVessel raises onPlayStageMusic, which leads to Begin or End;
 * OnFrame and CloseLoading choose between BringNear and MoveAway, and both go through Mix. Apart
 * from the sound, the stage changes its floor with the style and raises onDance when the last
 * place is filled or one is emptied again.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// The stage. It is dressed in a style, its instruments play in step, and when all are played the fairies beside it dance.
[NeedsChild("floor"), NeedsChild("floor_f")]
public sealed class Rm_Stage : BasicEntity
{
    /// <summary>
    /// One running instrument. The source is looked up by its id at each read and may be null, so
    /// its users check for that.
    /// </summary>
    sealed record StageAudioData(SoundType soundType, int audioId)
    {
        public Tween? volumeTween;
        public AudioSource? source => AudioManager.Instance.GetAudioSourceItem(audioId)?.audioSource;
    }

    const float VolumeTime = 0.5f, MusicBehindShow = 0.35f;
    /// Where the camera must be so that the instruments are heard, and where it must not go.
    const float FirstNear = 22, LastNear = 41.6f, FirstKept = 19, LastKept = 42.6f;

    [Names(AssetKind.Picture)] public string def_floor = "", red_floor = "", purple_floor = "", green_floor = "", pink_floor = "";
    public List<Rm_PlayMusicVessel> musicVessels = [];

    readonly List<StageAudioData> stageAudioDatas = [];
    Sprite floorSR = null!, floorSR_Front = null!;
    /// <summary>
    /// isCamInStage tells which mix is in force, not just where the camera is; isLoadSceneDone
    /// holds OnFrame back until CloseLoading has chosen the first one.
    /// </summary>
    bool isJustShowAllStageFairy, isCamInStage, isLoadSceneDone;
    RemainsCtrl? remainsCtrl;

    public RemainsCtrl.StageType stageType { get; set; }

    public override void InitAll()
    {
        base.InitAll();
        remainsCtrl = RoomBase.Instance as RemainsCtrl;
        (floorSR, floorSR_Front) = (Node.Part<Sprite>("floor"), Node.Part<Sprite>("floor_f"));
        floorSR_Front.Alpha = 0;
        EventManager.Instance.Register(EventID.Init_Done, Init_Done);
        EventManager.Instance.Register(EventID.CloseLoading, CloseLoading);
        remainsCtrl?.onPlayStageMusic += OnPlayStageMusic;
        foreach (var place in musicVessels)
        {
            place.onChildAddedFin += _ => DecDance();
            place.onChildRemoved += _ => EndDance();
        }
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        RemainsCtrl.FollowStage(OnSwitchStage);
        remainsCtrl?.getNowStageType = () => stageType;
    }

    void Init_Done()
    {
        // So that the first player is heard at once.
        Sounds.Prepare(musicVessels.Select(place => AudioManager.Instance.GetAudioClip(place.musicSound)).OfType<string>());
        // The true reaches followers as a change in 0 seconds, so the saved style stands at once.
        // Followers must have subscribed before this.
        remainsCtrl?.onSwitchStage.Raise(true, stageType);
        // Places that are already filled when the room is ready start the dance here.
        DecDance();
    }

    void OnSwitchStage(RemainsCtrl.StageType type, float seconds)
    {
        stageType = type;
        // The pictures must stand in the order of StageType: green is 3 and takes the fourth,
        // green_floor.
        floorSR.To(floorSR_Front, type.Of(def_floor, red_floor, purple_floor, green_floor, pink_floor), seconds);
    }

    void DecDance()
    {
        // The flag lets the dance be announced once; EndDance clears it when any place is emptied,
        // so filling that place again starts a new dance.
        if (isJustShowAllStageFairy || !musicVessels.TrueForAll(place => place.childGoodss.Count > 0)) return;
        MyAnalytics.LogEvent("召唤舞蹈精灵的次数");
        isJustShowAllStageFairy = true;
        remainsCtrl?.onDance.Raise(true);
        AudioManager.Instance.PlaySound(SoundType.showDanceFairy);
    }

    void EndDance()
    {
        if (!isJustShowAllStageFairy) return;
        isJustShowAllStageFairy = false;
        remainsCtrl?.onDance.Raise(false);
    }

    void OnPlayStageMusic(SoundType soundType, bool isPlay)
    {
        if (isPlay) Begin(soundType);
        else End(soundType);
    }

    void Begin(SoundType soundType)
    {
        var begun = new StageAudioData(soundType, AudioManager.Instance.PlaySound(soundType, loop: true));
        // With no running source to follow, the wandering wishes are switched off; otherwise the
        // new loop is brought into step with the first one.
        if (stageAudioDatas is not [{ source: { } first }, ..]) remainsCtrl?.onSwitchStageWander.Raise(false);
        else begun.source?.FallInWith(first);
        // Read before the new entry is added, so it takes the volume of an earlier instrument,
        // even in the middle of a fade. The first one starts at 0 and is faded up by BringNear.
        begun.source?.volume = stageAudioDatas is [{ source.volume: var volume }, ..] ? volume : 0;
        stageAudioDatas.Add(begun);
        // Behind the loading screen nothing is heard yet; later only somebody who sees the stage can put players on it.
        isCamInStage = isLoadSceneDone;
        if (isCamInStage) BringNear();
    }

    void End(SoundType soundType)
    {
        if (stageAudioDatas.Find(data => data.soundType == soundType) is not { } ended) return;
        stageAudioDatas.Remove(ended);
        // A fade left alive would go on setting the volume of a source whose sound has been
        // stopped.
        ended.volumeTween?.Kill();
        AudioManager.Instance.StopSound(ended.audioId);
        // The room's music and the wishes come back only with the last instrument gone.
        if (stageAudioDatas.Count > 0) return;
        remainsCtrl?.onSwitchStageWander.Raise(true);
        if (isCamInStage) AudioManager.Instance.ChangeMusicVolume(AudioManager.musicVolume, isFade: true);
    }

    void BringNear() => Mix(1, MusicBehindShow);
    void MoveAway() => Mix(0, AudioManager.musicVolume);

    void Mix(float show, float music)
    {
        // With no instrument playing the room's music is left as it is, though the callers have
        // already noted where the camera is.
        if (stageAudioDatas.Count == 0) return;
        foreach (var data in stageAudioDatas)
        {
            // A new fade replaces the old one and starts from the volume reached so far, so a
            // quick turn back makes no jump.
            data.volumeTween?.Kill();
            data.volumeTween = Tweens.Value(this, () => data.source?.volume ?? 0, volume => data.source?.volume = volume, show, VolumeTime);
        }
        AudioManager.Instance.ChangeMusicVolume(music, isFade: true);
    }

    /// Once the child sees the room: what it cannot see falls silent.
    void CloseLoading(object[] args) => RoutineUtils.ThisDelayEndFrameCall(this, () =>
    {
        // The wider range is used for this first choice: a camera that starts at X 20 hears the
        // stage.
        isCamInStage = Camera.Main.Node.Position.X is > FirstKept and < LastKept;
        if (isCamInStage) BringNear();
        else MoveAway();
        isLoadSceneDone = true;
    });

    protected override void OnFrame()
    {
        if (!isLoadSceneDone) return;
        var x = Camera.Main.Node.Position.X;
        if (isCamInStage && x is < FirstKept or > LastKept)
        {
            isCamInStage = false;
            MoveAway();
        }
        else if (!isCamInStage && x is > FirstNear and < LastNear)
        {
            isCamInStage = true;
            BringNear();
        }
    }
}

public class Rm_StageSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class Rm_StageSaveData : BasicSaveData
{
    /// <summary>
    /// Begins as def, the enum's first value, so a new record means the plain style.
    /// </summary>
    [OfThing] public RemainsCtrl.StageType stageType;
}
