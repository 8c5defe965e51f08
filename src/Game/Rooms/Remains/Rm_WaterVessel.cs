using Mossmere.Stage;

namespace Mossmere.Game;

/// A bath that lends white wings to whoever has none.
public sealed class Rm_WaterVessel : WaterVessel
{
    const float GrowTime = 0.5f;

    public override void InitAll()
    {
        base.InitAll();
        onChildAddedFin += ChildAddFin;
        onChildRemoved += ChildRemoved;
        // By then everybody has his own wings back.
        EventManager.Instance.Register(EventID.Init_Done, () => childGoodss.ForEach(ChildAddFin));
    }

    static CharaWingVessel? BackOf(Goods bather) => (bather as Character)?.Node.GetBelow<CharaWingVessel>(inactiveToo: true);

    void ChildAddFin(Goods goods)
    {
        if (BackOf(goods) is { } back)
        {
            if (back.childGoodss.Count == 0) LendWings(back);
            back.SetVesselCanUse(false);
        }
        if (goods is IHumanSize) MyAnalytics.LogEvent("浴池泡澡的次数");
    }

    static void LendWings(CharaWingVessel back)
    {
        if (SpawnManager.Instance.CreateObject_Temp(MyConst.wing_white, null, back.pos)?.entityBase is not Goods wings) return;
        back.InVessel(wings, wings.pos);
        wings.Node.LocalScale = default;
        wings.scaleTween = wings.Node.ScaleTo(wings.defScale, GrowTime).With(Ease.OutSine);
        wings.SetCanTouch(false);
    }

    /// His own wings he keeps.
    static void ChildRemoved(Goods goods)
    {
        if (BackOf(goods) is not { } back) return;
        back.SetVesselCanUse(true);
        foreach (var wings in back.childGoodss.FindAll(wings => !wings.saveEntity.canBeSaved)) wings.InTrash();
    }
}
