using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

// The least that figures and tools need of wishes and ore stones, until those are there.
// Whoever builds one of them takes its stand-in out of this file.

public enum WanderTarType { none, propBrush, propToy, propSponge, food, clothes, switchShapeWand }

/// Can have a wish.
public interface IWanderProp : IDragHitTar
{
    WanderProp wanderProp { get; set; }
    Vessel? mouthVessel { get; }
}

public class WanderProp(Goods selfGoods, Node bubblePar, Vector3 bubbleLPos)
{
    public (Goods, Node, Vector3) Owner => (selfGoods, bubblePar, bubbleLPos);
    public WanderTarType wanderType { get; private set; }
    public void RemoveWander(bool isDestroyBubble) => wanderType = WanderTarType.none;
    public void RewardDimond(IWanderProp wanderProp) { }
}

/// A stone to be knocked open.
public class OreStoneSeat : BasicEntity, IDragHitTar
{
    public int leftKnockTimes = 3;
    public Node knockPoint => Node.FindChild("knockPoint") ?? Node;
    public Collider? this_Coll2D => Node.Get<Collider>();
    public override BaseSaveEntity saveEntity => _saveEntity ??= SaveUtils.GetTypeEntity(EEntityType.Basic, this);
    public void OnKnock() => leftKnockTimes--;
}
