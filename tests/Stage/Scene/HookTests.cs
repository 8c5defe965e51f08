/*
 * Checks which hooks a component hears, in what order, and how nodes are copied, removed and
 * hidden. Witness writes its node's name and the hook into the static _seen; Witnessed makes a
 * node with one, and Taken hands over the notes so far and empties the list. A test changes nodes,
 * passes frames with Theatre.Step, and compares the whole list, so an extra call fails it as much
 * as a missing one. The constructor empties _seen first, since it outlives each test.
 */
namespace Mossmere.Stage.Tests;

public sealed class HookTests : IDisposable
{
    static readonly List<string> _seen = [];

    public HookTests()
    {
        _seen.Clear();
        Theatre.Open(new("", ""));
    }

    public void Dispose() => Theatre.Close();

    public sealed class Witness : Component
    {
        /// <summary>
        /// Other and Friends hold references that a copy has to turn towards its own parts; Enabled
        /// is a handler that must not come along.
        /// </summary>
        public Node? Other;
        public List<Witness> Friends { get; } = [];
        public Action? Enabled;
        void Note(string hook) => _seen.Add($"{Node.Name} {hook}");
        protected override void OnCreated() => Note("created");
        /// <summary>
        /// The note is written before the handler is called, so whatever the handler adds comes
        /// after it.
        /// </summary>
        protected override void OnEnabled() { Note("enabled"); Enabled?.Invoke(); }
        protected override void OnDisabled() => Note("disabled");
        protected override void OnFirstFrame() => Note("first");
        protected override void OnFrame() => Note("frame");
        protected override void OnLate() => Note("late");
        protected override void OnRemoved() => Note("removed");
    }

    public sealed class Saver : Component
    {
        protected override void OnQuit() => _seen.Add("saved");
    }

    static Node Witnessed(string name, Node? parent = null)
    {
        var node = new Node(name, parent);
        node.Add<Witness>();
        return node;
    }

    static List<string> Taken()
    {
        // The list is copied out first, as clearing it would empty the result as well.
        var seen = _seen.ToList();
        _seen.Clear();
        return seen;
    }

    [Fact]
    public void A_copy_keeps_names_and_points_at_its_own_parts()
    {
        var outside = new Node("outside");
        var table = Node.Prototype("table");
        var leg = Node.Prototype("leg", table);
        table.Add(new Witness { Other = leg });
        leg.Add(new Witness { Other = outside });
        table.Get<Witness>()!.Friends.Add(leg.Get<Witness>()!);
        table.Get<Witness>()!.Enabled = () => _seen.Add("a handler came along");

        var copy = table.Copy(position: new(3, 2, 1));
        // These are the copy's notes alone: the prototypes heard no hook, and the handler was not
        // copied. The whole tree is created before any part of it is enabled.
        Assert.Equal(["table created", "leg created", "table enabled", "leg enabled"], Taken());
        Assert.Equal(("table", 3), (copy.Name, copy.Position.X));
        var copiedLeg = copy.Child("leg")!;
        Assert.NotSame(leg, copiedLeg);
        // References to something inside the copied tree lead to its copy, also within a list; the
        // one to outside still leads to the same node.
        Assert.Same(copiedLeg, copy.Get<Witness>()!.Other);
        Assert.Same(copiedLeg.Get<Witness>(), Assert.Single(copy.Get<Witness>()!.Friends));
        Assert.Same(outside, copiedLeg.Get<Witness>()!.Other);
        Theatre.Step();
        // Each hook goes through all nodes, parents first, before the next hook begins.
        Assert.Equal(["table first", "leg first", "table frame", "leg frame", "table late", "leg late"], Taken());
    }

    [Fact]
    public void Of_a_removed_parent_what_was_hung_elsewhere_in_the_same_frame_lives()
    {
        var parent = Witnessed("parent");
        var saved = Witnessed("saved", parent);
        var lost = Witnessed("lost", parent);
        Theatre.Step();
        Taken();
        parent.Remove();
        Assert.True(parent.IsGone);
        Assert.DoesNotContain(parent, Scene.Roots);
        // The parent is gone at once, but its children are taken only at the end of the frame,
        // which leaves time to hang one elsewhere.
        Assert.False(lost.IsGone);
        saved.SetParent(null);
        Theatre.Step();
        // The removed parent gets no more frames, while the lost child still gets this one. Then
        // each is disabled and removed in turn, the parent first.
        Assert.Equal(["saved frame", "lost frame", "saved late", "lost late",
            "parent disabled", "parent removed", "lost disabled", "lost removed"], Taken());
        Assert.True(lost.IsGone);
        Assert.False(saved.IsGone);
    }

    [Fact]
    public void Enabled_and_disabled_tell_only_real_changes()
    {
        var parent = Witnessed("parent");
        var child = Witnessed("child", parent);
        Taken();
        child.IsOn = false;
        parent.IsOn = false;
        // Switched on under a hidden parent the child still isn't shown, so nothing is told.
        child.IsOn = true;
        Assert.Equal(["child disabled", "parent disabled"], Taken());
        // The component's own switch counts beside the node's: showing the parent again leaves
        // this witness silent until it is switched on itself.
        child.Get<Witness>()!.IsOn = false;
        parent.IsOn = true;
        Assert.Equal(["parent enabled"], Taken());
        child.Get<Witness>()!.IsOn = true;
        Assert.Equal(["child enabled"], Taken());
    }

    [Fact]
    public void When_a_parent_is_told_it_is_shown_its_children_are_shown_too()
    {
        var parent = Witnessed("parent");
        var child = new Node("child", parent);
        parent.IsOn = false;
        bool? wasActive = null;
        // The handler looks at the child while the parent is being told, so the whole tree must be
        // marked as shown before the first hook runs.
        parent.Get<Witness>()!.Enabled = () => wasActive = child.IsActive;
        parent.IsOn = true;
        Assert.True(wasActive);
    }

    [Fact]
    public void One_that_starts_hidden_gets_its_first_frame_when_it_is_shown()
    {
        var node = Witnessed("late riser");
        // Hidden before any frame has passed, it has had only created and enabled. The first frame
        // is put off, not lost.
        node.IsOn = false;
        Theatre.Step();
        Taken();
        node.IsOn = true;
        Theatre.Step();
        Assert.Equal(["late riser enabled", "late riser first", "late riser frame", "late riser late"], Taken());
    }

    [Fact]
    public void The_end_of_the_program_reaches_whoever_has_something_to_save()
    {
        new Node("room").Add<Saver>();
        // Dispose closes the theatre once more after this, so Close has to bear a second call.
        Theatre.Close();
        Assert.Contains("saved", _seen);
    }

    [Fact]
    public void A_likeness_shows_the_same_and_does_nothing()
    {
        var apple = Witnessed("apple");
        apple.LocalScale = new(2, 2, 1);
        apple.Add(new Sprite { Picture = "food/apple", Tint = Color.Clear });
        Taken();
        // Only what is seen is taken over: the sprite with its picture and tint, and the node's
        // scale, but no Witness. Both steps would bring out the hooks of a copied one.
        var likeness = apple.Likeness(new Node("frame"));
        Theatre.Step();
        likeness.Remove();
        Theatre.Step();
        Assert.DoesNotContain("apple created", Taken());
        // The likeness can still be asked for its parts after it was removed. The clear tint gives
        // the alpha of 0.
        var picture = Assert.IsType<Sprite>(Assert.Single(likeness.Components));
        Assert.Equal(("food/apple", 0, 2), (picture.Picture, picture.Alpha, likeness.LocalScale.X));
    }
}
