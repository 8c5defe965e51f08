using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Flies straight to a place, however that moves, and tells once when it is there.
public sealed class Move_Star : Component
{
    /// Units a second.
    public float speed = 20;
    public Node? target_Tf;
    /// So near it has arrived.
    public float finishedDis = 0.1f;
    public bool canMove = true;

    public Action? onMoveFinished;

    protected override void OnFrame()
    {
        if (!canMove || target_Tf is not { IsGone: false } target) return;
        var way = target.Position - Node.Position;
        var step = speed * Clock.Step;
        Node.Position = way.Length() <= step ? target.Position : Node.Position + Vector3.Normalize(way) * step;
        if (Vector3.Distance(Node.Position, target.Position) >= finishedDis) return;
        var told = onMoveFinished;
        (canMove, onMoveFinished) = (false, null);
        told.Raise();
    }
}
