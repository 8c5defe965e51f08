using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

// The least that tools need of ore stones, until those are there. Whoever builds them takes this file away.

/// A stone to be knocked open.
public class OreStoneSeat : BasicEntity, IDragHitTar
{
    public int leftKnockTimes = 3;
    public Node knockPoint => Node.FindChild("knockPoint") ?? Node;
    public Collider? this_Coll2D => Node.Get<Collider>();
    public override BaseSaveEntity saveEntity => _saveEntity ??= SaveUtils.GetTypeEntity(EEntityType.Basic, this);
    public void OnKnock() => leftKnockTimes--;
}
