namespace Mossmere.Game;

/// What was heated steams for a while.
static class HotSmoke
{
    const float Time = 5;

    /// Heated again, it steams as long from now on.
    public static void On(Goods item)
    {
        var effect = item.Node.GetBelow<Effect>(inactiveToo: true);
        if (effect?.saveEntity.id.IsSameBaseId((int)EffectBaseIdType.hotSmoke) != true)
            effect = SpawnManager.Instance.CreatEffect(EffectBaseIdType.hotSmoke, item.Node, item.pos)?.entityBase as Effect;
        effect?.DelayDestroy(Effect.DestroyType.collect, Time);
    }
}
