using Mossmere.Stage;
using static Mossmere.Game.MermaidBeachCtrl;

namespace Mossmere.Game;

/// The concert.
public sealed partial class MB_MerRock
{
    /// She who was helped last may sing, too: the singers come when she has dived.
    const float DiveTime = 1.8f, BeforeSinging = DiveTime + 2.3f;
    /// How far below the rock one stands before it.
    const float BeforeRock = 1.4f;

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
        foreach (var friend in Places.SelectMany(place => place.childGoodss).ToList()) GetDown(friend);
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

    /// Where friends and things are on the rock.
    IEnumerable<Vessel> Places => Node.GetOfChildren<Vessel>().Where(place => place != lRockVessel);

    /// As long as they sing, friends listen from the water before the rock: nobody is hidden behind a singer or hides her face.
    void GetDown(Goods friend)
    {
        if (_concert is null || !friend.HasFace) return;
        friend.OutVessel(true);
        friend.HitVessel(new(friend.pos.X, Node.Position.Y - BeforeRock));
    }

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
        _concert = null;
        conchBtn.SetCanUse(true);
    }
}
