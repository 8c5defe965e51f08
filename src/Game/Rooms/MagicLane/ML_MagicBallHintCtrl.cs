using Mossmere.Stage;

namespace Mossmere.Game;

/// What a crystal ball shows: one picture after the other, as long as the game runs.
[NeedsChild("hintSR")]
public sealed class ML_MagicBallHintCtrl : MyCollButton
{
    /// Shared by all crystal balls.
    static int nowIndex;

    static ML_MagicBallHintCtrl() => Theatre.Opening += static () => nowIndex = 0;

    [Names(AssetKind.Picture)] public List<string> sprs = [];

    bool canSwitchState = true;
    Sprite lightSR = null!, hintSR = null!;
    List<(Particles Stars, float Rate)> psList = [];

    public bool isShow { get; private set; }

    public override void InitAll()
    {
        base.InitAll();
        (lightSR, hintSR) = (Node.Get<Sprite>()!, Node.Part<Sprite>("hintSR"));
        psList = Node.GetAllBelow<Particles>().ConvertAll(stars => (stars, stars.Rate));
        canClick = false;
        OnMouseClick += () => ShowHideHint(false);
    }

    /// Nothing happens while it comes or goes.
    public void ShowHideHint(bool isShow)
    {
        if (!canSwitchState) return;
        (canSwitchState, this.isShow) = (false, isShow);
        if (isShow) (lightSR.Alpha, hintSR.Alpha, hintSR.Picture) = (0, 0, sprs[nowIndex]);
        else nowIndex = (nowIndex + 1) % sprs.Count;
        foreach (var (stars, rate) in psList) stars.Rate = isShow ? rate : 0;
        lightSR.FadeTo(isShow ? 1 : 0, 1);
        hintSR.FadeTo(isShow ? 1 : 0, 1).OnComplete(() => (canClick, canSwitchState) = (isShow, true));
    }
}
