/*
 * Keeps the wishes of whoever is inside in step with the stage. OnSwitchStageWander stores the
 * flag and applies it to those present, and later arrivals get the stored flag. Whoever leaves may
 * wish again, whatever the flag says.
 */
namespace Mossmere.Game;

/// Whoever is in it keeps his wishes to himself while the music plays.
public class Rm_StageHideWanderVessel : Vessel
{
    /// <summary>
    /// False until the first event, so earlier arrivals are hushed.
    /// </summary>
    bool isShowWander;

    public override void InitAll()
    {
        base.InitAll();
        onChildAddedFin += goods => WanderSwitchHint(isShowWander, goods);
        onChildRemoved += goods => (goods as IWanderProp)?.wanderProp.SetCanCreatWander(true);
        (RoomBase.Instance as RemainsCtrl)?.onSwitchStageWander += OnSwitchStageWander;
    }

    void OnSwitchStageWander(bool isShow)
    {
        isShowWander = isShow;
        WanderSwitchHint(isShow, [.. childGoodss]);
    }

    static void WanderSwitchHint(bool isShowHint, params Goods[] wanderGoods)
    {
        foreach (var wishes in wanderGoods.OfType<IWanderProp>().Select(figure => figure.wanderProp))
        {
            wishes.SetCanCreatWander(isShowHint);
            if (isShowHint) wishes.ShowHint(0);
            else wishes.HideHint();
        }
    }
}
