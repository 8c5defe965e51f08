using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Lets figures have wishes: now and then one of them thinks of something it wants.
public sealed class WanderModule : IModule
{
    const float FirstWish = 30, Rest = 60;
    const int MostWishes = 6;

    /// All that can wish, wherever they are.
    readonly List<IWanderProp> wanderList = [];
    /// Those whose wish ended a short while ago.
    readonly HashSet<IWanderProp> wanderDic_cd = [];
    Routine? creatWanderCoro;

    /// A wish has ended, however.
    public Action<IWanderProp>? onWanderRemoved;
    /// A wish was fulfilled; the diamond comes next.
    public Action<IWanderProp>? onWanderComplete;

    public void Start()
    {
        EventManager.Instance.Register(EventID.OnCreatObj, OnCreatObj);
        EventManager.Instance.Register(EventID.OnCollectObj, OnCollectObj);
        onWanderComplete += OnWanderComplete;
        onWanderRemoved += OnWanderRemoved;
        StartCreatWander();
    }

    public void Delete()
    {
        EventManager.Instance.UnRegister(EventID.OnCreatObj, OnCreatObj);
        EventManager.Instance.UnRegister(EventID.OnCollectObj, OnCollectObj);
        StopCreatWander();
    }

    /// From the beginning: the first wish comes half a minute later.
    public void StartCreatWander()
    {
        StopCreatWander();
        creatWanderCoro = RoutineUtils.StartRoutine_z(CreatWanderIE());
    }

    /// Wishes that are there stay.
    public void StopCreatWander() => creatWanderCoro?.Stop();

    IEnumerator CreatWanderIE()
    {
        for (var pause = FirstWish; ; pause = Chance.Between(10, 15))
        {
            yield return Wait.Seconds(pause);
            // Nobody wishes behind the loading screen.
            yield return Wait.While(() => DontDestory.Instance.IsSwitching);
            LetOneWish();
        }
    }

    void LetOneWish()
    {
        var figures = wanderList.FindAll(IsInPlay);
        if (figures.Count(figure => figure.wanderProp.wanderType != WanderTarType.none) >= MostWishes) return;
        var candidates = figures.FindAll(figure => figure.wanderProp.MayWish && figure is TouchItem { canTouch: true, FingerID: < 0 } && !wanderDic_cd.Contains(figure));
        if (candidates.Count > 0) Chance.AnyOf(candidates).wanderProp.NewWanderTarAndShow(WanderTarType.none);
    }

    /// Neither in the drawer nor waiting inside another figure.
    static bool IsInPlay(IWanderProp figure) => figure is Component { Node: { IsActive: true } node } && !node.IsInside(BanShi.Instance.Node);

    void OnCreatObj(object[] args)
    {
        if (((GoData)args[0]).entityBase is IWanderProp figure) wanderList.Add(figure);
    }

    /// A figure that comes back from the pool is another one, without a wish.
    void OnCollectObj(object[] args)
    {
        if (((GoData)args[0]).entityBase is not IWanderProp figure || !wanderList.Remove(figure)) return;
        figure.wanderProp.RemoveWander(true);
        wanderDic_cd.Remove(figure);
    }

    void OnWanderRemoved(IWanderProp figure)
    {
        if (wanderList.Contains(figure) && wanderDic_cd.Add(figure)) RoutineUtils.ThisDelayCall(ModuleManager.Instance, Rest, () => wanderDic_cd.Remove(figure));
    }

    static void OnWanderComplete(IWanderProp figure)
    {
        if (figure is Character or BigFairy) Cheer(((Goods)figure).hbConfigModel?.gender);
        EventManager.Instance.Send(EventID.onWanderFinGetDiamond, figure);
        MyAnalytics.LogEvent($"满足{WanderProp.KindInLog(figure)}需求的次数");
    }

    static void Cheer(GenderType? gender)
    {
        if (gender == GenderType.girl) AudioManager.Instance.PlaySound(AudioManager.RandomSoundType(SoundType.girlHappy1, SoundType.girlHappy2));
        else if (gender == GenderType.boy) AudioManager.Instance.PlaySound(AudioManager.RandomSoundType(SoundType.boyHappy1, SoundType.boyHappy2));
    }
}
