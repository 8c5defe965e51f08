/*
 * Swaps one sprite between the picture it has at creation and a shut one, in an endless routine.
 */
using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Eyes that blink now and then, sometimes twice.
public sealed class EyeBlink : Component
{
    const float ShutTime = 0.2f;

    public Sprite eye_SR = null!;
    [Names(AssetKind.Picture)] public string closeEye_Spr = "";

    string openEye_Spr = "";

    protected override void OnCreated() => openEye_Spr = eye_SR.Picture;

    protected override void OnEnabled() => Run(Blink());

    IEnumerator Blink()
    {
        while (true)
        {
            // Opening comes first, so eyes disabled while shut don't stay shut when enabled again.
            eye_SR.Picture = openEye_Spr;
            yield return Wait.Seconds(ShutTime);
            // On a 0, one time in four, they shut again after only 0.2 seconds: the double blink.
            if (Chance.Below(4) > 0) yield return Wait.Seconds(Chance.Between(2, 4));
            eye_SR.Picture = closeEye_Spr;
            yield return Wait.Seconds(ShutTime);
        }
    }
}
