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

    protected override void PourInto(IDragHitTar target)
    {
        MyAnalytics.LogEvent("给奶茶加料的次数");
        AudioManager.Instance.PlaySound(SoundType.addTea);
        ((ML_MilkTea)target).SetTea(waterName, teaThumbSR.Tint);
    }
}
