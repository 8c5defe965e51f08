/*
 * Lowers and raises a curtain when the castle raises onDoLionPuzzle. OnUnlockLionPuzzle sets the
 * end state at once for isInit and otherwise moves the curtain there, at local height 0 when down
 * and curtainHideY when hidden.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// Comes down while the lions look at one another.
[NeedsChild("curtain"), NeedsChild("pointPs")]
public sealed class CA_RainbowCurtain : BasicEntity
{
    const float DownTime = 2, UpTime = 0.5f;

    public float curtainHideY = 2.03f;

    Node curtainTf = null!;
    Tween? curtainMoveYTween;

    public override void InitAll()
    {
        base.InitAll();
        curtainTf = Node.FindChild("curtain")!;
        Node.GetAbove<Castle>()?.onDoLionPuzzle += OnUnlockLionPuzzle;
    }

    public void OnUnlockLionPuzzle(bool isUnlock, bool isInit)
    {
        // Both directions share one tween. A rise left running would work against the new move and
        // switch the curtain off at its end.
        curtainMoveYTween?.Kill();
        if (isInit)
        {
            curtainTf.IsOn = isUnlock;
            curtainTf.SetLocalPosY(isUnlock ? 0 : curtainHideY);
        }
        else if (isUnlock) ComeDown();
        else curtainMoveYTween = curtainTf.LocalMoveYTo(curtainHideY, UpTime).With(Ease.InBack).OnComplete(() => curtainTf.IsOn = false);
    }

    void ComeDown()
    {
        MyAnalytics.LogEvent("完成狮子机关的次数");
        AudioManager.Instance.PlaySound(SoundType.skyLightDown);
        // Needed before the move, since a finished rise leaves the curtain switched off.
        curtainTf.IsOn = true;
        curtainMoveYTween = curtainTf.LocalMoveYTo(0, DownTime).With(Ease.Linear);
        Particles.PlayAll(Node.Child("pointPs")!);
    }
}
