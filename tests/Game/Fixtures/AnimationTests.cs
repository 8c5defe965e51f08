/*
 * Checks the components that play animations on a shared rig: by tap, in order or at random, by
 * themselves, forwards and back, and as a lamp. Most tests build a prop with Prop, raise its click
 * event, let the theatre run and then read the animation's name from Playing. The rig is made anew
 * for each test, so nothing is playing at the start.
 */
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// Props that move when they are touched, on the rig that all of a room's plants share: it can sway, hop and rattle.
public sealed class AnimationTests : IDisposable
{
    readonly Playroom _room = new();
    readonly Rig _rig;

    public AnimationTests()
    {
        _rig = new Node("motion", _room.Room).Add<Rig>();
        _rig.File = "rigs/base/moves";
    }

    public void Dispose() => _room.Dispose();

    /// <summary>
    /// The node stays off until the fields are set and a button is initialised, so the component
    /// wakes with its final settings. The one step afterwards lets it start before the test taps
    /// it.
    /// </summary>
    T Prop<T>(Action<T> with) where T : Component, new()
    {
        var node = new Node("prop", _room.Room) { IsOn = false };
        var prop = node.Add<T>();
        with(prop);
        (prop as MyCollButton)?.InitAll();
        node.IsOn = true;
        Theatre.Step();
        return prop;
    }

    /// <summary>
    /// Raises the click event itself instead of sending a finger, so the tests read canClick
    /// separately.
    /// </summary>
    static void Tap(Component prop) => prop.Node.Get<MyCollButton>()!.OnMouseClick.Raise();

    /// <summary>
    /// An animation that has stopped counts as none, so null means that the rig stands still.
    /// </summary>
    string? Playing => _rig.Now is { Speed: > 0 } now ? now.Name : null;

    [Fact]
    public void In_order_begins_with_the_second_and_waits_for_each_to_end()
    {
        var prop = Prop<PlayAnimRandomReturn_Click>(prop => (prop.skAnim, prop.animNames) = (_rig, ["sway", "hop", "rattle"]));
        // The list starts at index 1 and wraps round: hop, rattle, sway, then hop again. At the
        // head of each round the rig must be still, which shows that the earlier animation has
        // ended.
        foreach (var expected in new[] { "hop", "rattle", "sway", "hop" })
        {
            Assert.Null(Playing);
            Tap(prop);
            Assert.Equal((expected, false), (Playing, prop.canClick));
            Theatre.Play(2);
            Assert.True(prop.canClick);
        }
    }

    [Fact]
    public void At_random_the_same_never_comes_twice_and_goes_on_until_the_next_tap()
    {
        var prop = Prop<PlayAnimRandom_Click>(prop => (prop.skAnim, prop.animNames, prop.isPlayInOrder) = (_rig, ["sway", "hop", "rattle"], false));
        // Begins with the first name, so the very first tap is also required to choose another
        // one.
        var last = "sway";
        for (var i = 0; i < 30; i++)
        {
            Tap(prop);
            // The arguments are evaluated from left to right: the old name is read first, then
            // last takes the new one, so each round compares two neighbouring taps.
            Assert.NotEqual(last, last = Playing!);
        }
        Theatre.Play(5);
        Assert.Equal(last, Playing);
    }

    [Fact]
    public void By_itself_it_plays_as_often_as_it_was_told()
    {
        var plays = 0;
        var prop = Prop<PlayAnimRandomTime>(prop => (prop.skAnim, prop.animNames, prop.randomPlay, prop.loopsTimes) = (_rig, ["hop"], true, 2));
        prop.onTargetAnimPlay += () => plays++;
        // Nothing may play in the first 3.9 seconds. The 40 that follow are ample for both plays,
        // and the count must then stop at two with the rig at rest.
        Theatre.Play(3.9f);
        Assert.Equal(0, plays);
        Theatre.Play(40);
        Assert.Equal((2, null), (plays, Playing));
    }

    [Fact]
    public void Forwards_and_back_from_where_it_stands()
    {
        var thing = _room.Make<Toys>("things/block_sun", 2);
        var prop = thing.Node.Add<PlayDBAnimFB>();
        (prop.skAnim, prop.animName) = (_rig, "sway");
        Theatre.Step();
        thing.MyOnTouchClick.Raise();
        Theatre.Play(0.5f);
        // This touch comes in the middle of the movement and must neither turn it round nor end
        // it. Only the touch after the end runs it backwards, starting from its full length.
        thing.MyOnTouchClick.Raise();
        Assert.False(prop.isPlayDone || _rig.Now!.IsBackwards);
        Theatre.Play(2);
        thing.MyOnTouchClick.Raise();
        Assert.True(_rig.Now!.IsBackwards && _rig.Now.Time == _rig.Now.Length);
    }

    /// Closed in the meantime, or a second tap would darken the room once more.
    [Fact]
    public void A_flower_lamp_is_switched_once_while_it_moves()
    {
        var lamp = Prop<OpenLightDB>(lamp =>
        {
            (lamp.toCloseName, lamp.toOpenName, lamp.openedName) = ("hop", "rattle", "sway");
            lamp.Node.Add<MyCollButton>().InitAll();
            _rig.Node.SetParent(lamp.Node);
        });
        var button = lamp.Node.Get<MyCollButton>()!;
        Tap(lamp);
        Assert.Equal((false, false, "hop"), (lamp.isOpen, button.canClick, Playing));
        // Closing the lamp sets the fade to 0.05 at once, while the movement still runs; opening
        // it later brings the fade back to 0.
        Assert.Equal(0.05f, MyGlobalLight.Instance.endFade);
        Theatre.Play(1);
        Assert.True(button.canClick);
        Tap(lamp);
        Theatre.Play(1);
        Assert.Equal((true, "sway", 0f), (lamp.isOpen, Playing, MyGlobalLight.Instance.endFade));
    }
}
