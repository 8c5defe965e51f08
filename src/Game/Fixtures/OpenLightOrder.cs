/*
 * Switches the lights in array order through one coroutine, on the first frame with a spacing of
 * zero and after a tap with the set one. The button is busy while it runs, so a tap can't start a
 * second run across the first.
 */
using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A chain of lights that go on and off one after another.
public sealed class OpenLightOrder : MyCollButton
{
    public bool isLighting = true;
    /// Seconds between two lights.
    public float spacing = 0.2f;
    public Node[] lightObjs = [];

    protected override void OnFirstFrame()
    {
        Run(OpenCloseLight(isLighting, 0));
        OnMouseClick += Switch;
    }

    void Switch()
    {
        AudioManager.Instance.PlaySound(SoundType.clickLight);
        isLighting = !isLighting;
        Run(OpenCloseLight(isLighting, spacing));
        MyGlobalLight.Instance.ChangeLight(!isLighting, 1);
    }

    IEnumerator OpenCloseLight(bool isOpen, float spacing)
    {
        SetBusy(true);
        foreach (var light in lightObjs)
        {
            light.IsOn = isOpen;
            // The last light is waited for too: five lights at 0.2 seconds keep the button busy
            // for about one second.
            yield return Wait.Seconds(spacing);
        }
        SetBusy(false);
    }
}
