/*
 * Cycles a sprite through a list of pictures in a routine, from StartAnim until StopAnim; the list
 * needs at least one picture.
 */
using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Shows one picture after another, and the first while it rests.
public sealed class MB_SwitchSRSprTime : Component
{
    [Names(AssetKind.Picture)] public List<string> sprs = [];
    public float duration = 0.5f;

    Routine? animCoro;

    public void StartAnim()
    {
        // A second start begins anew, instead of two routines changing the picture in turn.
        animCoro?.Stop();
        animCoro = Run(Cycle());
    }

    public void StopAnim()
    {
        animCoro?.Stop();
        Show(0);
    }

    void Show(int index) => Node.Get<Sprite>()?.Picture = sprs[index];

    IEnumerator Cycle()
    {
        // Wraps at the end of the list: three pictures give 0, 1, 2, 0.
        for (var i = 0; ; i = (i + 1) % sprs.Count)
        {
            Show(i);
            yield return Wait.Seconds(duration);
        }
    }
}
