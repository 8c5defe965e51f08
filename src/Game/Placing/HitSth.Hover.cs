using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// What happens while a thing is only held over something.
public sealed partial class HitSth
{
    readonly List<Hit> _below = [];

    /// A free hand under the thing goes up to take it, and down again when the thing has passed.
    public void _HitHand_OnDrag(Goods goods, out Node? hitHand)
    {
        hitHand = null;
        foreach (var hand in MyGlobal.HandsByDepth())
        {
            if (hand is not { IsActive: true, canUseVessel: true, canHold: true, HitPointTf: { } point }) continue;
            if (!goods.this_Coll2D!.Bounds.Contains(point.Position.Flat()))
            {
                if (Limbs.IsFree(hand)) hand.Raise(false);
            }
            else if (hand.insideVesselPar is IRotateLimbs && hand.CanInVessel(goods))
            {
                hand.Raise(true);
                hitHand = hand.Node;
                return;
            }
        }
    }

    /// Tells every container of a kind below the thing that something is over it.
    public void _HitVessel_OnDrag(Collider coll2D, _MyTitleEnum title)
    {
        Hits.Along(coll2D.Node.Position.Flat(), new(0, -1), _below);
        foreach (var hit in _below)
            if (hit.Node.Get<Vessel>() is { } vessel && vessel.Mytitle == title) vessel.HitSth_Drag();
    }

    /// Shuts the lid of a bin a moment later.
    public void _ResetTrash(Node trash) => trash.Child("Gaizi")?.LocalMoveYTo(0, 0.2f).After(0.5f);

    /// All that is active in the scene.
    public List<T> FindAllTypes<T>() where T : class => Scene.FindAll<T>();

    /// Whatever reacts to held things and lies under this collider, once for each of the types it fits.
    public List<IDragHitTar> HitSthOnDrag(Collider coll2D, params List<Type> types) => HitSthOnDrag(coll2D.Bounds, types);
    public List<IDragHitTar> HitSthOnDrag(Bounds area, params List<Type> types) => HitSthOnDrag(target => target.Overlaps(area), types);
    public List<IDragHitTar> HitSthOnDrag(Vector2 point, params List<Type> types) => HitSthOnDrag(target => target.Contains(point), types);

    public List<T> HitSthOnDrag<T>(Collider coll2D) where T : class => HitSthOnDrag(coll2D, typeof(T)).ConvertAll(target => (T)target);

    /// For a tool that works as long as it is held: after every pause it serves what has stayed under it since the last look.
    public IEnumerator WhileOver<T>(Collider tool, float pause, Action<T> serve) => WhileOver(tool, [typeof(T)], pause, target => serve((T)target));

    public IEnumerator WhileOver(Collider tool, List<Type> types, float pause, Action<IDragHitTar> serve)
    {
        for (; ; )
        {
            var before = HitSthOnDrag(tool, types);
            yield return Wait.Seconds(pause);
            foreach (var target in before.Intersect(HitSthOnDrag(tool, types))) serve(target);
        }
    }

    static List<IDragHitTar> HitSthOnDrag(Predicate<Bounds> isHit, List<Type> types) =>
    [
        .. from target in MyGlobal.AllDragHitTars
           where target.this_Coll2D is { IsActive: true } collider && isHit(collider.Bounds)
           from type in types
           where type.IsInstanceOfType(target)
           select target
    ];
}
