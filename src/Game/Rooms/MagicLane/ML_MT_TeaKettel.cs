using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Pours tea of its colour into cups of milk tea.
[NeedsChild("teaThumb")]
public sealed class ML_MT_TeaKettel : Kettle
{
    Sprite teaThumbSR = null!;

    public ML_MT_TeaKettel() => tarType = [typeof(ML_MilkTea)];

    public override void InitAll()
    {
        base.InitAll();
        teaThumbSR = Node.Part<Sprite>("teaThumb");
        foreach (var drops in Node.FindChild("waterdrops")!.GetAllBelow<Particles>(inactiveToo: true)) drops.StartColor = teaThumbSR.Tint;
    }

    public override IEnumerator AddWater() => HitSth.Instance.WhileOver<ML_MilkTea>(water_Coll2D, 0.5f, cup =>
    {
        MyAnalytics.LogEvent("给奶茶加料的次数");
        AudioManager.Instance.PlaySound(SoundType.addTea);
        cup.SetTea(waterName, teaThumbSR.Tint);
    });
}
