using Mossmere.Stage;

namespace Mossmere.Game;

public enum FlowerStates { nothing, seeding, growing, grown }

/// A flower bed: takes a seed, and shows what has become of it. After each watering it grows for a while, by the clock on the wall, also when nobody is there.
[NeedsChild("flowerPar"), NeedsChild("cdPar"), NeedsChild("cdText"), NeedsChild("spillSeedVessel")]
public sealed class Aut_FlowerLand : BasicEntity, IDragHitTar
{
    const float FloatHeight = 0.8f, ShrinkTime = 0.2f;

    /// The sprout, and the half-grown plant.
    public int seedingBaseId, growingBAseId;
    public Action<FlowerStates>? onSwitchStates;

    readonly CountDown cd = new();
    int seedBaseId = -1;
    /// When the present stage ends.
    DateTime cdFinTime;
    Node cdPar = null!, flowerPar = null!;
    Text cdText = null!;
    FI_SpillSeedVessel seedItemVessel = null!;
    Aut_Flower? createdFlower;

    public FlowerStates nowStates { get; private set; }
    public bool IsCding => cd.IsCding;
    public Collider? this_Coll2D => field ??= Node.Get<Collider>();

    FI_SeedData? seedData => FI_SeedData.OfBag(seedBaseId);
    /// What it grows into at this stage, and how many seconds that takes.
    (int BaseId, int Seconds) Stage => (nowStates, seedData) switch
    {
        (FlowerStates.growing, { } seed) => (growingBAseId, seed.growingCdSec),
        (FlowerStates.grown, { } seed) => (seed.flowerBaseId, seed.grownCdSec),
        _ => default,
    };

    bool IsGrowing => Stage.BaseId > 0 && createdFlower?.saveEntity.id.baseId != Stage.BaseId;

    public override void InitAll()
    {
        base.InitAll();
        (flowerPar, cdPar, cdText) = (Node.Child("flowerPar")!, Node.FindChild("cdPar")!, Node.Part<Text>("cdText"));
        seedItemVessel = Node.Part<FI_SpillSeedVessel>("spillSeedVessel");
        seedItemVessel.onChildAdded += PlantLooseSeed;
        cd.onSetTextValue = ShowTime;
        cd.onCDFin = OnCdFin;
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        cdPar.IsOn = false;
        Node.LocalMoveYTo(localPos.Y + FloatHeight, Chance.Between(3, 4)).Sway();
        createdFlower = flowerPar.GetBelow<Aut_Flower>();
        // Nothing grows without a seed, nor of one that nobody knows.
        if ((nowStates == FlowerStates.nothing) != (seedData is null)) ResetLand();
        if (nowStates == FlowerStates.nothing) return;
        seedItemVessel.SetVesselCanUse(false);
        if (createdFlower is null) CreatFlower(seedingBaseId, SoundType.none);
        else createdFlower.GrownAnim();
        if (IsGrowing) Count();
    }

    public override void OnCollect()
    {
        base.OnCollect();
        cd.StopCD();
    }

    void PlantLooseSeed(Goods seed)
    {
        if (FI_SeedData.OfLooseSeed(seed.saveEntity.id.baseId) is not { } row) return;
        seed.SetCanTouch(false);
        var shrinking = FinishNow.Register(seed.InTrash);
        seed.Node.ScaleTo(0, ShrinkTime).OnComplete(shrinking.End);
        SeedingFlower(row.seedBaseId);
    }

    public void SeedingFlower(int seedBaseId)
    {
        if (nowStates != FlowerStates.nothing || FI_SeedData.OfBag(seedBaseId) is null) return;
        if (UI_HandBook.handBookConfigModels.Find(row => row.tarBaseId == seedBaseId) is { } book) MyAnalytics.LogEvent(book.codeName + "的使用次数");
        this.seedBaseId = seedBaseId;
        seedItemVessel.SetVesselCanUse(false);
        CreatFlower(seedingBaseId, SoundType.seeding);
        Switch(FlowerStates.seeding);
    }

    /// Somebody waters what grows here.
    public void Water()
    {
        if (cd.IsCding || nowStates is not (FlowerStates.seeding or FlowerStates.growing)) return;
        Switch(nowStates + 1);
        cdFinTime = Clock.UtcNow.AddSeconds(Stage.Seconds);
        Count();
    }

    void Switch(FlowerStates state)
    {
        nowStates = state;
        onSwitchStates.Raise(state);
    }

    TimeSpan Left => cdFinTime - Clock.UtcNow;

    /// Whoever has set the clock back waits no longer than the stage lasts.
    void Count()
    {
        var stage = TimeSpan.FromSeconds(Stage.Seconds);
        if (Left > stage) cdFinTime = Clock.UtcNow + stage;
        cdPar.IsOn = true;
        cd.StartCD(Left);
    }

    /// While the machine slept, the clock on the wall went on.
    void ShowTime(TimeSpan left)
    {
        if (Left < left) cd.SetLeftCD(left = Left);
        cdText.Words = (left > TimeSpan.Zero ? left : TimeSpan.Zero).ToString(@"hh\:mm\:ss");
    }

    void OnCdFin()
    {
        cdPar.IsOn = false;
        if (IsGrowing) CreatFlower(Stage.BaseId, SoundType.grow);
    }

    void CreatFlower(int baseId, SoundType sound)
    {
        if (createdFlower is { IsGone: false } old) SpawnManager.Instance.MyDestory(old, true);
        createdFlower = SpawnManager.Instance.CreateObject(baseId, flowerPar, flowerPar.Position)?.entityBase as Aut_Flower;
        createdFlower?.PlayGrowAnim();
        AudioManager.Instance.PlaySound(sound);
    }

    /// Everything is picked.
    public void ResetLand()
    {
        if (createdFlower is { IsGone: false } old) SpawnManager.Instance.MyDestory(old, true);
        (createdFlower, seedBaseId) = (null, -1);
        seedItemVessel.SetVesselCanUse(true);
        Switch(FlowerStates.nothing);
    }
}

public class Aut_FlowerLandSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class Aut_FlowerLandSaveData : BasicSaveData
{
    [OfThing(IsAsMade = true)] public int seedingBaseId, growingBAseId;
    [OfThing] public int seedBaseId = -1;
    [OfThing] public FlowerStates nowStates;
    /// Of the world's clock, whatever the family's shows.
    [OfThing] public DateTime cdFinTime;
}
