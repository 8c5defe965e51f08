using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Lets bubbles rise from the mud, a few at a time, each at one of the spots below it.
public sealed class FI_MudBubbleCtrl : BasicEntity
{
    public int mudBubbleBaseId = 6085;
    /// Seconds between two batches.
    public Vector2 waitTime = new(0.2f, 1);
    public Vector2 creatCountOnce = new(1, 4);

    protected override void OnFirstFrame() => Run(CreatMudBubbleCoro([.. Node.Children]));

    IEnumerator CreatMudBubbleCoro(List<Node> free)
    {
        for (; ; )
        {
            yield return Wait.Seconds(Chance.Within(waitTime));
            for (var count = 1; Chance.Within(creatCountOnce) > count; count++)
            {
                if (free.Count == 0) yield break;
                var point = Chance.AnyOf(free);
                free.Remove(point);
                if (SpawnManager.Instance.CreateObject_Temp(mudBubbleBaseId, Node, point.Position)?.entityBase is not FI_MudBubble bubble) continue;
                bubble.Node.SetPosZ(bubble.pos.Y);
                bubble.onAnimFin = () => free.Add(point);
                bubble.PlayAnim();
            }
        }
    }
}

/// Rises and bursts.
[NeedsAnimation("animation")]
public sealed class FI_MudBubble : BasicEntity
{
    public Action? onAnimFin;

    Rig skAnim = null!;

    public override void InitAll()
    {
        base.InitAll();
        skAnim = Node.GetBelow<Rig>(inactiveToo: true)!;
    }

    public void PlayAnim() => skAnim.Play("animation")?.Completed += _ =>
    {
        SpawnManager.Instance.MyDestory(this, false);
        var call = onAnimFin;
        onAnimFin = null;
        call.Raise();
    };
}
