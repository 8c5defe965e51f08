using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// Tries out a motion that is given another end on its way.
public sealed class LoadingAsync : Component
{
    const float First = 5, Second = 10, Span = 5, Change = 2;

    public void Move() => Run(MoveOn());

    IEnumerator MoveOn()
    {
        var way = Node.LocalMoveXTo(First, Span).With(Ease.Linear);
        yield return Wait.Seconds(Change);
        Log.Info($"4444444444 {way.Length}", Node.Path);
        way.Kill();
        Node.LocalMoveXTo(Second, Span).With(Ease.Linear);
    }
}
