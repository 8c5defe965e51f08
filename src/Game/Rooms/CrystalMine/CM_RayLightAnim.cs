using Mossmere.Stage;

namespace Mossmere.Game;

/// Rays of light that shimmer, each in its own time.
public sealed class CM_RayLightAnim : Component
{
    const float Faint = 0.4f;

    protected override void OnFirstFrame()
    {
        foreach (var ray in Node.GetAllBelow<Sprite>())
        {
            ray.Alpha = Chance.Between(Faint, 1);
            ray.FadeTo(1, (1 - ray.Alpha) * 2).With(Ease.InOutSine)
                .OnComplete(() => ray.FadeTo(Faint, Chance.Between(1.5f, 2)).Sway());
        }
    }
}
