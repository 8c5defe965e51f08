using Mossmere.Stage;

namespace Mossmere.Game;

/// A bottle that loses its lid and pours as long as it is held.
[NeedsChild("gai"), NeedsComponent(typeof(Topple))]
public class FI_Potion : Toys
{
    Node gaiTf = null!;

    public FI_Potion() => touchDownSoundType = SoundType.mirrorTing;

    public override void InitAll()
    {
        base.InitAll();
        gaiTf = Node.FindChild("gai")!;
        Node.Get<Topple>()!.onHitIn += PourOnto;
    }

    void PourOnto(IDragHitTar target)
    {
        if (target is not FI_PoolVessel pool) return;
        MyAnalytics.LogEvent("浴池倒药水的次数");
        pool.PotionWork(this as FairyIslandCtrl.IFIPotion);
    }

    public override void TouchDown()
    {
        base.TouchDown();
        gaiTf.IsOn = false;
    }

    public override void TouchUp()
    {
        base.TouchUp();
        gaiTf.IsOn = true;
    }
}

/// Turns bathers into people, orcs or animals.
public sealed class FI_Potion_ChangeShape : FI_Potion, FairyIslandCtrl.IFIPotion
{
    public int potionIndex;
    public CharaShapeType tarShapeType;

    public FairyIslandCtrl.PotionInfo potionInfo => field ??= new FairyIslandCtrl.PotionInfo_ChangeShape { potionIndex = potionIndex, tarShapeType = tarShapeType };
}

/// Puts something over the bathers' heads.
public sealed class FI_Potion_HeadEffect : FI_Potion, FairyIslandCtrl.IFIPotion
{
    public int potionIndex;
    public int effectBaseId;

    public FairyIslandCtrl.PotionInfo potionInfo => field ??= new FairyIslandCtrl.PotionInfo_HeadEffect { potionIndex = potionIndex, effectBaseId = effectBaseId };
}
