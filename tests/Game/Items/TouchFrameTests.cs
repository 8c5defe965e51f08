/*
 * Plays fingers on small boxes and on real things, and checks who is told of them, in which order,
 * and that nothing stays counted as pressed. Item and Button build boxes whose events write into
 * one shared list; Play turns a short script into finger input with a frame after each step; Heard
 * reads the list and empties it. Expected strings therefore cover what happened since the last
 * Heard. Other tests look at FingerID instead, where -1 means that no finger holds the thing.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// Who hears what of a finger, and in which order.
public sealed class TouchFrameTests : IDisposable
{
    readonly Playroom _room = new();
    /// <summary>
    /// Handlers append in the order they are called, which makes the order of events itself
    /// something to compare.
    /// </summary>
    readonly List<string> _heard = [];

    public void Dispose() => _room.Dispose();

    /// <summary>
    /// Reading also clears, so a test can call this for nothing but to forget what its preparation
    /// caused.
    /// </summary>
    string Heard()
    {
        var told = string.Join(" ", _heard);
        _heard.Clear();
        return told;
    }

    TouchItem Item(string name, Vector2 at, int order = 0) => Wire(new TouchItem { canMove = true }, name, at, order);

    T Wire<T>(T item, string name, Vector2 at, int order) where T : TouchItem
    {
        // The log handlers are attached here, before any a test adds, so a thing's own event is
        // written down before the test's handler acts on it.
        Box(name, at, order).Add(item);
        item.MyOnTouchDown += () => _heard.Add($"{name}:down");
        item.MyOnTouchUp += () => _heard.Add($"{name}:up");
        item.MyOnTouchClick += () => _heard.Add($"{name}:click");
        return item;
    }

    /// <summary>
    /// A button logs down and click but no up, so a press that does not count shows as a lone down.
    /// </summary>
    MyCollButton Button(string name, Vector2 at, int order)
    {
        var button = Box(name, at, order).Add<MyCollButton>();
        button.InitAll();
        button.OnMouseDown_ += () => _heard.Add($"{name}:down");
        button.OnMouseClick += () => _heard.Add($"{name}:click");
        return button;
    }

    /// <summary>
    /// The box is one unit wide and high, so it reaches 0.5 to each side of its place. All of them
    /// lie at z 0, and Order alone puts one before another.
    /// </summary>
    Node Box(string name, Vector2 at, int order)
    {
        var node = new Node(name, _room.Room) { LocalPosition = at.At(0) };
        node.Add(new Patch { Order = order });
        node.Add(new BoxCollider { Size = Vector2.One });
        return node;
    }

    /// Steps of one finger each: "1+0,0" = finger 1 comes down there, "1>2,0" = goes there, "1-" = goes up, "." = a frame passes.
    static void Play(string steps)
    {
        foreach (var step in steps.Split(' '))
        {
            // The finger is a single digit and the point starts at the third character: "1>2,0"
            // gives finger 1 and "2,0". A step of two characters, such as "1-", has no point. A
            // lone "." matches none of the branches and just lets the frame pass.
            var (finger, point) = (step[0] - '0', step.Length > 2 ? Screen(step[2..]) : default);
            if (step[1..].StartsWith('+')) Fingers.Press(finger, point);
            else if (step[1..].StartsWith('>')) Fingers.Move(finger, point);
            else if (step[1..].StartsWith('-')) Fingers.Release(finger);
            Theatre.Step();
        }
    }

    static Vector2 Screen(string world)
    {
        var parts = world.Split(',');
        return Camera.Main.WorldToScreen(new(Templates.Number(parts[0]), Templates.Number(parts[1])));
    }

    /// <summary>
    /// Rounded to three decimals, since the way over the screen and back need not give the exact
    /// number.
    /// </summary>
    static (float, float) At(TouchItem item) => (MathF.Round(item.pos.X, 3), MathF.Round(item.pos.Y, 3));

    /// <summary>
    /// A button keeps its click up to a move of about 0.3 units: gong clicks at -2.71, 0.29 away,
    /// and no longer at -2.69, though the finger is still inside its box. A thing behind a button
    /// hears down when the finger moves on, and then up without a click. On a tap it gets the click
    /// alone.
    /// </summary>
    [Theory]
    [InlineData("0+0,0 0-", "toy:down toy:up toy:click")]
    [InlineData("0+0,0 0>1,0 0-", "toy:down toy:up")]
    [InlineData("0+3,0 0-", "bell:down bell:click lamp:click")] // a tap works the button and leaves the thing behind it
    [InlineData("0+3,0 0>3.1,0 0>4,0 0-", "bell:down lamp:down lamp:up")]
    [InlineData("0+-3,0 0>-2.71,0 0-", "gong:down gong:click")]
    [InlineData("0+-3,0 0>-2.69,0 0-", "gong:down")]
    [InlineData("0+6,0 0-", "")] // neither is ready
    [InlineData("0+9,0 0-", "puppet:down")] // the wall behind it does not answer for it
    [InlineData("0+0,0 1+0.2,0 0- 1-", "toy:down toy:up toy:click")] // two fingers on one thing
    [InlineData("0+0,0 1+3,0 1>3.5,0 0- 1-", "toy:down bell:down lamp:down toy:up toy:click lamp:up")]
    public void A_finger_plays(string steps, string heard)
    {
        Item("toy", new(0, 0));
        Item("lamp", new(3, 0));
        Button("bell", new(3, 0), 1);
        Button("gong", new(-3, 0), 1);
        Item("stuck", new(6, 0)).SetCanTouch(false);
        Button("mute", new(6, 0), 1).canClick = false;
        Button("wall", new(9, 0), 0);
        // A busy button still hears down but gives no click. It also keeps the finger from the
        // wall, which has the lower order.
        Button("puppet", new(9, 0), 1).SetBusy(true);
        Play(steps);
        Assert.Equal(heard, Heard());
        // Whatever the script was, no finger and no pressed thing or button may be left over.
        Assert.Equal((0, 0, 0), (TouchFrame.Instance.fingerCount, TouchFrame.Instance.pressedTouchItems.Count, TouchFrame.Instance.pressedCollBtn.Count));
    }

    /// A parasol has a wide box and a thin pole. Beside the pole the finger means what is seen there; what lies at the pole itself is behind it.
    [Theory]
    [InlineData(0.7f, true), InlineData(0.14f, true), InlineData(0, false)]
    public void What_is_seen_through_a_thing_is_taken(float beside, bool isTaken)
    {
        // The smaller z is nearer, so the parasol at -4 lies before the apple at -3.9. The finger
        // goes to the middle of the apple, and the parasol's box alone must not win it.
        var parasol = _room.Make<Goods>("things/parasol", 0, -4);
        var apple = _room.Make<Goods>("food/apple", beside, -3.9f);
        Fingers.Press(0, Camera.Main.WorldToScreen(apple.this_Coll2D!.Bounds.Centre));
        Theatre.Step();
        Assert.Equal((isTaken, !isTaken), (apple.FingerID == 0, parasol.FingerID == 0));
    }

    /// A finger is wider than a marble.
    [Fact]
    public void Beside_a_marble_before_a_cushion_the_marble_is_taken()
    {
        var (cushion, marble) = (_room.Make<Goods>("things/rose_cushion", 0, -4), _room.Make<Goods>("things/red_marble", 0, -4.1f));
        marble.pos = cushion.this_Coll2D!.Bounds.Centre.At(-4.1f);
        // The finger comes down 0.05 to the right of what is seen of the marble, where there is
        // only cushion, and the marble still gets it.
        Fingers.Press(0, Camera.Main.WorldToScreen(new(marble.SeenBox.Max.X + 0.05f, marble.SeenBox.Centre.Y)));
        Theatre.Step();
        Assert.Equal((0, -1), (marble.FingerID, cushion.FingerID));
    }

    [Fact]
    public void A_thing_gives_its_finger_to_what_it_made()
    {
        var (box, puppet) = (Item("box", new(0, 0)), Item("puppet", new(5, 3)));
        box.MyOnTouchDown += () =>
        {
            // The finger is handed on before the box gives it up, because its number is read from
            // the box. The box then hears up without a click, and one finger stays counted
            // throughout.
            TouchFrame.Instance.AddTouchItem_Down(puppet, box.FingerID);
            TouchFrame.Instance.RemoveTouchItem_Up(box, true);
        };
        Play("0+0,0 0>2,1");
        Assert.Equal(("box:down puppet:down box:up", 1), (Heard(), TouchFrame.Instance.fingerCount));
        // The puppet comes from (5, 3) to the finger itself, while the box stays where it was.
        Assert.Equal(((2f, 1f), (0f, 0f)), (At(puppet), At(box)));
        Play("0-");
        Assert.Equal(("puppet:up", 0), (Heard(), TouchFrame.Instance.fingerCount));
    }

    [Fact]
    public void A_handler_may_let_everything_go()
    {
        var (one, two) = (Item("one", new(0, 0)), Item("two", new(3, 0)));
        Button("bell", new(6, 0), 1);
        Item("shy", new(6, 0));
        // Runs inside the event that tells two of its release, while the other fingers are still
        // down. So one is let go between the up and the click of two.
        two.MyOnTouchUp += TouchFrame.Instance.ForceUpAllFinger;
        Play("0+0,0 2+6,0 1+3,0");
        Heard();
        Play("1- 0>1,0 0- 2>7,0 2-");
        // What waited for its finger to move was never pressed, and is left alone.
        Assert.Equal("two:up one:up two:click", Heard());
        // The later move of finger 0 no longer reaches one, which has stayed at its place without
        // a finger.
        Assert.Equal(((0f, 0f), -1), (At(one), one.FingerID));
    }

    [Fact]
    public void A_lost_focus_lets_go_when_no_finger_is_left()
    {
        Item("toy", new(0, 0));
        Play("0+0,0 0>1,0");
        Heard();
        // No finger is lifted here. The toy must get its up all the same, though a little time may
        // pass first.
        Fingers.CancelAll();
        Theatre.Play(0.05f);
        Assert.Equal(("toy:up", 0), (Heard(), TouchFrame.Instance.fingerCount));
    }

    /// A thing that is taken away under the finger leaves nothing counted.
    [Fact]
    public void What_is_gone_is_not_held()
    {
        var toy = _room.Make<Toys>("things/rag_doll", 0, -4);
        _room.Press(toy);
        // The toy goes while the finger is still on it, so the release that follows finds nothing
        // there and must neither fail nor leave a count behind.
        SpawnManager.Instance.MyDestory(toy, isReal: false);
        _room.LetGo();
        Assert.Equal(0, TouchFrame.Instance.fingerCount);
        Assert.Empty(_room.Errors);
    }
}
