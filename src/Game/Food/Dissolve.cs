using Mossmere.Stage;

namespace Mossmere.Game;

/// Fire and soup: a thing shrinks away and is gone, unless it is taken out before. Leaving the room ends it at once.
static class Dissolve
{
    const float Time = 1;

    public static void Begin(Goods goods, float delay = 0)
    {
        var shrinking = goods.Node.ScaleTo(0, Time).After(delay);
        var open = FinishNow.Register(shrinking.Complete);
        goods.scaleTween = shrinking.OnComplete(() => goods.onInTrash.Raise()).OnEnded(open.Dispose);
    }
}
