using Mossmere.Stage;

namespace Mossmere.Game;

/// A board that shows a shape and waits for somebody to draw it. One after the other comes; the first never again.
public sealed class DR_Paint_LineRenderer : ShapeBoard
{
    /// They fall side by side.
    const float Apart = 0.9f;

    /// The shapes by their names, how they are shown, and the base id of what each becomes.
    public List<string> stuffNames = [];
    [Names(AssetKind.Picture)] public List<string> hintSprs = [];
    public List<int> stuffs = [];
    public Sprite hintSR = null!;

    public int nowIndex { get; private set; }

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        ShowHint();
    }

    public void ShowHint() => hintSR.Picture = hintSprs[nowIndex];

    protected override void OnStrokeDone()
    {
        if (isFin) recognize.RecognizeLatest(stuffNames[nowIndex], likeness => { if (likeness > Known) CreateStuff(nowIndex); });
    }

    public void CreateStuff(int index)
    {
        hintSR.Picture = "";
        nowIndex = index + 1 < stuffs.Count ? index + 1 : 1;
        GrowOut(stuffs[index], Apart * (index - (stuffs.Count - 1) / 2f));
    }

    protected override void OnGrown() => ShowHint();
}
