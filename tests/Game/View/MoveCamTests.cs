/*
 * Drives the camera of MoveCam with simulated fingers and checks where it comes to rest. The
 * constructor widens the Playroom, allows the camera to move and steps one frame; a test then
 * places the camera through X, moves fingers and lets frames pass. The screen shows 19.2 units,
 * 9.6 to each side, so a room reaching to 20 leaves 20 - 9.6 = 10.4 for the camera. A unit is 100
 * pixels.
 */
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// The view over a room that is 40 units wide: it can rest from -10.4 to 10.4.
public sealed class MoveCamTests : IDisposable
{
    const float End = 10.4f;

    readonly Playroom _room = new();

    public MoveCamTests()
    {
        Widen(20);
        MoveCam.Instance.SetCanUse(true);
        Theatre.Step();
    }

    public void Dispose() => _room.Dispose();

    void Widen(float half)
    {
        _room.Room.Child("Left")!.Position = new(-half, -5, 0);
        _room.Room.Child("Right")!.Position = new(half, -5, 0);
    }

    static float X
    {
        get => Camera.Main.Node.Position.X;
        set => Camera.Main.Node.SetPosX(value);
    }

    /// A finger goes so many units aside in so many frames, and up with the last of them.
    static void Flick(float way, int frames)
    {
        // The finger starts at the middle of the screen. The camera goes against it: a way of -1
        // moves the view by +1.
        Fingers.Press(0, new(960, 900));
        Theatre.Step();
        for (var i = 1; i <= frames; i++)
        {
            Fingers.Move(0, new(960 + 100 * way * i / frames, 900));
            Theatre.Step();
        }
        Fingers.Release(0);
        Theatre.Step();
    }

    /// <summary>
    /// In the second case 0.5 in the one frame glides on by 8 * 0.5 = 4. The third would come to 8
    /// + 1 + 8 = 17 and is stopped at 10.4.
    /// </summary>
    [Theory]
    [InlineData(0, -1, 2, 1 + 4)] // half a unit in the last frame glides eight times as far
    [InlineData(0, 0.5f, 1, -0.5f - 4)]
    [InlineData(8, -1, 1, End)]
    [InlineData(-End, 0.9f, 30, -End)] // pulled past the end it springs back
    public void It_glides_on_and_stays_in_the_room(float from, float way, int frames, float to)
    {
        X = from;
        Flick(way, frames);
        Theatre.Play(1);
        Assert.Equal(to, X, 2);
    }

    [Fact]
    public void It_can_hardly_be_pulled_past_the_end()
    {
        X = -End;
        Fingers.Press(0, new(100, 900));
        for (var i = 0; i < 60; i++)
        {
            Fingers.Move(0, new(100 + 20 * i, 900));
            Theatre.Step();
            Assert.InRange(X, -End - 1, -End);
        }
        // The finger has gone 59 * 0.2 = 11.8 units, yet the view gives way by no more than 1.
        Assert.InRange(X, -End - 1, -End - 0.3f);
        // Coming back it follows at once.
        var pulled = X;
        Fingers.Move(0, new(1180, 900));
        Theatre.Step();
        Fingers.Move(0, new(1080, 900));
        Theatre.Step();
        // The finger came back by two units, and at least one of them must show. The way it went
        // in vain past the end need not be undone first.
        Assert.InRange(X, pulled + 0.99f, pulled + 2.01f);
    }

    /// Two hands hold one thing.
    [Fact]
    public void It_stays_when_another_finger_touches_what_is_held()
    {
        var toy = _room.Make<Toys>("things/rag_doll", 0);
        _room.Press(toy);
        Fingers.Press(1, Camera.Main.WorldToScreen(toy.this_Coll2D!.Bounds.Centre));
        Theatre.Step();
        Fingers.Move(1, new(1500, 900));
        Theatre.Step();
        Assert.Equal(0, X);
    }

    /// 3 units a second, and faster the nearer to the edge.
    [Fact]
    public void It_goes_along_with_what_is_carried_to_the_edge()
    {
        var toy = _room.Make<Toys>("things/rag_doll", 0);
        _room.Press(toy);
        _room.Carry(new(9, -3), 0.1f);
        // Taken before the step, because the camera's own movement changes what the finger points
        // at in the world.
        var (before, aside) = (X, Camera.Main.ScreenToWorld(Fingers.Find(0)!.Point).X + toy.offset.X - X);
        Theatre.Step();
        // At 7.2 from the middle, three quarters of 9.6, the first part is zero and 3 units a
        // second remain. At 9 it would be 0.9375 - 0.75 + 0.05 = 0.2375 in one frame.
        Assert.Equal(aside / 9.6f - 0.75f + 3 / 60f, X - before, 3);
        Theatre.Play(3);
        Assert.Equal(End, X, 3);
        toy.canEdgeMoveCam = false;
        X = 0;
        Theatre.Step();
        Assert.Equal(0, X);
    }

    [Fact]
    public void A_narrow_room_becomes_as_wide_as_the_screen()
    {
        Widen(5);
        _room.Room.Add<FitLeftRightPoint>();
        Theatre.Step();
        // The edge is moved from 5 out to 9.6, which leaves the camera a single resting place, 0.
        // smothDis limits how far it can be pulled past that, here 0.1.
        Assert.Equal((9.6f, 0.1f), (MyGlobal.Instance.rightDownRange!.Position.X, MoveCam.Instance.smothDis));
        Flick(3, 5);
        Assert.InRange(X, -0.1f, 0);
        Theatre.Play(0.3f);
        Assert.Equal(0, X, 3);
        _room.Room.IsOn = false;
        // Switching the room off gives back the usual 1, so the tight limit does not stay behind
        // for other rooms.
        Assert.Equal(1, MoveCam.Instance.smothDis);
    }

    [Fact]
    public void Distant_layers_follow_by_a_part_of_the_way()
    {
        var hills = new Node("hills", _room.Room) { Position = new(3, 1, 40) };
        hills.Add(new MoveBg { moveSpeed = 0.5f });
        Theatre.Step();
        EventManager.Instance.Send(EventID.DoneLoading, RoomNameType.Home);
        (X, var y) = (-End + 4, hills.Position.Y);
        Theatre.Step();
        // The way counts from the left end, not from the middle: the camera is 4 units from -10.4,
        // so the hills go from 3 to 3 + 0.5 * 4 = 5. Height and depth stay.
        Assert.Equal((5f, y, 40f), (MathF.Round(hills.Position.X, 3), hills.Position.Y, hills.Position.Z));
    }
}
