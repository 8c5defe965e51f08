/*
 * Lets figures sink in mud while other things stay where they fall. HowDoInVessel only drops the
 * goods; when they have arrived, ChildAddFin hands figures to InWaterGoodsMove, which starts the
 * sinking and the waving. ChildRemove ends the waving and gives the limbs back. Two further
 * vessels decide who or what may be led into the mud.
 */
using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Mud. Whoever steps in sinks slowly, and waves until he is pulled out. Things lie on it.
public class FI_MarshVessel : WaterVessel
{
    const float DrownTime = 10, WaveDelay = 8, WaveTime = 0.5f, High = 80, Low = 50;

    /// <summary>
    /// The waving routine of each sinking figure. It loops without end, so ChildRemove has to stop
    /// it.
    /// </summary>
    readonly Dictionary<Goods, Routine> charaFloat_Dic = [];

    public FI_MarshVessel() => (blendAlpha, putInEase, waterDeep, isUnderCut, frequency) = (0, Ease.OutBounce, 1, true, 0);

    public override bool IsLine => true;
    /// Faces are to be seen from the beginning: it takes so long.
    public override float Sinks(Goods goods) => 0;

    public override void InitAll()
    {
        base.InitAll();
        onChildAddedFin += ChildAddFin;
    }

    public override bool InitInVessel(Goods goods)
    {
        if (!base.InitInVessel(goods)) return false;
        if (goods is not LimbFigure) SetDefMat(goods);
        return true;
    }

    /// Nothing sinks before it has fallen.
    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        var end = HitSth.SortingGoods(this, GetEndPosInVessel(goods, dropPos), goods);
        HitSth.Instance.DropAnim_Nomal(goods, end, this);
    }

    void ChildAddFin(Goods goods)
    {
        if (goods is not LimbFigure) return;
        MyAnalytics.LogEvent("沉入沼泽的次数");
        SetWaterMat(goods, goods.pos.Y);
        InWaterGoodsMove(goods, goods.localPos, false);
    }

    public override void InWaterGoodsMove(Goods inGoods, Vector3 endLocalPos, bool isInit)
    {
        if (inGoods is not LimbFigure figure) return;
        onInWater.Raise(inGoods, isInit);
        waterSurfaceYDic[inGoods] = endLocalPos.Y;
        // A newcomer sinks evenly for 10 seconds and starts to wave after 8, with four fifths of
        // the way done. With isInit the figure is at full depth and waves at once.
        inGoods.moveY_Tween = inGoods.Node.LocalMoveYTo(endLocalPos.Y - DipInWaterDeep(inGoods), isInit ? 0 : DrownTime).With(Ease.Linear);
        charaFloat_Dic[inGoods] = Run(LimbsFloat(figure, isInit ? 0 : WaveDelay));
    }

    static IEnumerator LimbsFloat(LimbFigure figure, float delay)
    {
        yield return Wait.Seconds(delay);
        // From the first wave until the figure is pulled out, its hands take nothing.
        figure.SetInsideHandVesselCanUse(false);
        for (; ; )
        {
            RaiseArms(figure, High);
            yield return Wait.Seconds(WaveTime);
            RaiseArms(figure, Low);
            yield return Wait.Seconds(WaveTime + 0.1f);
        }
    }

    static void RaiseArms(LimbFigure figure, float degrees)
    {
        // The arms mirror each other around their resting angles. For a figure resting at 0 the
        // left swings between -80 and -50 degrees, the right between 80 and 50.
        var (left, right) = figure is BigFairy fairy ? (fairy.lArmStartRotateZ, fairy.rArmStartRotateZ) : (0, 0);
        figure.lArmTf?.IsOn = true;
        figure.rArmTf?.IsOn = true;
        figure.lArm_Tween = figure.lArmTf?.LocalTurnTo(left - degrees, WaveTime).With(Ease.InOutSine);
        figure.rArm_Tween = figure.rArmTf?.LocalTurnTo(right + degrees, WaveTime).With(Ease.InOutSine);
    }

    public override void ChildRemove(Goods outGoods)
    {
        base.ChildRemove(outGoods);
        if (outGoods is not LimbFigure figure) return;
        // A figure pulled out before it has landed has no routine yet.
        if (charaFloat_Dic.Remove(outGoods, out var waving)) waving.Stop();
        figure.SetInsideHandVesselCanUse(true);
        // Comes after the routine is stopped, or the next wave would lift the arms again.
        figure.ResetLimbsRotate();
    }

    public override void BackBan(Goods goods)
    {
        base.BackBan(goods);
        (goods as LimbFigure)?.ChangeFace("moren", true);
    }
}

/// Lets people step into the mud, who are held by their middle.
public sealed class FI_EndToTargetVessel_mud : EndToTargetVessel
{
    /// <summary>
    /// The "or" belongs to the type pattern, so the base check applies to humans and big fairies
    /// alike.
    /// </summary>
    public override bool CanInVessel(Goods goods) => goods is IHuman or BigFairy && base.CanInVessel(goods);
}

/// Seeds that are poured out high over the marsh fall into the mud, not behind it.
public sealed class FI_EndToTargetVessel_seed : EndToTargetVessel
{
    public FI_EndToTargetVessel_seed() => onlyInclude = false;

    public override bool CanInVessel(Goods goods) => goods is IFI_SpillSeed && base.CanInVessel(goods);
}
