using Mossmere.Stage;

namespace Mossmere.Game;

/// The night sky over the lane: where it is tapped a star falls, down behind the roofs.
[NeedsChild("fall/star")]
public sealed class ML_FallingStar : MyCollButton
{
    /// Its trail shines longer than it.
    const float FadeTime = 0.85f, TrailTime = 1.8f;

    protected override void OnFirstFrame() => OnMouseClick += LetFall;

    void LetFall()
    {
        AudioManager.Instance.PlaySound(SoundType.fallingStar);
        var fall = Node.Child("fall")!.Copy(Node, clickPos_W.Flat().At(Node.Position.Z));
        fall.IsOn = true;
        fall.Child("star")!.ScaleTo(0, FadeTime).With(Ease.InCubic);
        Tweens.Delay(fall, TrailTime, fall.Remove);
    }
}
