/*
 * Lights up one object and turns the others off, waits, and moves on, in a loop that starts
 * whenever this is enabled.
 */
using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Shows one of its objects at a time, in turn.
public sealed class SwitchObjTime : Component
{
    public Node[] objs = [];
    public float duration = 0.5f;

    int nowIndex;

    protected override void OnEnabled() => Run(SwitchObjs());

    IEnumerator SwitchObjs()
    {
        while (objs.Length > 0)
        {
            foreach (var obj in objs) obj.IsOn = obj == objs[nowIndex];
            // Three objects go 0, 1, 2, 0; the field keeps the place when the loop starts anew.
            nowIndex = (nowIndex + 1) % objs.Length;
            yield return Wait.Seconds(duration);
        }
    }
}
