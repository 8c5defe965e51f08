using Mossmere.Stage;

namespace Mossmere.Game;

/// What was heated steams for a while.
static class HotSmoke
{
    const float Time = 5;

    /// Heated again, it steams as long from now on; below 0 for good.
    public static void On(Goods item, float time = Time)
    {
        var smoke = Of(item) ?? SpawnManager.Instance.CreatEffect(EffectBaseIdType.hotSmoke, item.Node, item.this_Coll2D!.Bounds.Centre.At(item.pos.Z))?.entityBase as Effect;
        smoke?.DelayDestroy(Effect.DestroyType.collect, time);
    }

    public static Effect? Of(Goods item) =>
        item.Node.GetAllBelow<Effect>(inactiveToo: true).Find(effect => effect.saveEntity.id.IsSameBaseId((int)EffectBaseIdType.hotSmoke));
}
