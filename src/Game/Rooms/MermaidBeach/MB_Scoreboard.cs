/*
 * Keeps the score as a row of hearts, where the first nowScore children are shown at scale 1 and
 * the others at 0. The rock restores it with InitScore, adds to it with GetAHeart and empties it
 * with HideAllHeart for a concert.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// A heart for everybody who was helped. Its children are the hearts.
public sealed class MB_Scoreboard : Component
{
    List<Node> heartTfs = [];

    public int nowScore { get; private set; }
    public bool IsFull => nowScore >= heartTfs.Count;

    /// The last heart was filled.
    public Action? onWin;

    protected override void OnCreated() => heartTfs = [.. Node.Children];

    public void InitScore(int score)
    {
        // Sets scales at once and doesn't raise onWin, so the caller has to ask IsFull itself.
        nowScore = Math.Clamp(score, 0, heartTfs.Count);
        for (var i = 0; i < heartTfs.Count; i++) heartTfs[i].LocalScale = new(i < nowScore ? 1 : 0);
    }

    public void GetAHeart()
    {
        if (IsFull) return;
        // The old score is the index of the next heart: at score 2 it fills heartTfs[2], and the
        // score becomes 3.
        var heart = heartTfs[nowScore++];
        SpawnManager.Instance.CreatEffect(EffectBaseIdType.stepFinStar, Node, heart.Position);
        heart.KillTweens();
        heart.LocalScale = default;
        heart.ScaleTo(1, 1).With(Ease.OutBack);
        if (IsFull) onWin.Raise();
    }

    public void HideAllHeart()
    {
        nowScore = 0;
        // The score is 0 at once, while the hearts shrink in turn, the fourth starting after 0.3
        // seconds.
        for (var i = 0; i < heartTfs.Count; i++) heartTfs[i].ScaleTo(0, 0.5f).After(0.1f * i);
    }
}
