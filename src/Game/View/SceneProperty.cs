using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The two cameras, and how much of the world the child sees.
public sealed class SceneProperty : SceneSingleton<SceneProperty>
{
    /// What belongs to the interface is on this layer; only the interface camera shows it.
    public const int UiLayer = 5;

    Camera? _uiCam;
    Vector2 _half;

    public Camera MainCam => Camera.Main;

    /// Rides on the main camera.
    public Camera uiCam => _uiCam is { IsGone: false } ? _uiCam
        : _uiCam = MainCam.Node.GetOfChildren<Camera>().FirstOrDefault() ?? MainCam;

    public Vector3 camPos => MainCam.Node.Position;

    /// Half the visible width in units. Measured once.
    public float HalfScreenWidth_World => Half.X;
    public float HalfScreenHeight_World => Half.Y;

    Vector2 Half => _half.X > 0 ? _half : _half = new(MainCam.HalfWidth, MainCam.HalfHeight);
}
