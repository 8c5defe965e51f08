using Mossmere.Stage;
using static Mossmere.Game.MermaidBeachCtrl;

namespace Mossmere.Game;

/// The concert.
public sealed partial class MB_MerRock
{
    /// She who was helped last may sing, too: the singers come when she has dived.
    const float DiveTime = 1.8f, BeforeSinging = DiveTime + 2.3f;

    Unfinished? _concert;
    int _songId = -1;

    /// Only while they sing.
    List<MB_SwitchSRSprTime> queenLights => Node.GetAllBelow<MB_SwitchSRSprTime>(inactiveToo: true);
    /// Sweep over the sea during a concert.
    public List<MB_ShellSpotlight> shellLights = [];
    /// Nobody switches them during a concert.
    public List<OpenLight> shellLightBtns = [];

    public void StartConcert()
    {
        MyAnalytics.LogEvent("美人鱼开演唱会的次数");
        conchBtn.SetCanUse(false);
        SetLights(true);
        _concert = FinishNow.Register(EndConcert);
        List<MB_Mermaid> singers = [];
        foreach (var (baseId, seat) in ChooseSingers().Zip([seat_left, seat_center, seat_right]))
            if (Create(baseId, seat, AnimalHealthState.healthy) is MB_Mermaid mermaid)
            {
                Rise(mermaid, seat, DiveTime + 0.15f * singers.Count, () => { });
                singers.Add(mermaid);
            }
        RoutineUtils.ThisDelayCall(this, BeforeSinging, () =>
        {
            foreach (var mermaid in singers) mermaid.ConcertSing();
            AudioManager.Instance.ChangeMusicVolume(0, true);
            _songId = AudioManager.Instance.PlayThrough(SoundType.meimaidConcert, () => StopConcert(singers));
        });
    }

    static IEnumerable<int> ChooseSingers() =>
        Chance.Shuffled(stuckedAnimalDatas.Where(row => row.animalType == AnimalType.mermaid).Select(row => row.tarBaseId).Distinct());

    void SetLights(bool isOn)
    {
        foreach (var light in shellLights) light.Show(isOn);
        foreach (var lamp in shellLightBtns) lamp.canClick = !isOn;
        foreach (var light in queenLights)
            if (isOn) light.StartAnim();
            else light.StopAnim();
    }

    public void StopConcert(List<MB_Mermaid> singMermaids)
    {
        if (IsGone) return;
        AudioManager.Instance.ChangeMusicVolume(AudioManager.musicVolume, true);
        for (var i = 0; i < singMermaids.Count; i++)
        {
            var mermaid = singMermaids[i];
            mermaid.StopSinging();
            mermaid.Swim();
            Dive(mermaid, 0.2f * i, mermaid == singMermaids[^1] ? () => _concert?.End() : () => { });
        }
    }

    /// Also when the room is left in the middle of it.
    void EndConcert()
    {
        AudioManager.Instance.StopSound(_songId);
        AudioManager.Instance.ChangeMusicVolume(AudioManager.musicVolume, true);
        SetLights(false);
        conchBtn.SetCanUse(true);
    }
}
