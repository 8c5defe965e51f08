using Mossmere.Stage;

namespace Mossmere.Game;

/// The deer and its cart. Each time it comes it is loaded differently.
public sealed class HS_GiftCar : Component
{
    public List<Node> giftStyleList = [];
    public Rig deerSkAnim = null!, cartSkAnim = null!;
    /// The load.
    public MyCollButton giftBtn = null!;
    /// What it stops before keeps quiet.
    public ClickPlayVoice? behind;

    protected override void OnDisabled() => behind?.canPlayVoice = true;

    protected override void OnEnabled()
    {
        behind?.canPlayVoice = false;
        if (giftStyleList.Count == 0) return;
        var style = Chance.AnyOf(giftStyleList);
        foreach (var one in giftStyleList) one.IsOn = one == style;
    }

    public void Walk(bool isWalking)
    {
        foreach (var rig in new[] { deerSkAnim, cartSkAnim }) rig.Play(isWalking ? "zou" : "moren", loop: true);
    }

    public void SetGift(bool isThere, bool canTake)
    {
        giftBtn.Node.IsOn = isThere;
        giftBtn.canClick = canTake;
    }
}
