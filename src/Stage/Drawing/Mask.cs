namespace Mossmere.Stage;

/// The shape of this object's own picture; drawables with a MaskUse show only inside, or only outside, all masks together.
public sealed class Mask : Component
{
    public string Picture { get; set; } = "";
}
