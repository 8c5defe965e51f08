/*
 * Drops things into a pond and checks the splash, how deep they lie, whether they bob, and that a
 * saved floater floats again. Drop lets a thing go just above the surface, plays on and makes sure
 * that the pond has taken it. While a thing is in the water its mpb is set and holds the height of
 * the surface; on leaving, mpb and Waterline have to be gone.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// A pond whose surface is at y -3.
public sealed class WaterTests : IDisposable
{
    const float Surface = -3;

    readonly Playroom _room = new();
    readonly WaterVessel _pond;

    public WaterTests() => _pond = _room.Place<WaterVessel>("pond", new(0, Surface), new(12, 2), [new(-5, 0), new(5, 0)]);
    public void Dispose() => _room.Dispose();

    G Drop<G>(string thing, float x, float seconds = 1) where G : Goods
    {
        var made = _room.Make<G>(thing, -8, -4.5f);
        // Let go at half its height plus 0.3 above the surface, so that large and small things
        // fall about equally far.
        _room.Drag(made, new Vector2(x, Surface + 0.3f + made.size.Y / 2));
        Theatre.Play(seconds);
        Assert.Same(_pond, made.parentVessel);
        return made;
    }

    /// <summary>
    /// Counts the splashes in use at the moment; where there is no list for them yet, that is 0.
    /// </summary>
    static int Splashes() => SpawnManager.Instance.GetUsingCacheBaseId((int)EffectBaseIdType.waterdrops)?.Count ?? 0;

    /// How deep it comes to lie, and whether it bobs.
    [Theory]
    [InlineData("things/beach_ball", true), InlineData("things/coin_shell", true), InlineData("figures/human_mao", false)]
    public void Things_splash_sink_and_bob(string thing, bool bobs)
    {
        var goods = Drop<Goods>(thing, 0, 0.5f);
        Assert.Equal((1, Surface), (Splashes(), goods.mpb!.Height));
        Theatre.Play(1);
        // A thing that bobs sinks by 0.6 of its height, but no deeper than 0.8: 0.6 for a height
        // of 1, and 0.8 instead of 1.2 for a height of 2. A figure lies at 0.8 and stays still.
        var depth = bobs ? MathF.Min(0.8f, 0.6f * goods.size.Y) : 0.8f;
        var heights = new List<float>();
        for (var i = 0; i < 30; i++)
        {
            Theatre.Play(0.1f);
            heights.Add(goods.pos.Y - Surface);
        }
        // Thirty looks within 3 s: the lowest gives the depth, and the span between lowest and
        // highest gives the bobbing.
        Assert.Equal(-depth, heights.Min(), 1);
        Assert.Equal(bobs ? MathF.Min(0.1f, 0.1f * goods.size.Y) : 0, heights.Max() - heights.Min(), 2);
        _room.Drag(goods, new Vector2(8, 0));
        Theatre.Play(1);
        Assert.Null(goods.mpb);
        Assert.Null(goods.Node.Get<Waterline>());
    }

    /// Also a thing that has not yet come to rest. It dips again without a splash.
    [Theory]
    [InlineData(0), InlineData(0.3f), InlineData(2)]
    public void What_floats_floats_again_when_the_room_is_entered(float seconds)
    {
        var ball = Drop<Goods>("things/beach_ball", 1, seconds);
        var x = ball.endlocalPos.X;
        EventManager.Instance.Send(EventID.SaveRoomData_BeforeB);
        // What is saved is the height of the surface, not the moment's dip, whether or not the
        // ball had come to rest.
        Assert.Equal(0, ball.endlocalPos.Y, 3);
        var splashes = Splashes();
        // Ball and pond forget each other, and InitInVessel has to bring them together again as on
        // entering the room.
        ball.parentVessel = null;
        _pond.childGoodss.Clear();
        ball.InitInVessel();
        Theatre.Play(0.1f);
        Assert.Equal((x, splashes), (ball.localPos.X, Splashes()));
        Assert.InRange(ball.pos.Y, Surface - 0.9f, Surface - 0.2f);
        Assert.NotNull(ball.mpb);
    }
}
