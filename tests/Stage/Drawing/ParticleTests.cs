/*
 * Checks how many particles live at a given time, and where they are. Sparks makes a plain emitter
 * that each test then alters, and Theatre.Play lets a span of seconds go by. Counts follow from
 * rate, life and bursts, with some room where a frame more or less matters. Places are read from
 * Bounds or from All, which also lets a test move live particles.
 */
namespace Mossmere.Stage.Tests;

public sealed class ParticleTests : DrawnScene
{
    static Particles Sparks()
    {
        // 60 a second that live half a second keep about 30 alive. Without speed they stay where
        // they were born, which the tests of place rely on.
        var sparks = new Particles { Picture = "ui/effects/star", Rate = 60, Life = 0.5f, Speed = 0 };
        new Node("sparks").Add(sparks);
        return sparks;
    }

    [Fact]
    public void Stopped_particles_finish_and_cleared_ones_are_gone()
    {
        var sparks = Sparks();
        Theatre.Play(1);
        Assert.InRange(sparks.Alive, 28, 31);
        sparks.StopEmitting();
        Theatre.Play(0.2f);
        // No new ones come, and those born in the last 0.3 seconds are left: 60 × 0.3 = 18.
        Assert.InRange(sparks.Alive, 15, 20);
        // 0.6 seconds after the stop, even the youngest has outlived its 0.5.
        Theatre.Play(0.4f);
        Assert.Equal(0, sparks.Alive);
        sparks.Play();
        Theatre.Play(0.2f);
        sparks.StopAndClear();
        Assert.Equal((0, false), (sparks.Alive, sparks.IsEmitting));
    }

    [Fact]
    public void A_burst_comes_once_a_round_and_begins_anew_when_shown_again()
    {
        // With a rate of 0 the bursts are the sole source: three each at 0, 0.1, 0.2 and 0.3
        // seconds. After 0.35 seconds all 12 are alive, as the first are not yet 0.5 old.
        var sparks = Sparks();
        (sparks.Rate, sparks.Burst, sparks.Bursts, sparks.BurstGap, sparks.Loops) = (0, 3, 4, 0.1f, false);
        Theatre.Play(0.05f);
        Assert.Equal(3, sparks.Alive);
        Theatre.Play(0.3f);
        Assert.Equal(12, sparks.Alive);
        Theatre.Play(2);
        Assert.Equal((0, false), (sparks.Alive, sparks.IsEmitting));
        sparks.Node.IsOn = false;
        sparks.Node.IsOn = true;
        Theatre.Play(0.05f);
        Assert.Equal(3, sparks.Alive);
    }

    [Fact]
    public void Live_ones_stay_in_the_world_or_follow_and_can_be_moved()
    {
        var (staying, following) = (Sparks(), Sparks());
        following.Follows = true;
        Theatre.Play(0.1f);
        // Stopped before the move, so that no spark born at the new place shifts the centre.
        staying.StopEmitting();
        following.StopEmitting();
        staying.Node.Position = following.Node.Position = new(5, 0, 0);
        Assert.InRange(staying.Bounds.Centre.X, -0.1f, 0.1f);
        Assert.InRange(following.Bounds.Centre.X, 4.9f, 5.1f);
        // All hands out references, so this writes to the live particles and not to copies.
        foreach (ref var spark in staying.All) spark.Place = new(-3, 0);
        Assert.InRange(staying.Bounds.Centre.X, -3.1f, -2.9f);
    }

    /// A ring has a hole.
    [Fact]
    public void They_start_only_where_a_picture_is_painted()
    {
        var shape = new Sprite { Picture = "ui/effects/ring", FlipX = true };
        new Node("ring") { LocalPosition = new(4, 2, 0), LocalScale = new(2, 2, 1) }.Add(shape);
        var sparks = Sparks();
        (sparks.Shape, sparks.Rate, sparks.Life) = (shape, 600, 5);
        Theatre.Play(1);
        var (centre, reach) = (shape.Bounds.Centre, shape.Bounds.Size.X / 2);
        // Distances are measured in half widths of the ring: nothing may start in the hole, below
        // 0.6. The two checks after it make sure that both sides are used.
        foreach (var spark in sparks.All) Assert.InRange((spark.Place - centre).Length() / reach, 0.6f, 1.1f);
        Assert.Contains(sparks.All.ToArray(), spark => spark.Place.X < centre.X - reach / 2);
        Assert.Contains(sparks.All.ToArray(), spark => spark.Place.X > centre.X + reach / 2);
    }
}
