using Mossmere.Stage;

namespace Mossmere.Game;

/// A place on the stage. Whoever is put there plays its instrument, which dances and throws notes.
public sealed class Rm_PlayMusicVessel : Rm_StageHideWanderVessel
{
    const string Playing = "bounce", Silent = "rest";

    public SoundType musicSound = SoundType.none;
    /// Above the notes and the motion of the instrument.
    public Node musicalPar = null!;

    Particles musicPs = null!;
    Rig? _motion;

    static RemainsCtrl? remainsCtrl => RoomBase.Instance as RemainsCtrl;

    public override void InitAll()
    {
        base.InitAll();
        musicPs = musicalPar.GetBelow<Particles>(inactiveToo: true)!;
        _motion = musicalPar.GetBelow<Rig>(inactiveToo: true);
        onChildAddedFin += _ => Play();
        onChildRemoved += _ => Stop();
    }

    public override bool CanInVessel(Goods goods) => goods is IHumanSize && base.CanInVessel(goods);

    public override bool InitInVessel(Goods goods)
    {
        if (!base.InitInVessel(goods)) return false;
        Play();
        return true;
    }

    void Play()
    {
        remainsCtrl?.onPlayStageMusic.Raise(musicSound, true);
        musicPs.Play();
        _motion?.Play(Playing, loop: true);
    }

    void Stop()
    {
        remainsCtrl?.onPlayStageMusic.Raise(musicSound, false);
        musicPs.StopEmitting();
        _motion?.Play(Silent, loop: true);
    }
}
