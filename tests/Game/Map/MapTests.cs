/*
 * Turns the two rings of the map with a finger and checks which picture ends at the top, which
 * room a tap opens, and how the hand guides a first visit. Open goes through the start room to the
 * map, with the guides finished beforehand or still to come. Turn strokes the outer ring and
 * TurnSmallRing the inner one; Turn returns right after the finger is lifted, so the caller plays
 * on until the ring has settled. Map and Ring read the current room anew at each use and therefore
 * hold after a room change, but only while the map is open.
 */
using System.Numerics;
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

public sealed class MapTests : IDisposable
{
    /// Pictures lie this far apart on a ring.
    const float Sector = 36;

    readonly Visit _visit = new() { KnowsTheWay = false };

    static SelectRoom Map => (SelectRoom)RoomBase.Instance!;
    static Se_CornerRing Ring => Map.outsideRing;

    public void Dispose() => _visit.Dispose();

    /// The map as it is once all guides are done, or at the very first time.
    void Open(bool isFirstTime = false)
    {
        _visit.Start("StartRoom");
        // Finished before the map is entered, so that the map finds no guide left to start.
        if (!isFirstTime) foreach (var guide in Enum.GetValues<NoobGuideCtrl.NoobGuideEnum>()) NoobGuideCtrl.Instance.FinishAGuide(guide);
        _visit.Go("SelectRoom");
    }

    /// On the outer ring, degrees counter-clockwise from the top.
    static Vector2 Rim(float degrees) => Camera.Main.WorldToScreen(Angles.Around(Ring.Node.Position.Flat() + new Vector2(0, 7.4f), Ring.Node.Position.Flat(), degrees));

    /// <summary>
    /// One equal step a frame. The hold keeps the finger still before it is lifted, which takes the
    /// swing out of the ring; without it the size of the last step counts.
    /// </summary>
    static void Turn(float from, float to, int steps, float hold = 0)
    {
        Fingers.Press(0, Rim(from));
        Theatre.Step();
        for (var i = 1; i <= steps; i++)
        {
            Fingers.Move(0, Rim(float.Lerp(from, to, (float)i / steps)));
            Theatre.Step();
        }
        Theatre.Play(hold);
        Fingers.Release(0);
    }

    /// <summary>
    /// Signed, so that a picture just to either side of the top reads near 0 and not near 360.
    /// </summary>
    static float TurnOf(Se_CornerItem corner) => Angles.Difference(0, corner.Node.Turn);

    /// The selected picture is at the top and in the middle, and its neighbours follow it in the map's order.
    static void AssertInOrder(Se_CornerRing ring)
    {
        // The selected picture sits at index 5 of the list, and after picture 9 comes picture 0
        // again. Neighbours stand one Sector apart all along the list.
        Assert.Equal(0, TurnOf(ring.seleCorner), 0.1f);
        Assert.Equal(ring.seleCorner, ring.childCorners[5]);
        for (var i = 1; i < ring.childCorners.Count; i++)
        {
            Assert.Equal((ring.childCorners[i - 1].cornerDataIndex + 1) % 10, ring.childCorners[i].cornerDataIndex);
            Assert.Equal(Sector, Angles.Difference(ring.childCorners[i - 1].Node.Turn, ring.childCorners[i].Node.Turn), 0.1f);
        }
    }

    [Fact]
    public void However_the_rings_are_turned_they_settle_in_order()
    {
        Open();
        AssertInOrder(Map.insideRing);
        // The fixed seed gives the same 60 strokes in every run, so a failure can be repeated.
        var chance = new Random(5);
        for (var i = 0; i < 60; i++)
        {
            var from = chance.Next(-30, 30);
            // Between 5 and 39 degrees, to one side or the other: the factor is -1 or 1. With few
            // steps the ring is thrown, with many it is led.
            Turn(from, from + chance.Next(5, 40) * (chance.Next(2) * 2 - 1), chance.Next(1, 12));
            // About one stroke in three is followed by a short wait, so that the next one can
            // catch the ring while it is still moving.
            Theatre.Play(chance.Next(3) == 0 ? 0.3f : 2);
        }
        Theatre.Play(2);
        AssertInOrder(Ring);
        Assert.Equal(10, Ring.childCorners.Select(corner => corner.tarRoomType).Distinct().Count());
    }

    /// Degrees of the last step before the finger is lifted, and what comes of them.
    [Theory]
    [InlineData(-20, 10, 2, 0, 3)]
    [InlineData(-20, 10, 2, 0.2f, 1)]
    public void A_ring_turns_on_when_let_go_in_motion_but_not_when_held_still(float from, float to, int steps, float hold, int places)
    {
        Open();
        var before = Ring.seleCorner.cornerDataIndex;
        Turn(from, to, steps, hold);
        Theatre.Play(2);
        // 30 degrees by hand; at 15 a step it turns on by 75.
        Assert.Equal(places, (before - Ring.seleCorner.cornerDataIndex + 10) % 10);
    }

    [Fact]
    public void What_was_selected_is_selected_again_at_the_next_visit()
    {
        Open();
        Turn(-36, 0, 10, 0.2f);
        Theatre.Play(1);
        // Read before leaving, since the next visit has rings of its own.
        var (outer, inner) = (Ring.seleCorner.tarRoomType, Map.insideRing.seleCorner.tarRoomType);
        _visit.Go("Castle");
        _visit.Go("SelectRoom");
        Assert.Equal((outer, inner), (Ring.seleCorner.tarRoomType, Map.insideRing.seleCorner.tarRoomType));
    }

    [Fact]
    public void The_ring_still_turns_after_the_question_that_lay_over_it()
    {
        Open();
        Fingers.PressBack();
        Theatre.Play(1);
        var playOn = Scene.Find<QuitPanel>()!.Node.FindChild("cancelBtn")!;
        RoomFinger.TapAt(playOn, then: 1);
        Assert.Null(Scene.Find<QuitPanel>());
        // The panel lay over the ring and took the finger. Exactly one sector brings the home to
        // the top, which shows that the ring has the finger again.
        Turn(-36, 0, 10, 0.2f);
        Theatre.Play(1);
        Assert.Equal(RoomNameType.Home, Ring.seleCorner.tarRoomType);
    }

    [Fact]
    public void Two_fingers_on_the_back_button_lead_one_step_back()
    {
        Open();
        _visit.Go("Home");
        Theatre.Play(1);
        // Both fingers lie on the button, 6 apart, and are lifted one after the other. The second
        // release must not lead on from the map to the room before it.
        for (var finger = 0; finger < 2; finger++) Fingers.Press(finger, new(84 + 6 * finger, 990));
        Theatre.Play(0.1f);
        for (var finger = 0; finger < 2; finger++)
        {
            Fingers.Release(finger);
            Theatre.Play(0.05f);
        }
        Rooms.Await();
        Assert.Equal(RoomNameType.SelectRoom, MyGlobal.Instance.activeRoomType);
    }

    /// On the small ring, between its pictures.
    static void TurnSmallRing()
    {
        var middle = Map.insideRing.Node.Position.Flat();
        Vector2 At(float degrees) => Camera.Main.WorldToScreen(Angles.Around(middle + new Vector2(0, 2), middle, degrees));
        Fingers.Press(0, At(-20));
        // From -20 to 20 degrees at radius 2, a little more than one sector. The wait before
        // lifting takes the swing out, and the 2 s after it let the ring settle.
        for (var degrees = -20; degrees <= 20; degrees += 4)
        {
            Theatre.Step();
            Fingers.Move(0, At(degrees));
        }
        Theatre.Play(0.3f);
        Fingers.Release(0);
        Theatre.Play(2);
    }

    [Fact]
    public void Whatever_is_done_with_the_small_ring_the_hand_leads_home()
    {
        Open(isFirstTime: true);
        Theatre.Play(8);
        // Goes on until the small ring counts as turned the right way, with a limit of ten turns
        // so that a failure ends the test.
        for (var turns = 0; !Map.insideRing.noobRotateRight; turns++)
        {
            Assert.True(turns < 10);
            TurnSmallRing();
        }
        Theatre.Play(1);
        var hand = NoobGuideCtrl.Instance.hintHand!;
        // The hand has moved on to the outer ring: it is as far from the middle as that ring's
        // radius.
        Assert.Equal(Ring.radius, Vector2.Distance(hand.Node.Position.Flat(), Ring.Node.Position.Flat()), 0.1f);
        Turn(-36, 0, 10);
        Theatre.Play(1.5f);
        // Turning the small ring once more must not call the hand back from the home, which now
        // stands at the top.
        TurnSmallRing();
        Assert.True(hand.Node.IsActive);
        Assert.Equal(Ring.seleCorner.topPoint.Position, hand.Node.Position);
    }

    [Fact]
    public void The_first_time_only_the_home_on_the_outer_ring_can_be_entered()
    {
        Open(isFirstTime: true);
        Theatre.Play(8);
        var hand = NoobGuideCtrl.Instance.hintHand!;
        // What is at the top now is not yet the home, so the tap has to lead nowhere.
        Tap(Ring.seleCorner);
        Theatre.Play(3);
        Assert.False(DontDestory.Instance.IsSwitching);
        Turn(-36, 0, 10);
        Theatre.Play(1.5f);
        Assert.Equal(RoomNameType.Home, Ring.seleCorner.tarRoomType);
        Assert.True(hand.Node.IsActive);
        // More than two sectors, which would carry the home away if the ring still turned.
        Turn(0, 90, 10);
        Theatre.Play(1);
        Assert.Equal(RoomNameType.Home, Ring.seleCorner.tarRoomType);
        Tap(Ring.seleCorner);
        Rooms.Await("Home");
        Assert.Contains(NoobGuideCtrl.NoobGuideEnum.seleRoom, NoobGuideCtrl.Instance.finNoobGuideList);
        Assert.False(hand.Node.IsActive);
    }

    /// Degrees of a stroke; the home lies 36 from the top and comes there by itself from the half of that.
    [Theory]
    [InlineData(4)]
    [InlineData(12)]
    public void The_first_time_short_strokes_bring_the_home_to_the_top(float degrees)
    {
        Open(isFirstTime: true);
        Theatre.Play(8);
        // Counts what was turned before the stroke. Strokes of 4 need five, since 16 is short of
        // 18 and 20 is past it; strokes of 12 need two. What one stroke gained must still be there
        // for the next.
        for (var turned = 0f; turned <= Sector / 2; turned += degrees)
        {
            Assert.False(Ring.noobRotateRight);
            Turn(-36, -36 + degrees, 10, 0.2f);
            Theatre.Play(1.5f);
        }
        Assert.True(Ring.noobRotateRight);
    }

    [Theory]
    [InlineData(0.2f)]
    [InlineData(2.5f)]
    [InlineData(5)]
    public void A_place_of_the_inner_ring_can_be_entered_while_the_map_still_speaks(float after)
    {
        Open(isFirstTime: true);
        Theatre.Play(after);
        var corner = Map.insideRing.seleCorner;
        // The name is taken before the taps, while the map with its corner is still there.
        var room = corner.tarRoomType.ToString();
        Tap(corner);
        Tap(corner);
        Rooms.Await(room);
        // The map stopped in the middle of its talk, and leaving must not leave touch switched off
        // in the next room.
        Assert.True(Interface.TakesTouch && TouchFrame.Instance.allTouchCanUse);
    }

    static void Tap(Se_CornerItem corner) => RoomFinger.TapAt(corner.topPoint);
}
