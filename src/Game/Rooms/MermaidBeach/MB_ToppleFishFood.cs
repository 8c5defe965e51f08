using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The can of fish food: pellets fall out of it as long as it is held.
[NeedsComponent(typeof(Topple))]
public sealed class MB_ToppleFishFood : Toys
{
    const int MostPellets = 700;
    const float Pause = 0.2f, Spread = 0.2f;

    Topple topple = null!;
    Routine? scatterSeedCoro;

    public override void InitAll()
    {
        base.InitAll();
        topple = Node.Get<Topple>()!;
    }

    public override void TouchDown()
    {
        base.TouchDown();
        scatterSeedCoro?.Stop();
        scatterSeedCoro = Run(ScatterSeed());
    }

    public override void TouchUp()
    {
        scatterSeedCoro?.Stop();
        base.TouchUp();
    }

    IEnumerator ScatterSeed()
    {
        for (; ; )
        {
            yield return Wait.Seconds(Pause);
            if (SpawnManager.Instance.GetUsingCacheBaseId(MyConst.MB_fishFood) is { Count: >= MostPellets }) continue;
            var pellet = SpawnManager.Instance.CreateObject(MyConst.MB_fishFood, MyGlobal.Instance.activeRoom_Tf, topple.effect.Position)?.entityBase as Goods;
            var mouth = topple.toHit_Coll.Bounds;
            pellet?.HitVessel(mouth.Centre + new Vector2(Chance.Between(-Spread, Spread), Chance.Between(-Spread, Spread) - mouth.Extents.Y));
        }
    }
}
