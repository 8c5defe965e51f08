using Mossmere.Stage;

namespace Mossmere.Game;

/// What a potion puts over a head. Told its end, it fades out before it goes.
public sealed class FI_BottleEffect : Effect
{
    const float FadingTime = 2.5f;

    public override void DelayDestroy(DestroyType destroyType, float delayTime)
    {
        (this.destroyType, this.delayTime) = (destroyType, delayTime);
        Particles.PlayAll(Node);
        EndLater(delayTime, () =>
        {
            Particles.StopAll(Node);
            EndLater(FadingTime, End);
        });
    }
}
