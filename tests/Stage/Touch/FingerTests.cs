/*
 * Checks how presses, moves and releases that arrive between frames become one phase per finger
 * and frame. Tests feed events to Fingers, then call Frame, which steps the theatre once and
 * spells out the fingers as text such as "0Began@5". The order of events and frames is what is
 * being tested, so moving a Frame call changes the meaning.
 */
namespace Mossmere.Stage.Tests;

public sealed class FingerTests : IDisposable
{
    public FingerTests() => Theatre.Open(new("", ""));
    public void Dispose() => Theatre.Close();

    static string Frame()
    {
        Theatre.Step();
        // Gives id, phase and X only; Y does not show in the text.
        return string.Join(" ", Fingers.All.Select(finger => $"{finger.Id}{finger.Phase}@{finger.Point.X}"));
    }

    [Fact]
    public void A_tap_between_two_frames_begins_and_ends_a_frame_later()
    {
        Fingers.Press(0, new(5, 5));
        Fingers.Release(0);
        Fingers.Press(0, new(9, 5));
        // Three events wait and are dealt out one per frame, so neither the quick tap nor the
        // second press is lost.
        Assert.Equal("0Began@5", Frame());
        Assert.Equal("0Ended@5", Frame());
        Assert.Equal("0Began@9", Frame());
        Assert.Equal("0Still@9", Frame());
    }

    [Fact]
    public void Fingers_keep_their_order_and_the_last_point_of_a_frame()
    {
        Fingers.Press(7, new(1, 0));
        Fingers.Press(3, new(2, 0));
        Assert.Equal("7Began@1 3Began@2", Frame());
        Fingers.Move(3, new(40, 0));
        Fingers.Move(3, new(60, 0));
        Fingers.Release(7);
        Assert.Equal("7Ended@1 3Moved@60", Frame());
        Assert.Equal("3Still@60", Frame());
    }

    [Fact]
    public void A_finger_that_trembles_stays_where_it_came_down()
    {
        Fingers.Press(0, new(50, 0));
        Frame();
        // From (50, 0) this is about 8.5 away and still counts as trembling. 64 is 14 away and
        // moves; after that even the single step back to 63 does.
        Fingers.Move(0, new(58, 3));
        Assert.Equal("0Still@50", Frame());
        Fingers.Move(0, new(64, 0));
        Assert.Equal("0Moved@64", Frame());
        Fingers.Move(0, new(63, 0));
        Assert.Equal("0Moved@63", Frame());
    }

    [Fact]
    public void Losing_the_focus_cancels_what_is_held_for_one_frame()
    {
        Fingers.Press(0, new(5, 5));
        Frame();
        Fingers.Move(0, new(8, 5));
        Fingers.CancelAll();
        // What the hand goes on doing comes too late.
        Fingers.Move(0, new(50, 5));
        Fingers.Release(0);
        Assert.Equal("0Cancelled@5", Frame());
        Assert.Equal("", Frame());
    }
}
