/*
 * Fills a shape wand from an ore stone as soon as both lie in their vessels, whichever came first.
 * Each arrival is remembered in a field and calls DecideCharge, which does nothing until both
 * fields are set. Then everything is locked while the stone fades, and the end of the fade throws
 * the stone away and fills the wand.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// The stump that fills a shape wand: it takes the power of an ore stone laid beside it.
[NeedsChild("shapeWandVessel"), NeedsChild("oreStoneVessel"), NeedsChild("lit")]
public sealed class Ho_ChargeShapeWand : BasicEntity
{
    const int FullPower = 3;
    const float FadeTime = 0.5f, GlowTime = 2;

    Vessel shapeWandVessel = null!, oreStoneVessel = null!;
    Sprite _lit = null!;
    ShapeWand? shapeWand;
    OreStone? oreStone;

    public override void InitAll()
    {
        base.InitAll();
        (shapeWandVessel, oreStoneVessel) = (Node.Part<Vessel>("shapeWandVessel"), Node.Part<Vessel>("oreStoneVessel"));
        _lit = Node.Part<Sprite>("lit");
        shapeWandVessel.onChildAddedFin += OnAddShapeWand;
        // Without this the ??= in OnAddShapeWand would hold on to a wand that has left.
        shapeWandVessel.onChildRemoved += _ => shapeWand = null;
        oreStoneVessel.onChildAddedFin += OnAddOreStone;
        oreStoneVessel.onChildRemoved += _ => oreStone = null;
    }

    /// What lay there before waits for the next thing to be put in.
    public override void Init_DoneData()
    {
        base.Init_DoneData();
        shapeWand ??= shapeWandVessel.childGoodss.FirstOrDefault() as ShapeWand;
        oreStone ??= oreStoneVessel.childGoodss.FirstOrDefault() as OreStone;
    }

    void OnAddShapeWand(Goods inGoods)
    {
        // Anything but a wand leaves the field null, and so starts no charge.
        shapeWand ??= inGoods as ShapeWand;
        DecideCharge();
    }

    void OnAddOreStone(Goods inGoods)
    {
        oreStone ??= inGoods as OreStone;
        inGoods.CountUse();
        DecideCharge();
        SpawnManager.Instance.CreatEffect(EffectBaseIdType.buLing, oreStoneVessel.Node, oreStoneVessel.this_Coll2D!.Bounds.Centre.At(pos.Z));
        AudioManager.Instance.PlaySound(SoundType.HB_puzzlePutRight);
    }

    public void DecideCharge()
    {
        if (shapeWand is not { } wand || oreStone is not { } stone) return;
        MyAnalytics.LogEvent("给变身魔杖充能的次数");
        AudioManager.Instance.PlaySound(SoundType.chargeShapeWander);
        Lock(wand, stone, true);
        _lit.Alpha = 1;
        _lit.FadeTo(0, GlowTime).With(Ease.InQuad);
        var picture = stone.Node.Get<Sprite>()!;
        var fading = picture.FadeTo(0, FadeTime);
        // An early end completes the fade itself, so the wand is filled by the same steps as after
        // a full wait.
        var pending = FinishNow.Register(fading.Complete);
        fading.OnComplete(() =>
        {
            pending.Dispose();
            // Undoes the fade before the stone is handed on to the trash.
            picture.Tint = Color.White;
            Lock(wand, stone, false);
            stone.InTrash();
            oreStone = null;
            // Set, not added: a wand with 1 left ends at 3, not at 4.
            wand.leftPower = FullPower;
            wand.UpdateShowPower();
        });
    }

    void Lock(ShapeWand wand, OreStone stone, bool isLocked)
    {
        shapeWandVessel.SetVesselCanUse(!isLocked);
        oreStoneVessel.SetVesselCanUse(!isLocked);
        wand.SetCanTouch(!isLocked);
        stone.SetCanTouch(!isLocked);
    }
}
