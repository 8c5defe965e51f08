/*
 * Plays rigs from small text files and checks poses, timing, callbacks and the faults told for bad
 * files. The constructor writes one doll into a temporary folder and opens the theatre on it; Doll
 * puts a rig on a node and notes each completed play in _seen. Follower hangs a node on a bone,
 * which is how tests read where a bone is. Tests play clips, pass time with Theatre.Step or Play,
 * and compare notes, positions or the lines in _faults.
 */
using System.Numerics;

namespace Mossmere.Stage.Tests;

public sealed class RigTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("rigs").FullName;
    readonly List<string> _seen = [];
    readonly LogLines _faults = new();

    public RigTests()
    {
        Directory.CreateDirectory(Path.Combine(_folder, "rigs"));
        // Lengths count in hundredths of a unit with y downwards, and places are measured from the
        // rig, not from the part a part hangs on: the hand at 10 -50 stands 0.1 right and 0.5 up.
        // The arm's last number, 20, is its turn at rest, clockwise, which a node shows as 340.
        Write("doll", """
            part body - 0 0
            part arm  - 10 -100 1 20  on body
            part hand - 10 -50  on arm
            clip idle 1
              sway arm 10 x2
            clip wave 0.5
              tilt arm 90
              call hello at 0.25
            clip up 1
              shift body 0 -100
            """);
        Theatre.Open(new(_folder, _folder));
    }

    public void Dispose()
    {
        // The theatre is closed before its folder is deleted.
        Theatre.Close();
        _faults.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    static Node Follower(Rig rig, string bone)
    {
        var node = new Node(bone, rig.Node);
        node.Add(new BoneFollower { Bone = bone });
        return node;
    }

    void Write(string name, string text) => File.WriteAllText(Path.Combine(_folder, "rigs", name + ".rig"), text);

    Rig Doll(string file = "rigs/doll")
    {
        var rig = new Node("doll").Add<Rig>();
        rig.File = file;
        // The word back tells a backwards play from a forward one of the same clip.
        rig.Completed = play => _seen.Add($"{play.Name}{(play.IsBackwards ? " back" : "")}");
        return rig;
    }

    [Fact]
    public void Completes_at_every_turn_and_never_when_interrupted()
    {
        var rig = Doll();
        var idle = rig.Play("idle", loop: true)!;
        var turns = 0;
        idle.Completed += _ => turns++;
        Theatre.Play(3.5f);
        // Idle lasts one second, so three and a half give three turns. The fourth is cut off by
        // the wave and never reported.
        Assert.Equal(3, turns);
        rig.Play("wave");
        Theatre.Play(0.2f);
        rig.Play("wave", backwards: true);
        rig.Queue("idle", loop: true);
        // The first wave was broken off at 0.2 of its 0.5 seconds and says nothing. The backward
        // one finishes within the 0.6, and the queued idle takes over.
        Theatre.Play(0.6f);
        Assert.Equal(["idle", "idle", "idle", "wave back"], _seen);
        Assert.Equal("idle", rig.Now!.Name);
    }

    [Fact]
    public void A_held_pose_does_not_hold_the_next_play()
    {
        var rig = Doll();
        var held = rig.Play("wave")!;
        held.Speed = 0;
        // Set to its last moment at speed 0, the play holds that pose: being at the end doesn't
        // complete it, nor does time passing.
        held.Time = held.Length;
        Theatre.Play(2);
        Assert.Empty(_seen);
        Assert.Equal(0.5f, held.Time);
        // The same clip played again is a new play at its own speed, so it completes after half a
        // second.
        rig.Play("wave");
        Theatre.Play(0.5f);
        Assert.Equal(["wave"], _seen);
    }

    [Fact]
    public void Hidden_or_halted_it_stands_still_and_then_goes_on_where_it_was()
    {
        var rig = Doll();
        rig.Play("idle");
        Theatre.Play(0.5f);
        rig.Node.IsOn = false;
        Theatre.Play(5);
        rig.Node.IsOn = true;
        rig.Halted = true;
        Theatre.Play(5);
        rig.Halted = false;
        // Half a second was played before the two stops of five seconds. With 0.4 more it is at
        // 0.9 of the one second clip, and the last 0.1 completes it, so neither stop counted.
        Theatre.Play(0.4f);
        Assert.Empty(_seen);
        Theatre.Play(0.1f);
        Assert.Single(_seen);
    }

    [Fact]
    public void What_follows_a_bone_goes_where_the_whole_chain_takes_it()
    {
        var rig = Doll();
        rig.Node.LocalPosition = new(5, 0, 3);
        var hand = Follower(rig, "hand");
        Assert.Equal(new Vector3(5.1f, 0.5f, 3), hand.Position);
        var wave = rig.Play("wave", blend: 0)!;
        Theatre.Step();
        // The arm turned by a quarter around the shoulder, clockwise as pictures count.
        Assert.Equal(4.6f, hand.Position.X, 3);
        // The shoulder is at (0.1, 1) from the rig and the hand hangs 0.5 below it. Turned by a
        // quarter it lies 0.5 to the left at the same height: 5 + 0.1 - 0.5 = 4.6 across and 1 up.
        Assert.Equal(1, hand.Position.Y, 3);
        rig.Called = _seen.Add;
        Theatre.Play(0.4f);
        Assert.Contains("hello", _seen);
    }

    [Fact]
    public void An_object_turns_a_bone_while_it_is_shown()
    {
        var rig = Doll();
        var driver = new Node("LArm", rig.Node) { LocalTurn = 70 };
        // The driver's turn takes the place of the arm's own: 70 shows as 70, not added to the 20
        // at rest. Once the driver is hidden the arm goes back to 340.
        rig.Drive("arm", driver);
        var arm = Follower(rig, "arm");
        Theatre.Step();
        Assert.Equal(70, arm.Turn, 2);
        driver.IsOn = false;
        Theatre.Step();
        Assert.Equal(340, arm.Turn, 2);
    }

    [Fact]
    public void One_pose_goes_over_into_the_next()
    {
        var rig = Doll();
        var body = Follower(rig, "body");
        rig.Play("idle");
        rig.Play("up", blend: 0.5f);
        Theatre.Play(0.25f);
        // Idle leaves the body at 0 and up lifts it by 100 hundredths, so halfway through the
        // blend it stands at 0.5.
        Assert.Equal(0.5f, body.Position.Y, 0.05);
        Theatre.Play(0.3f);
        Assert.Equal(1, body.Position.Y, 3);
        // With no blend the new pose stands whole after one frame.
        rig.Play("idle", blend: 0);
        Theatre.Step();
        Assert.Equal(0, body.Position.Y, 3);
    }

    [Fact]
    public void A_file_builds_on_another_and_changes_what_it_names()
    {
        Write("child", """
            from rigs/doll
            part hand - 10 -40 on arm
            gone body
            clip idle
              bob hand 5 x1
            clip sleep 2
            """);
        var rig = Doll("rigs/child");
        // A clip named again keeps its place among the inherited ones, and a new one comes last.
        Assert.Equal(["idle", "wave", "up", "sleep"], rig.Names);
        Assert.Equal(0.4f, Follower(rig, "hand").Position.Y, 3);
        Assert.Empty(_faults);
    }

    [Theory]
    [InlineData("part a - 0 0\nclip idle 1\n  swaj a 5", "rigs/bad.rig:3: no word `swaj`; did you mean `sway`?")]
    [InlineData("part arm - 0 0\nclip idle 1\n  sway arn 5", "rigs/bad.rig:3: no part `arn`; did you mean `arm`?")]
    [InlineData("part arm - 0 zero", "rigs/bad.rig:1: `zero` is no number")]
    [InlineData("from rigs/dol", "rigs/bad.rig:1: no rig `rigs/dol`; did you mean `rigs/doll`?")]
    public void A_fault_is_named_with_its_place(string text, string fault)
    {
        Write("bad", text);
        var rig = Doll("rigs/bad");
        Assert.Null(rig.Play("idle"));
        Theatre.Step();
        // Play gives null for a rig that can't be read, and the fault is told once although both
        // Play and a frame went by.
        Assert.Equal(fault, Assert.Single(_faults));
    }

    [Fact]
    public void A_running_rig_allocates_nothing()
    {
        var rig = Doll();
        // The handler set by Doll builds a string and grows a list at each turn, which would count
        // against the rig. The sixty frames measured are a whole round of the looped idle.
        rig.Completed = null;
        Follower(rig, "hand");
        rig.Play("idle", loop: true);
        Theatre.Play(1);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 60; i++) Theatre.Step();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }
}
