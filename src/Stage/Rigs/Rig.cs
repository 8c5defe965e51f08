namespace Mossmere.Stage;

/// One play of an animation.
public sealed class RigPlay
{
    public string Name => throw new NotImplementedException();
    public bool Loops => throw new NotImplementedException();
    public float Length => throw new NotImplementedException();
    public float Time { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    /// 0 holds the pose.
    public float Speed { get; set; } = 1;
    /// At every end and at every turn of a loop; never when interrupted.
    public Action<RigPlay>? Completed;
}

/// A figure of bones with pictures on them, moved by animations. Halted while inactive, it goes on where it was.
public sealed class Rig : Drawable
{
    /// Address of the rig's file.
    public string File { get; set; } = "";
    /// Played whenever it is shown anew and nothing else is.
    public string First { get; set; } = "";
    public float Blend { get; set; } = 0.1f;
    public bool Halted { get; set; }

    public IReadOnlyList<string> Names => throw new NotImplementedException();
    public RigPlay? Now => throw new NotImplementedException();
    public Action<RigPlay>? Completed;

    /// Logs and gives none when there is no such animation. Without a blend time the rig's own is used; 0 = cut.
    public RigPlay? Play(string name, bool loop = false, float? blend = null, bool backwards = false) => throw new NotImplementedException();
    public RigPlay? Queue(string name, bool loop = false, float? blend = null) => throw new NotImplementedException();
    public void SetUpPose() => throw new NotImplementedException();

    /// An object that follows a bone; whatever hangs on it goes along.
    public Node Follower(string bone) => throw new NotImplementedException();
    /// While the object is active its turn drives the bone.
    public void Drive(string bone, Node? by) => throw new NotImplementedException();
    /// Another picture in a slot; null empties it.
    public void SetPicture(string slot, string? picture) => throw new NotImplementedException();

    public override Bounds Bounds => throw new NotImplementedException();
    protected internal override void Draw(Brush brush) => throw new NotImplementedException();
}
