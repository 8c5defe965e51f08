using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Small services that everybody uses: what part of the interface is hit, and the click.
public sealed partial class DontDestory
{
    const string IgnoreUI = "IgnoreUI";

    /// Always the English texts, pictures and voices.
    public bool Iszh => false;

    public float HalfScreenWidth_World => SceneProperty.Instance.HalfScreenWidth_World;

    /// Elements with IgnoreUI in their name do not count.
    public static bool IsPointerHitUI(Vector2 mousePosition) => Interface.At(mousePosition).Exists(hit => !hit.Name.Contains(IgnoreUI));
    public static bool IsPointerHitUI(float x, float y) => IsPointerHitUI(new Vector2(x, y));

    /// Whether anything but these objects is hit; what hangs below them counts.
    public static bool IsPointerHitUI(Vector2 mousePosition, Node[] ignoreTarget) => Interface.At(mousePosition).Exists(hit => !ignoreTarget.Contains(hit));

    /// Whether an element is hit in the one and outside the other; none = any.
    public static bool IsPointerHitUI(Vector2 mousePosition, Node? hitParUI, Node? ignoreParUI) => Interface.At(mousePosition)
        .Exists(hit => (ignoreParUI is null || !hit.IsInside(ignoreParUI)) && (hitParUI is null || hit.IsInside(hitParUI)));

    /// All elements hit, front first.
    public static bool IsPointerHitUI(Vector2 mousePosition, out List<Node> hits) => (hits = Interface.At(mousePosition)).Count > 0;

    /// One of four clicks.
    public void PlayClickSound() { }
}
