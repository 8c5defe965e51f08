/*
 * Gives a bather with a bare back temporary wings for the length of the bath. BeginBath lends them
 * and locks the back's vessel; EndBath unlocks it and throws the lent pair away.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// A bath that lends white wings to whoever has none.
public sealed class Rm_WaterVessel : WaterVessel
{
    const float GrowTime = 0.5f;

    static CharaWingVessel? BackOf(Goods bather) => (bather as Character)?.Node.GetBelow<CharaWingVessel>(inactiveToo: true);

    protected override void BeginBath(Goods bather)
    {
        if (BackOf(bather) is { } back)
        {
            if (back.childGoodss.Count == 0) LendWings(back);
            back.SetVesselCanUse(false);
        }
        if (bather is IHumanSize) MyAnalytics.LogEvent("浴池泡澡的次数");
    }

    static void LendWings(CharaWingVessel back)
    {
        if (SpawnManager.Instance.CreateObject_Temp(MyConst.wing_white, null, back.pos)?.entityBase is not Goods wings) return;
        back.InVessel(wings, wings.pos);
        // They start at no size and grow to defScale, once they are in place.
        wings.Node.LocalScale = default;
        wings.scaleTween = wings.Node.ScaleTo(wings.defScale, GrowTime).With(Ease.OutSine);
        wings.SetCanTouch(false);
    }

    /// His own wings he keeps.
    protected override void EndBath(Goods bather)
    {
        if (BackOf(bather) is not { } back) return;
        back.SetVesselCanUse(true);
        // Wings that cannot be saved count as lent. FindAll returns a list of its own, so
        // childGoodss may change during the loop.
        foreach (var wings in back.childGoodss.FindAll(wings => !wings.saveEntity.canBeSaved)) wings.InTrash();
    }
}
