namespace Mossmere.Stage;

/// The object goes where a bone of a rig goes; containers, buttons and groups hang on it.
public sealed class BoneFollower : Component
{
    public string Bone { get; set; } = "";
    /// None = the nearest one above.
    public Rig? Rig { get; set; }

    protected internal override void OnEnabled()
    {
        Rigs.Followers.Add(this);
        Follow();
    }

    protected internal override void OnDisabled() => Rigs.Followers.Remove(this);

    internal void Follow()
    {
        if ((Rig ??= Node.GetAbove<Rig>()) is { IsGone: false } rig && rig.BonePlane(Bone) is { } plane)
            Node.WorldPose = Node.WorldPose with { Plane = plane };
    }
}
