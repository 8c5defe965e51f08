namespace Mossmere.Stage;

/// The root of an interface: a 1920x1080 frame at scale 0.01 before its camera. Off = neither drawn nor touched.
public sealed class Canvas : Component
{
    /// Canvases with a higher order lie in front.
    public int Order { get; set; }
}
