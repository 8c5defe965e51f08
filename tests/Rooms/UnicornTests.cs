/*
 * Seats a rider on the unicorn and follows the flight that this sets off, from the ground, round
 * and back to where it began. Until it has landed neither of them can be touched. The other tests
 * disturb it: the room is left in mid-flight, a finger holds on to it, a friend stands in its way
 * or it is carried about.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// The unicorn of the ruins, as it is shipped.
public sealed class UnicornTests() : ShippedRoom("Remains")
{
    const int Rabbit = 1011;

    static Rm_Unicorn Unicorn => Scene.Find<Rm_Unicorn>()!;

    static Goods Mount()
    {
        var rider = (Goods)SpawnManager.Instance.CreateObject(Rabbit, MyGlobal.Instance.activeRoom_Tf!)!.entityBase;
        Unicorn.Node.Part<Chair_RideHorse>("rideVessel").InVessel(rider);
        return rider;
    }

    [Fact]
    public void Its_rider_flies_a_loop_and_lands_where_it_took_off()
    {
        var start = Unicorn.pos;
        var rider = Mount();
        var highest = 0f;
        // Fifteen looks of 0.4 seconds cover the first six seconds, in which both must stay out of
        // reach; three more are left for the landing. The height is only sampled, hence the
        // tolerance of 0.2.
        for (var i = 0; i < 15; i++)
        {
            Theatre.Play(0.4f);
            highest = MathF.Max(highest, Unicorn.pos.Y - start.Y);
            Assert.False(Unicorn.CanTouch() || rider.CanTouch());
        }
        Theatre.Play(3);
        Assert.Equal(2.9f, highest, 0.2f);
        Assert.True(Vector3.Distance(start, Unicorn.pos) < 0.01f && Unicorn.CanTouch() && Unicorn.isStandup && rider.CanTouch() && rider.Node.IsInside(Unicorn.Node));
    }

    [Fact]
    public void Nobody_is_left_behind_it_when_it_gets_up()
    {
        var friend = (Goods)SpawnManager.Instance.CreateObject(Rabbit, MyGlobal.Instance.activeRoom_Tf!)!.entityBase;
        friend.HitVessel(Unicorn.pos.Flat() + new Vector2(1, 2.5f));
        Theatre.Play(1);
        // The friend has to stand close beside it first, or finding him more than 2 away
        // afterwards would not show that he was moved.
        Assert.InRange(friend.pos.X, Unicorn.pos.X + 0.9f, Unicorn.pos.X + 1.95f);
        Unicorn.MouseClick();
        Theatre.Play(3);
        Assert.True(friend.pos.X > Unicorn.pos.X + 2, $"{friend.pos}");
    }

    [Fact]
    public void Whoever_leaves_while_it_flies_finds_it_standing_on_the_ground()
    {
        var (start, look) = (Unicorn.pos, Unicorn.localScale);
        Mount();
        Theatre.Play(3);
        // It looks different in flight, so the equal look at the end shows that this was undone.
        Assert.NotEqual(look, Unicorn.localScale);
        LeaveAndComeBack();
        Assert.True(Vector3.Distance(start, Unicorn.pos) < 0.01f && Unicorn.CanTouch() && Unicorn.isStandup);
        Assert.True(Unicorn.Node.Part<Chair_RideHorse>("rideVessel").childGoodss[0].CanTouch());
        Assert.Equal(look, Unicorn.localScale);
    }

    [Fact]
    public void It_flies_out_of_the_hand_that_holds_it()
    {
        var finger = Show(Unicorn.Node);
        Fingers.Press(0, finger);
        Theatre.Play(0.1f);
        Fingers.Move(0, finger -= new Vector2(100, 100));
        Theatre.Play(0.1f);
        Mount();
        // This move is not stored in finger, which still names the spot where the unicorn took
        // off. It must land near that spot and not 500 pixels further left.
        Fingers.Move(0, finger - new Vector2(500, 0));
        Theatre.Play(12);
        var place = Unicorn.pos;
        Assert.True(MathF.Abs(Camera.Main.WorldToScreen(place.Flat()).X - finger.X) < 100 && Unicorn.CanTouch(), $"{place}");
        Fingers.Release(0);
        Theatre.Play(1);
        Assert.Equal(place, Unicorn.pos);
    }

    [Theory, InlineData(-0.4f, true), InlineData(-0.8f, false)]
    public void It_looks_where_it_is_carried(float way, bool looksRight)
    {
        var finger = Show(Unicorn.Node);
        Fingers.Press(0, finger);
        Theatre.Play(0.1f);
        // The difference of two screen points turns a distance in the room into pixels, wherever
        // the camera stands.
        var pixels = Camera.Main.WorldToScreen(new(way, 0)) - Camera.Main.WorldToScreen(Vector2.Zero);
        for (var i = 1; i <= 10; i++)
        {
            // Ten small steps, of 0.04 for a way of 0.4 and 0.08 for 0.8. No single one is far, so
            // the turn has to come from the way as a whole.
            Fingers.Move(0, finger + pixels * i / 10);
            Theatre.Play(0.1f);
        }
        Fingers.Release(0);
        Theatre.Play(1);
        Assert.Equal(looksRight, Unicorn.localScale.X > 0);
        LeaveAndComeBack();
        Assert.Equal((looksRight, 1), (Unicorn.localScale.X > 0, MathF.Abs(Unicorn.localScale.X)));
    }
}
