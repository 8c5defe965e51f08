using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The night sky over the lane: where it is tapped a star falls, down behind the roofs.
[NeedsChild("star"), NeedsChild("end")]
public sealed class ML_FallingStar : MyCollButton
{
    static readonly Vector3 Fall = new(-4.8f, -3, 0);
    const float FadeTime = 0.85f;

    protected override void OnFirstFrame() => OnMouseClick += LetFall;

    void LetFall()
    {
        AudioManager.Instance.PlaySound(SoundType.fallingStar);
        var (star, from) = (Node.Child("star")!, clickPos_W.Flat().At(Node.Position.Z));
        (star.Position, Node.Child("end")!.Position) = (from, from + Fall);
        // Its trail begins anew.
        star.IsOn = false;
        star.IsOn = star.Get<Move_Star>()!.canMove = true;
        star.KillTweens();
        star.LocalScale = Vector3.One;
        star.ScaleTo(0, FadeTime).With(Ease.InCubic);
    }
}
