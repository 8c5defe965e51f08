using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A fish of the sea. It stays for a while, gently up and down, and then swims somewhere else; for food it hurries. It is never saved.
[NeedsChild("body"), NeedsAnimation("moren"), NeedsAnimation("youyong"), NeedsComponent(typeof(NavAgent))]
public sealed class MB_Fish : Goods
{
    const float Hurry = 3.2f;

    Node _body = null!;
    Rig skAnim = null!;
    NavAgent agent = null!;
    Routine? fishMoveCoro;
    Tween? idleTween;
    float _speed;
    /// Where it stays, or swims to.
    Vector3 _place;

    public MB_FishMoveRange? fishMoveRange { get; internal set; }
    /// It is on its way to this pellet.
    public MB_FishFood? tarFood { get; private set; }

    public override void InitAll()
    {
        base.InitAll();
        (_body, agent) = (Node.Child("body")!, Node.Get<NavAgent>()!);
        (skAnim, _speed) = (_body.Get<Rig>()!, agent.speed);
        agent.onMove += SwimDirection;
        agent.onArrived += Arrive;
        SetCanTouch(false);
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        pos = FindRoom();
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
        StartNav(FindRoom());
    }

    /// Of some random places the one farthest from the others: fish do not hide each other's faces.
    Vector3 FindRoom()
    {
        var others = Scene.FindAll<MB_Fish>().FindAll(fish => fish != this);
        return _place = Enumerable.Range(0, 6).Select(_ => Node.GetNavMeshRandomPos())
            .MaxBy(place => others.Count == 0 ? 0 : others.Min(fish => Vector3.Distance(place, fish._place)));
    }

    public void StartNav(Vector3 target)
    {
        idleTween?.Kill();
        agent.StartNav(target);
    }

    void Arrive()
    {
        if (tarFood is null) Wander();
        else EatSeed();
    }

    public void StartMoveToEatSeed(MB_FishFood food)
    {
        tarFood = food;
        fishMoveCoro?.Stop();
        agent.speed = Hurry;
        skAnim.Play("youyong", loop: true);
        StartNav(food.Node.Parent!.ToWorld(food.endlocalPos) - new Vector3(0, size.Y / 2, 0));
    }

    public void StopMoveToEatSeed()
    {
        tarFood = null;
        agent.StopNav();
        agent.speed = _speed;
        skAnim.Play("moren", loop: true);
        Wander();
    }

    void EatSeed()
    {
        var food = tarFood!;
        tarFood = null;
        Swallow.Sound(food);
        food.InTrash();
        fishMoveRange?.MoveToFood(this);
    }

    /// It is drawn looking to the left.
    void SwimDirection(bool isRight) => _body.SetLocalScaleX(isRight ? -1 : 1);
}
