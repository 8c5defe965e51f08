/*
 * Lets effects, hint bubbles and presented things run in a test room and checks when they end and
 * what they leave behind. They are made through SpawnManager, time passes only by Theatre.Play,
 * and Count then tells how many of a kind are still in use. The times played lie just before and
 * just after the expected moment, so changing a delay means changing both.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

public sealed class EffectTests : IDisposable
{
    const int Star = MyConst.key_star, Apple = 5;

    readonly Playroom _room = new();
    public void Dispose() => _room.Dispose();

    static int Count(int kind) => SpawnManager.Instance.GetUsingCacheBaseId(kind)?.Count ?? 0;

    /// But for those that somebody takes off again.
    [Fact]
    public void Effects_end_by_themselves()
    {
        foreach (var kind in Enum.GetValues<EffectBaseIdType>()) SpawnManager.Instance.CreatEffect(kind, _room.Room);
        Theatre.Play(3);
        // The expected kinds stand in the order of the enum's values, because that is how
        // GetValues lists them.
        Assert.Equal([EffectBaseIdType.showSpecial, EffectBaseIdType.hotSmoke, EffectBaseIdType.turnInvisibleStar, EffectBaseIdType.circleStar],
            Enum.GetValues<EffectBaseIdType>().Where(kind => Count((int)kind) > 0));
    }

    [Fact]
    public void An_effect_ends_when_it_was_last_told_to_and_tells_it_once()
    {
        var (effect, told) = ((Effect)SpawnManager.Instance.CreatEffect(EffectBaseIdType.buLing, _room.Room)!.entityBase, 0);
        effect.onCollect += () => told++;
        // The last call sets the end: nothing is told after 3.5 seconds, and at 4.5 it was told
        // once.
        effect.DelayDestroy(Effect.DestroyType.collect, 4);
        Theatre.Play(3.5f);
        Assert.Equal(0, told);
        Theatre.Play(1);
        Assert.Equal((1, 0), (told, Count((int)EffectBaseIdType.buLing)));
        // Another effect of the same kind runs to its end without raising told, so a handler must
        // not outlive the effect it was added to.
        SpawnManager.Instance.CreatEffect(EffectBaseIdType.buLing, _room.Room);
        Theatre.Play(5);
        Assert.Equal(1, told);
    }

    [Fact]
    public void A_bubble_comes_and_goes_until_it_is_hidden()
    {
        var bubble = (HintBubble)SpawnManager.Instance.CreateObject_Temp(MyConst.hintBubbleBaseId, _room.Room)!.entityBase;
        float Size() => bubble.Node.LocalScale.X;
        bubble.ShowHint(HintBubbleType.key_star, 1);
        // The bubble was given a delay of 1, so at 0.9 it has no size yet and at 1.9 it is about
        // full.
        Theatre.Play(0.9f);
        Assert.Equal(0, Size());
        Theatre.Play(1);
        Assert.InRange(Size(), 0.85f, 1.15f);
        var star = SpawnManager.Instance.GetUsingCacheBaseId(Star)![0];
        Assert.True(star.obj.IsInside(bubble.Node) && !((Goods)star.entityBase).canTouch);
        // Asking for the same hint again must keep the star that is there and not make a second
        // one.
        bubble.ShowHint(HintBubbleType.key_star, 0);
        Assert.Same(star, Assert.Single(SpawnManager.Instance.GetUsingCacheBaseId(Star)!));
        var (wasGone, cameBack) = (false, false);
        // Looks every 0.1 for 12 seconds, because the moment of vanishing isn't fixed. Coming back
        // counts only after the size has been 0.
        for (var i = 0; i < 120; i++)
        {
            Theatre.Play(0.1f);
            wasGone |= Size() == 0;
            cameBack |= wasGone && Size() > 0.8f;
        }
        Assert.True(cameBack);
        bubble.HideHint();
        // As long as the watch above, in which the bubble did come back; now it has to stay away.
        Theatre.Play(12);
        Assert.Equal(0, Size());
        // The star inside has to go out of use together with its bubble.
        SpawnManager.Instance.MyDestory(bubble, false);
        Assert.Equal(0, Count(Star));
    }

    /// <summary>
    /// Supplies only the id of the thing to show; the test reaches ShowHint and hintBubble through
    /// the interface.
    /// </summary>
    sealed class Dreamer : Component, IHintBubble_id
    {
        public int tarHintBaseId => Star;
    }

    [Fact]
    public void A_bubble_may_come_up_anywhere_and_show_its_thing_in_any_size()
    {
        IHintBubble_id dreamer = new Node("dreamer", _room.Room) { Position = new(3, 1, 0) }.Add<Dreamer>();
        dreamer.ShowHint(new(5, 2, 0), 0.5f, 0);
        var star = (Goods)SpawnManager.Instance.GetUsingCacheBaseId(Star)![0].entityBase;
        // The bubble stands at the point asked for, not at the dreamer, and the star hangs a
        // quarter of its height below the middle: a height of 2 gives -0.5.
        Assert.Equal((new Vector2(5, 2), new Vector3(0.5f), -star.size.Y / 4), (dreamer.hintBubble!.pos.Flat(), star.localScale, star.localPos.Y));
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void What_is_presented_is_given_back(bool isLeft)
    {
        var (apple, told) = (_room.Make<Goods>("food/apple", 2), 0);
        var glow = (ShowSpecial)SpawnManager.Instance.CreatEffect(EffectBaseIdType.showSpecial, _room.Room, apple.pos)!.entityBase;
        glow.Show(apple, null, 2, () => told++);
        // Halfway through the 2 seconds. Leaving now must still end the show properly: told once,
        // touchable, full size, and back under the room.
        Theatre.Play(1);
        Assert.False(apple.canTouch);
        if (isLeft) _room.LeaveAndReturn();
        else Theatre.Play(1.5f);
        apple = Playroom.Only<Goods>(Apple);
        Assert.Equal((1, true, 1f, 0), (told, apple.canTouch, MathF.Round(apple.Node.WorldScale.X, 2), Count((int)EffectBaseIdType.showSpecial)));
        Assert.Same(_room.Room, apple.Node.Parent);
    }
}
