using System.Numerics;

namespace Mossmere.Stage;

/// Looks at the scene. The logical screen is 1920x1080 pixels, whatever the window's size.
public sealed class Camera : Component
{
    public const float ScreenWidth = 1920, ScreenHeight = 1080;

    /// All that are active, those drawn first first.
    static readonly List<Camera> _all = [];
    static Camera? _main;

    /// The first active one that fills no lens.
    public static Camera Main
    {
        get
        {
            Camera? first = null;
            foreach (var camera in _all)
                if (camera.Lens is null && (first is null || camera.Node.Number < first.Node.Number)) first = camera;
            return _main = first ?? _main ?? throw new InvalidOperationException("the scene has no camera");
        }
    }

    internal static IReadOnlyList<Camera> All => _all;

    /// Half the visible height in units; half the width is 9.6 when this is 5.4.
    public float HalfHeight { get; set; } = 5.4f;
    public float HalfWidth => HalfHeight * ScreenWidth / ScreenHeight;
    /// Cameras with a higher depth draw later, in front.
    public int Depth
    {
        get;
        set
        {
            field = value;
            Sort();
        }
    }
    /// One bit a layer.
    public int LayerMask { get; set; } = -1;
    /// Part of the screen, 0 to 1.
    public Bounds Viewport { get; set; } = new(Vector2.Zero, Vector2.One);
    /// Draws into the round glass of this lens instead of the screen.
    public Lens? Lens { get; set; }

    public Vector2 ScreenToWorld(Vector2 screen) =>
        Matrix3x2.Invert(ToScreen, out var back) ? Vector2.Transform(screen, back) : Node.Position.Flat();

    public Vector2 WorldToScreen(Vector2 world) => Vector2.Transform(world, ToScreen);

    /// Shows nothing for now, behind a loading screen, nor does any lens.
    internal bool IsCovered => LayerMask == 0 || Lens is not null && Main.IsCovered;
    internal bool Shows(int layer) => (LayerMask >> layer & 1) != 0;

    /// What is in view, in the world.
    internal Bounds View => Bounds.Around(Node.Position.Flat(), new(2 * HalfWidth, 2 * HalfHeight));

    /// From the world to logical screen pixels, y up.
    internal Matrix3x2 ToScreen
    {
        get
        {
            var size = new Vector2(ScreenWidth, ScreenHeight);
            var scale = size * Viewport.Size / (2 * new Vector2(HalfWidth, HalfHeight));
            return Matrix3x2.CreateTranslation(-Node.Position.Flat()) * Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(Viewport.Centre * size);
        }
    }

    /// The frontmost that shows an object's layer on the screen.
    public static Camera? Of(Node node)
    {
        for (var i = _all.Count - 1; i >= 0; i--)
            if (_all[i].Lens is null && _all[i].Shows(node.Layer)) return _all[i];
        return null;
    }

    protected internal override void OnEnabled()
    {
        _all.Add(this);
        Sort();
    }

    protected internal override void OnDisabled() => _all.Remove(this);

    static void Sort() => _all.Sort(static (one, other) => one.Depth != other.Depth ? one.Depth.CompareTo(other.Depth) : one.Node.Number.CompareTo(other.Node.Number));
}
