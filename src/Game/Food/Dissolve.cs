using Mossmere.Stage;

namespace Mossmere.Game;

/// How a thing is used up. Leaving the room ends it at once.
static class Dissolve
{
    const float Time = 1;

    /// Fire and soup: it shrinks away and is gone, unless it is taken out before.
    public static void Begin(Goods goods, float delay = 0)
    {
        var shrinking = goods.Node.ScaleTo(0, Time).After(delay);
        var open = FinishNow.Register(shrinking.Complete);
        goods.scaleTween = shrinking.OnComplete(() => goods.onInTrash.Raise()).OnEnded(open.Dispose);
    }

    /// Paid with: it fades where it lies, and nobody takes it back.
    public static void Fade(Goods goods)
    {
        goods.SetCanTouch(false);
        var look = goods.Node.GetBelow<Drawable>()!;
        var fading = look.FadeTo(0, Time);
        var open = FinishNow.Register(fading.Complete);
        fading.OnComplete(() =>
        {
            open.Dispose();
            goods.InTrash();
            // It may be used again.
            look.Alpha = 1;
        });
    }
}
