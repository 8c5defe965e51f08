using Mossmere.Stage;

namespace Mossmere.Game;

/// Goes over from one picture to another: the new one comes up on a sprite in front, and in the end stands on the one behind.
static class Crossfade
{
    /// Pictures of one shape cover each other; of others, the old one fades away meanwhile.
    public static Tween To(this Sprite back, Sprite front, string picture, float seconds, bool isOtherShape = false)
    {
        // One that is still under way has arrived.
        if (front.Alpha > 0) back.Picture = front.Picture;
        front.Node.KillTweens();
        (back.Alpha, front.Picture, front.Alpha) = (1, picture, 0);
        var fade = front.FadeTo(1, seconds).With(Ease.OutSine);
        if (isOtherShape) fade.OnStep(() => back.Alpha = 1 - front.Alpha);
        return fade.OnComplete(() => (back.Picture, back.Alpha, front.Alpha) = (picture, 1, 0));
    }
}
