using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The hand that shows a child what to do: it tips down to press, and back up.
[NeedsChild("ClickHint"), NeedsChild("Hand")]
public sealed class HintHand : BasicEntity
{
    const float Raised = -20, TiltSeconds = 0.3f;

    /// The hand while it presses.
    [Names(AssetKind.Picture)] public string pressSpr = "";

    string _raisedSpr = "";
    Particles? Click_Partic;
    Node hand_Tf = null!;
    Tween? handRotateTween;
    Routine? clickCoro;
    Func<Vector3>? _place;
    UIBase? _panel;

    public Sprite? handSR { get; private set; }

    public override void InitAll()
    {
        base.InitAll();
        Click_Partic = Node.FindChild("ClickHint")?.Get<Particles>();
        hand_Tf = Node.FindChild("Hand") ?? Node;
        handSR = hand_Tf.GetBelow<Sprite>(inactiveToo: true);
        _raisedSpr = handSR?.Picture ?? "";
    }

    public override void OnDele()
    {
        base.OnDele();
        clickCoro?.Stop();
    }

    /// Shows itself at a place of the room or of a panel, and stays with it wherever that goes.
    public void ShowAt(Func<Vector3> place, UIBase? panel = null)
    {
        (_place, _panel, Node.IsOn) = (place, panel, true);
        Follow();
    }

    protected override void OnLate() => Follow();

    /// Nothing is to be seen of it while something else lies over what it points at.
    void Follow()
    {
        if (_place is null) return;
        Node.Position = _place();
        Node.LocalScale = new(GameUI.Instance.Front == _panel ? 1 : 0);
    }

    public void Hide()
    {
        StopClickHint();
        (_place, Node.IsOn, Node.LocalTurn) = (null, false, 0);
    }

    public void HandsDown(float delayDown, bool showClickEffect)
    {
        Tilt(Raised, 0, delayDown, Ease.InQuad);
        handRotateTween!.OnComplete(() =>
        {
            handSR?.Picture = pressSpr;
            if (showClickEffect) Click_Partic?.Play();
        });
    }

    public void HandsUp(float delayUp, Action? onUped = null)
    {
        Tilt(0, Raised, delayUp, Ease.OutQuad);
        handRotateTween!.OnComplete(onUped.Raise);
    }

    void Tilt(float from, float to, float delay, Ease ease)
    {
        handRotateTween?.Kill();
        (hand_Tf.IsOn, hand_Tf.LocalTurn) = (true, from);
        handSR?.Picture = _raisedSpr;
        handRotateTween = hand_Tf.LocalTurnTo(to, TiltSeconds).With(ease).After(delay);
    }

    /// Taps where it is until told to stop.
    public void ClickHint()
    {
        clickCoro?.Stop();
        clickCoro = RoutineUtils.StartRoutine_z(Tap());
    }

    IEnumerator Tap()
    {
        for (; ; )
        {
            HandsDown(0.2f, true);
            yield return Wait.Seconds(1);
            HandsUp(0);
            yield return Wait.Seconds(0.8f);
        }
    }

    public void StopClickHint()
    {
        clickCoro?.Stop();
        handRotateTween?.Kill();
        hand_Tf.LocalTurn = 0;
        handSR?.Picture = _raisedSpr;
    }
}
