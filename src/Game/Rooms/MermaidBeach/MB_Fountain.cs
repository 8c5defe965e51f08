using Mossmere.Stage;

namespace Mossmere.Game;

/// A water pipe that dips under the finger and rushes as long as it is on. If it has a wheel, that turns.
public sealed class MB_Fountain : ClickPlayEffect
{
    Tween? scaleTween;
    int audioId = -1;

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        Rush();
    }

    public override void ChangeParStates()
    {
        Node.GetBelow<Rig>()?.Play(isPlay ? "spin" : "rest", loop: true);
        scaleTween?.Complete();
        scaleTween = Node.ScaleYTo(0.95f * Node.LocalScale.Y, 0.1f).With(Ease.InOutSine).Loop(2, LoopKind.ThereAndBack).OnComplete(base.ChangeParStates);
    }

    public override void OnClick()
    {
        MyAnalytics.LogEvent("呲水管的点击次数");
        isPlay = !isPlay;
        Rush();
        ChangeParStates();
    }

    void Rush()
    {
        AudioManager.Instance.StopSound(audioId);
        if (isPlay) audioId = AudioManager.Instance.PlaySound_3D(soundType, pos.Flat(), true);
    }

    protected override void OnDisabled() => AudioManager.Instance.StopSound(audioId);
}
