using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Which part of the screen the cameras fill, so that nothing lies under the notch of a device. All are parts of the screen, 0 to 1.
public sealed class NotchScreen : SceneSingleton<NotchScreen>
{
    Bounds _landScapeLeftRect, _landScapeRightRect;

    /// What no notch covers, in pixels of the screen. A window's picture never reaches under one.
    public Bounds safeArea = new(Vector2.Zero, new(Camera.ScreenWidth, Camera.ScreenHeight));
    /// The device was turned; with the part that is free now.
    public Action<Bounds>? onScreenRotate;
    public Bounds nowCamRect { get; private set; }

    /// With the notch at the left or at the right. Measured once.
    public Bounds LandScapeLeftRect => _landScapeLeftRect != default ? _landScapeLeftRect
        : _landScapeLeftRect = new(new(safeArea.Min.X / Camera.ScreenWidth, 0), Vector2.One);
    public Bounds LandScapeRightRect => _landScapeRightRect != default ? _landScapeRightRect
        : _landScapeRightRect = new(Vector2.Zero, new(safeArea.Max.X / Camera.ScreenWidth, 1));

    public override void Init() => nowCamRect = new(Vector2.Zero, Vector2.One);
}

/// Its camera leaves out what lies under a notch; that stays black.
[NeedsComponent(typeof(Camera))]
public sealed class NotchScreen_Cam : Component
{
    Camera? cam;
    NotchScreen? _screen;

    protected override void OnFirstFrame()
    {
        (cam, _screen) = (Node.Get<Camera>()!, NotchScreen.Instance);
        Fill(_screen.nowCamRect);
        _screen.onScreenRotate += Fill;
    }

    protected override void OnRemoved() => _screen?.onScreenRotate -= Fill;

    void Fill(Bounds part) => cam!.Viewport = part;
}
