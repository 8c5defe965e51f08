namespace Mossmere.Stage;

public enum AssetKind { Picture, Sound, Rig, Template, Text }

/// The text, or every text of the list, is the address of an asset; the workshop finds those that lead nowhere.
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NamesAttribute(AssetKind kind) : Attribute
{
    public AssetKind Kind { get; } = kind;
}

/// Something that every template with a component of this class must have.
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public abstract class NeedsAttribute : Attribute
{
    /// What is missing, or null.
    public abstract string? Missing(Component component);
}

/// An object somewhere below.
public sealed class NeedsChildAttribute(string path) : NeedsAttribute
{
    public override string? Missing(Component component) => component.Node.FindChild(path) is null ? $"no child `{path}`" : null;
}

/// A component on the object itself or below.
public sealed class NeedsComponentAttribute(Type type) : NeedsAttribute
{
    public override string? Missing(Component component) =>
        component.Node.GetAllBelow<Component>(inactiveToo: true).Exists(type.IsInstanceOfType) ? null : $"no {type.Name}";
}

/// A sound that its code plays by address.
public sealed class NeedsSoundAttribute(string address) : NeedsAttribute
{
    public override string? Missing(Component component) => Sounds.Exists(address) ? null : $"no sound `{address}`";
}

/// An animation that its code plays on the nearest rig, on the object itself or below.
public sealed class NeedsAnimationAttribute(string name) : NeedsAttribute
{
    public override string? Missing(Component component) =>
        component.Node.GetBelow<Rig>(inactiveToo: true) is { } rig && rig.Names.Contains(name) ? null : $"no animation `{name}`";
}

/// A `call` in the animations of a rig on the object itself or below, for which its code waits.
public sealed class NeedsCallAttribute(string name) : NeedsAttribute
{
    public override string? Missing(Component component) =>
        component.Node.GetAllBelow<Rig>(inactiveToo: true).Exists(rig => rig.Calls.Contains(name)) ? null : $"no animation calls `{name}`";
}
