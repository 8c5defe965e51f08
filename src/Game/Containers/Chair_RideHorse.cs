namespace Mossmere.Game;

/// A saddle: of a rider only the near leg is seen.
public class Chair_RideHorse : Chair, IVessel_LoadScene
{
    public string hideLegName = "LLeg";

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        onChildAddedFin += goods => ShowLeg(goods, false);
        onChildRemoved_B += goods => ShowLeg(goods, true);
    }

    public override bool InitInVessel(Goods goods)
    {
        if (!base.InitInVessel(goods)) return false;
        ShowLeg(goods, false);
        return true;
    }

    void ShowLeg(Goods goods, bool isShown)
    {
        if (goods is IHuman) goods.Node.FindChild(hideLegName)?.IsOn = isShown;
    }

    public void BackBan(Goods goods) => ShowLeg(goods, true);
    public void BackScene(Goods goods) => ShowLeg(goods, false);
}
