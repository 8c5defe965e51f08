using Mossmere.Stage;

namespace Mossmere.Game;

/// A shape that the board knows, and what becomes of it.
public sealed class RecoConfig : Component
{
    public string recognizedName = "";
    public int tarBaseId;
}

/// The castle's drawing board. While the vine gate is locked, a known shape becomes real; afterwards every stroke brings a surprise.
[NeedsComponent(typeof(RecoConfig))]
public sealed class CA_GuessPaint_LineRender : ShapeBoard
{
    List<RecoConfig> recoConfigList = [];

    static Castle? Room => RoomBase.Instance as Castle;

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        recoConfigList = Node.GetAll<RecoConfig>();
    }

    protected override void OnStroke()
    {
        base.OnStroke();
        MyAnalytics.LogEvent("画壁画的次数");
    }

    protected override void OnStrokeDone()
    {
        if (!isFin || Room is not { } castle) return;
        if (castle.isUnlockLeftDoor) GrowOut(Chance.AnyOf(MyConst.CA_PaintRewardFoods));
        else Recognize();
    }

    void Recognize()
    {
        var (best, score) = ("", Known);
        foreach (var name in recoConfigList.Select(known => known.recognizedName).Distinct())
            recognize.RecognizeLatest(name, likeness => { if (likeness > score) (best, score) = (name, likeness); });
        if (best != "") CreateStuff(best);
    }

    public void CreateStuff(string recognizedName)
    {
        AudioManager.Instance.PlaySound(SoundType.getSword);
        GrowOut(recoConfigList.Find(known => known.recognizedName == recognizedName)!.tarBaseId);
        MyAnalytics.LogEvent("画出宝剑的次数");
    }
}
