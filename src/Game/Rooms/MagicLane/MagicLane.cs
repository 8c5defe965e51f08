using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The magic lane. Little fairies come and go in it.
public sealed class MagicLane : RoomBase
{
    const float FirstPause = 3, Stay = 7, Rise = 1, Drift = 0.5f;
    /// Let go so near to where it sat, a fairy was not taken away.
    const float Reach = 0.7f;
    const int ShortestPause = 8, LongestPause = 14;

    /// Where fairies appear. The shops bring their own.
    public List<Vessel> fairyPointVessels = [];
    /// Its children are what the owl sits on.
    public Node plumetSitPointPar = null!;

    /// The lane's egg is somewhere in the game. Otherwise the owl has it.
    public bool isCreated_petFairyEgg_12 { get; private set; }

    public override void InitAll()
    {
        base.InitAll();
        isCreated_petFairyEgg_12 = HaveGetted(MyConst.petFairyEgg_12);
        EventManager.Instance.Register(EventID.DoneLoading, DoneLoading);
    }

    void DoneLoading() => Run(CreFairys());

    IEnumerator CreFairys()
    {
        yield return Wait.Seconds(FirstPause);
        while (true)
        {
            var (free, guests) = (fairyPointVessels.FindAll(point => point.childGoodss.Count == 0), MyConst.ML_creFairys.FindAll(kind => !WasCaught(kind)));
            if (free.Count > 0 && guests.Count > 0) yield return Visit(Chance.AnyOf(free), Chance.AnyOf(guests));
            yield return Wait.Seconds(ShortestPause + Chance.Below(LongestPause - ShortestPause + 1));
        }
    }

    static bool WasCaught(int kind) => SaveManager.Instance.idDic.GetValueOrDefault(kind)?.Exists(SpawnManager.IsMadeInPlay) == true;

    /// The child may take it away; then it stays for good. A tap makes it smile.
    static IEnumerator Visit(Vessel point, int kind)
    {
        if (SpawnManager.Instance.CreateObject_Temp(kind, point.Node, point.pos)?.entityBase is not LittleFairy fairy) yield break;
        point.InVessel_Rebuild(fairy);
        HitSth.Instance.RebuildAnim_JustScale(fairy, null);
        for (var end = Clock.Now + Stay; Clock.Now < end || fairy.FingerID >= 0;)
        {
            yield return null;
            if (fairy.parentVessel == point) continue;
            fairy.saveEntity.canBeSaved = fairy.parentVessel is not null || Vector2.Distance(fairy.pos.Flat(), point.pos.Flat()) > Reach;
            if (fairy.FingerID >= 0) continue;
            if (fairy.saveEntity.canBeSaved) yield break;
            point.InVessel_Rebuild(fairy);
            fairy.move_Tween = fairy.Node.LocalMoveTo(default, 0.3f);
            fairy.ChangeFaceAnimCommon(CommonAnimType.kaixin, null);
        }
        fairy.SetCanTouch(false);
        fairy.moveY_Tween = fairy.Node.LocalMoveYTo(Rise, 1).With(Ease.InSine);
        fairy.moveX_Tween = fairy.Node.LocalMoveXTo(Chance.Between(-Drift, Drift), 1).With(Ease.Linear);
        var look = fairy.Node.GetBelow<Rig>()!;
        yield return look.FadeTo(0, 0.5f).After(0.5f);
        fairy.InTrash();
        look.Alpha = 1;
    }
}
