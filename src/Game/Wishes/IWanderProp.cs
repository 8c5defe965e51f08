namespace Mossmere.Game;

/// What can be wished for.
public enum WanderTarType { none, propBrush, propToy, propSponge, food, clothes, switchShapeWand }

/// Can have a wish.
public interface IWanderProp : IDragHitTar
{
    WanderProp wanderProp { get; set; }
    Vessel? mouthVessel { get; }
}
