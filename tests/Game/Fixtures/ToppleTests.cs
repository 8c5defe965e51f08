/*
 * Checks things that tip and pour while they are held: the effect and the turn come with the
 * finger and go when it lets go. While tipped, the thing also reports the targets under its hit
 * area through onHitIn.
 */
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

public sealed class ToppleTests : IDisposable
{
    readonly Playroom _room = new();
    public void Dispose() => _room.Dispose();

    [Theory, InlineData("watering_can"), InlineData("fish_food"), InlineData("seeds_sun"), InlineData("seeds_heart"), InlineData("potion_star")]
    public void It_pours_as_long_as_it_is_held(string thing)
    {
        var item = _room.Make<Goods>("things/" + thing, 0);
        var topple = item.Node.Get<Topple>()!;
        Assert.False(topple.effect.IsActive);
        _room.Press(item);
        Theatre.Play(0.5f);
        Assert.True(topple.effect.IsActive);
        // Compared to one decimal place, as a signed difference from 0, so the direction of the
        // turn counts too.
        Assert.Equal(topple.DragRotate_Z, Angles.Difference(0, topple.dragRotateTf!.LocalTurn), 1);
        _room.LetGo();
        Theatre.Play(1);
        Assert.False(topple.effect.IsActive || topple.toHit_Coll.IsActive);
        Assert.Equal(0, Angles.Difference(0, topple.dragRotateTf.LocalTurn), 1);
    }

    /// Every half second, whoever stayed since the last look.
    [Theory, InlineData(0.4f, 0), InlineData(0.6f, 1), InlineData(1.2f, 2)]
    public void It_serves_those_who_stay_under_it(float seconds, int times)
    {
        var (can, cup, other) = (_room.Make<Goods>("things/watering_can", 5), _room.Make<Cup>("kitchen/tea_cup", -1), _room.Make<Goods>("food/apple", -1));
        // Tipping on being held is switched off, so nothing is served until StartTopple is called.
        // Targets are chosen by class name: the cup matches, the apple beside it does not, and the
        // unknown name must give one error without stopping the cup from being served.
        var (topple, served) = (can.Node.Get<Topple>()!, new List<IDragHitTar>());
        (topple.isDefTopple, topple.tarTypes_Str) = (false, ["Cup", "NoSuchClass"]);
        topple.onHitIn += served.Add;
        _room.Press(can);
        // Carries the can so that its hit area, not its own centre, comes to lie over the cup.
        _room.Carry(can.this_Coll2D!.Bounds.Centre + cup.this_Coll2D!.Bounds.Centre - topple.toHit_Coll.Bounds.Centre);
        Theatre.Play(1);
        Assert.Empty(served);
        topple.StartTopple();
        Theatre.Play(seconds);
        // Moving away ends the serving. With looks at 0.5 and 1 second, 0.6 seconds give one and
        // 1.2 give two, and the extra second adds none.
        _room.Carry(new(7, 0), 0.05f);
        Theatre.Play(1);
        Assert.Equal(Enumerable.Repeat<IDragHitTar>(cup, times), served);
        Assert.Contains("NoSuchClass", Assert.Single(_room.Errors));
        _room.LetGo();
    }
}
