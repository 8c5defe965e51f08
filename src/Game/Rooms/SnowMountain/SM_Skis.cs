/*
 * Adds a voice to the touch; SM_SkiingVessel tilts goods of this type along its slope.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// Somebody can ride on it.
[NeedsComponent(typeof(Collider))]
public sealed class SM_Skis : Toys
{
    public override void TouchDown()
    {
        base.TouchDown();
        AudioManager.Instance.PlayVoice_limitTimes(SoundType.c_clickSkis);
    }
}
