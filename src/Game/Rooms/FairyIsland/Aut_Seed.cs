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
        if (FI_SeedData.OfBag(saveEntity.id.baseId) is { } row) _scattering = Run(topple.Scatter(row.spillSeedBaseId));
        topple.StartTopple();
    }
}
