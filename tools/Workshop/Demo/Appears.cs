/*
 * Remembers the scale and alpha it finds on being enabled, sets both to their starting values and
 * tweens back to what it found.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// Grows or fades in whenever it is shown.
public sealed class Appears : Component
{
    public float FromScale { get; set; } = 1;
    public float Seconds { get; set; } = 0.35f;

    protected override void OnEnabled()
    {
        if (FromScale != 1)
        {
            var scale = Node.LocalScale;
            Node.LocalScale = scale * new Vector3(FromScale, FromScale, 1);
            Node.ScaleTo(scale, Seconds).With(Ease.OutBack);
        }
        // Without a Drawable on the node only the growing is left.
        if (Node.Get<Drawable>() is not { } picture) return;
        var alpha = picture.Alpha;
        picture.Alpha = 0;
        picture.FadeTo(alpha, Seconds);
    }
}
