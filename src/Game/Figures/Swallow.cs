using Mossmere.Stage;

namespace Mossmere.Game;

/// What all mouths do with a thing: it flies in and is gone. Leaving the room in the middle of it eats it up at once.
static class Swallow
{
    public static void Begin(Goods goods, Func<Tween> fly, Action? arrived = null)
    {
        void End()
        {
            if (goods.IsGone) return;
            goods.KillTweens();
            arrived?.Invoke();
            goods.onInTrash.Raise();
        }
        goods.SetCanTouch(false);
        var open = FinishNow.Register(End);
        goods.move_Tween = fly().OnEnded(open.Dispose).OnComplete(End);
        goods.scaleTween = goods.Node.ScaleTo(0, 0.2f);
    }

    public static void Sound(Goods goods) =>
        AudioManager.Instance.PlaySound(goods is Cup ? SoundType.drink : Chance.Toss() ? SoundType.eatFood1 : SoundType.eatFood2, false);
}
