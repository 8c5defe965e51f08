using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A seed bag. Held over a flower bed it sows.
[NeedsComponent(typeof(Topple))]
public class Aut_Seed : BagBanGoods
{
    protected Topple topple { get; private set; } = null!;

    public override void InitAll()
    {
        base.InitAll();
        topple = Node.Get<Topple>()!;
        topple.onHitIn += target => (target as Aut_FlowerLand)?.SeedingFlower(saveEntity.id.baseId);
    }
}

/// A seed bag out of which loose seeds fall as long as it is held.
public sealed class FI_ToppleSeed : Aut_Seed
{
    const float Pause = 0.2f, Spread = 0.2f;
    const int Most = 700;

    Routine? _scattering;

    public override void InitAll()
    {
        base.InitAll();
        topple.isDefTopple = false;
        onDragOutBan += StartScatter;
    }

    public override void TouchDown()
    {
        base.TouchDown();
        if (FingerID >= 0 && !IsInTab) StartScatter();
    }

    public override void TouchUp()
    {
        base.TouchUp();
        _scattering?.Stop();
    }

    void StartScatter()
    {
        if (_scattering is { IsFinished: false }) return;
        _scattering = Run(ScatterSeed());
        topple.StartTopple();
    }

    IEnumerator ScatterSeed()
    {
        for (; ; )
        {
            yield return Wait.Seconds(Pause);
            if (FI_SeedData.OfBag(saveEntity.id.baseId) is not { spillSeedBaseId: var baseId }) yield break;
            if (SpawnManager.Instance.GetUsingCacheBaseId(baseId)?.Count >= Most) continue;
            if (SpawnManager.Instance.CreateObject(baseId, MyGlobal.Instance.activeRoom_Tf, topple.effect.Position)?.entityBase is not Goods seed) continue;
            seed.Node.Name = $"{baseId}_{seed.saveEntity.id.insId}";
            var below = topple.toHit_Coll.Bounds;
            seed.HitVessel(below.Centre + new Vector2(Chance.Between(-Spread, Spread), Chance.Between(-Spread, Spread) - below.Extents.Y));
        }
    }
}
