using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Takes a small creature straight to a place, on foot or swimming, and never out of the room's NavMesh if there is one.
/// What lies lower on the way is passed in front. A finger that takes the creature ends the walk.
public sealed class NavAgent : Component
{
    const float There = 0.1f, Braking = 0.5f, Slowest = 0.25f;

    /// In units a second.
    public float speed = 2;

    Goods? _goods;
    Vector2 _goal;

    /// It is on its way.
    public bool isNav { get; private set; }
    public Action? onArrived;
    /// Every frame on the way; true = to the right.
    public Action<bool>? onMove;

    public void StartNav(Vector3 target)
    {
        _goods ??= Node.Get<Goods>();
        _goal = Scene.Find<NavMesh>()?.Nearest(target.Flat()) ?? target.Flat();
        isNav = true;
    }

    public void StopNav() => isNav = false;

    protected override void OnFrame()
    {
        if (!isNav || _goods is not { } goods) return;
        if (goods.FingerID >= 0) StopNav();
        else Step(goods);
    }

    void Step(Goods goods)
    {
        var (place, way) = (goods.pos.Flat(), _goal - goods.pos.Flat());
        if (way.Length() is var left && left >= There)
        {
            place += way / left * MathF.Min(left, speed * Clock.Step * Math.Clamp(left / Braking, Slowest, 1));
            goods.pos = place.At(goods.pos.Z);
            HitSth.SortingTar(goods.parentVessel, goods.localPos, goods);
            onMove.Raise(way.X > 0);
            return;
        }
        StopNav();
        onArrived.Raise();
    }
}
