/*
 * Ends in two steps: after the delay the particles are stopped, and FadingTime later the effect is
 * given back.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// A light that fades out instead of vanishing.
public sealed class Effect_CmLight01 : Effect
{
    const float FadingTime = 5;

    public override void DelayDestroy(DestroyType destroyType, float delayTime)
    {
        (this.destroyType, this.delayTime) = (destroyType, delayTime);
        EndLater(delayTime, () =>
        {
            Particles.StopAll(Node);
            // Reuses the base's one timer, so OnCollect cancels the fade too.
            EndLater(FadingTime, End);
        });
    }
}
