using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A fish of the sea. It stays for a while, gently up and down, and then swims somewhere else. It is never saved.
[NeedsChild("body"), NeedsComponent(typeof(NavAgent))]
public sealed class MB_Fish : Goods
{
    Node _body = null!;
    NavAgent agent = null!;
    Routine? fishMoveCoro;
    Tween? idleTween;

    public override void InitAll()
    {
        base.InitAll();
        (_body, agent) = (Node.Child("body")!, Node.Get<NavAgent>()!);
        agent.onMove += SwimDirection;
        agent.onArrived += Wander;
        SetCanTouch(false);
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        pos = Node.GetNavMeshRandomPos();
        HitSth.SortingGoods(parentVessel, localPos, this);
        Wander();
    }

    public void Wander()
    {
        fishMoveCoro?.Stop();
        fishMoveCoro = Run(FishMove());
    }

    IEnumerator FishMove()
    {
        idleTween?.Kill();
        idleTween = Port_FishMove.Bob(Node, -0.1f, Chance.Between(0.7f, 1.2f));
        yield return Wait.Seconds(Chance.Between(3, 8));
        StartNav(Node.GetNavMeshRandomPos());
    }

    public void StartNav(System.Numerics.Vector3 target)
    {
        idleTween?.Kill();
        agent.StartNav(target);
    }

    /// It is drawn looking to the left.
    void SwimDirection(bool isRight) => _body.SetLocalScaleX(isRight ? -1 : 1);
}
