/*
 * Raises a curtain of water once all the listed stones hold their flowers, and lowers it when one
 * of these flowers is taken away. A stone checks what is laid on it, keeps the answer in its glow
 * and raises an event; the waterfall listens, looks at the other stones and starts a tween. The
 * cave opens when the rise begins, but closes only when the fall has ended, after the guests were
 * led out. While the water is down, the vessel below it drips on its bathers.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// A waterfall with a cave behind it. As long as each stone holds its flower, the curtain of water is raised.
public sealed class FI_WaterFall : BasicEntity
{
    const float Up = 7.64f, Down = -0.657f, Speed = 3;

    public List<FI_WaterStoneVessel> stoneVessels = [];
    public Node waterfallTf = null!;
    public Node waterCaveVessel = null!;
    public FI_WaterVessel_WaterFall waterfall_dropWaterVessel = null!;
    /// Tells of the waterfall. Behind the raised curtain the cave is touched instead.
    public ClickPlayVoice voiceBtn = null!;

    bool isMoveUp;
    Tween? waterfallMoveYTween;
    /// <summary>
    /// Kept so that a new rise can stop the sound of the one before.
    /// </summary>
    int waterFallUpId = -1;

    public override void InitAll()
    {
        base.InitAll();
        foreach (var stone in stoneVessels)
        {
            stone.onSpecialFlowerIn += OnFlowerIn;
            stone.onSpecialFlowerOut += () => WaterFallUpDown(false, false);
        }
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        // Puts the curtain in its place in no time and leads nobody out.
        WaterFallUpDown(isMoveUp, true);
    }

    void OnFlowerIn()
    {
        // The stones report each flower, so a curtain that is up or rising already is left alone.
        if (!isMoveUp && stoneVessels.TrueForAll(stone => stone.haveSpecialFlower)) WaterFallUpDown(true, false);
    }

    void WaterFallUpDown(bool isUp, bool isInit)
    {
        if (isUp)
        {
            MyAnalytics.LogEvent("打开瀑布的人数");
            AudioManager.Instance.StopSound(waterFallUpId);
            waterFallUpId = AudioManager.Instance.PlaySound(SoundType.waterFallGoUp);
            SetOpen(true);
        }
        else if (!isInit) LeadOut();
        isMoveUp = isUp;
        // A curtain may turn round halfway; the old tween has to go, or two would pull at one
        // node.
        waterfallMoveYTween?.Kill();
        // A finished rise switched the node off, so it must be on again before it can be seen
        // falling.
        waterfallTf.IsOn = true;
        var end = isUp ? Up : Down;
        // The time follows from the way that is left: the whole way is 7.64 + 0.657 = 8.297 units,
        // at 3 a second about 2.8 seconds, and half of it takes half as long.
        var seconds = isInit ? 0 : MathF.Abs(waterfallTf.LocalPosition.Y - end) / Speed;
        waterfallMoveYTween = waterfallTf.LocalMoveYTo(end, seconds).With(Ease.OutSine).OnComplete(() =>
        {
            waterfallTf.IsOn = !isUp;
            if (!isUp) SetOpen(false);
        });
    }

    /// Nobody is shut in behind the water: whoever is in the cave steps out into the pool before it.
    void LeadOut()
    {
        // The guests are gathered in a list first, because moving them changes the childGoodss
        // being read. One whom no water accepts stays where he is.
        foreach (var guest in waterCaveVessel.GetAllBelow<Vessel>().SelectMany(place => place.childGoodss).Where(goods => goods is IBasicAnim or PetFairy).ToList())
            waterfall_dropWaterVessel.Node.Parent!.GetOfChildren<WaterVessel>().FirstOrDefault(water => water.CanInVessel(guest))?.InVessel(guest);
    }

    void SetOpen(bool isOpen)
    {
        voiceBtn.Node.IsOn = !isOpen;
        waterCaveVessel.IsOn = isOpen;
        waterfall_dropWaterVessel.SetHaveDropWaterEffect(!isOpen);
    }
}

public class FI_WaterFallSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class FI_WaterFallSaveData : BasicSaveData
{
    [OfThing] public bool isMoveUp;
}

/// A stone that waits for one kind of flower, and glows when it has it.
[NeedsChild("glow")]
public sealed class FI_WaterStoneVessel : Vessel, IAwaits
{
    public int specialFlowerBaseId;
    public string inVessel_analyticsStr = "";
    public Action? onSpecialFlowerIn, onSpecialFlowerOut;

    Node _glow = null!;

    /// <summary>
    /// The glow is itself the state, so the two can't disagree.
    /// </summary>
    public bool haveSpecialFlower { get => _glow.IsOn; private set => _glow.IsOn = value; }

    public override void InitAll()
    {
        base.InitAll();
        _glow = Node.FindChild("glow")!;
        onChildAddedFin += ChildAddFin;
        onChildRemoved_B += ChildRemoved;
    }

    bool IsMyFlower(Goods goods) => goods.saveEntity.id.baseId == specialFlowerBaseId;
    public Vessel? PlaceFor(Goods goods) => IsMyFlower(goods) ? this : null;

    public override bool InitInVessel(Goods goods)
    {
        if (!base.InitInVessel(goods)) return false;
        DecideSpecialFlower(goods);
        return true;
    }

    void ChildAddFin(Goods goods)
    {
        if (inVessel_analyticsStr != "") MyAnalytics.LogEvent(inVessel_analyticsStr);
        DecideSpecialFlower(goods);
    }

    void DecideSpecialFlower(Goods goods)
    {
        if (!IsMyFlower(goods)) return;
        AudioManager.Instance.PlaySound(SoundType.flowerPutOnRightStone);
        haveSpecialFlower = true;
        onSpecialFlowerIn.Raise();
    }

    /// One that is only tapped lies there again.
    void ChildRemoved(Goods goods)
    {
        if (!IsMyFlower(goods) || !haveSpecialFlower) return;
        haveSpecialFlower = false;
        // The glow goes out at once, but the waterfall hears of it only when the flower is let go.
        // If it is back on this stone by then, nothing is raised and the curtain stays up.
        RoutineUtils.ThisDelayWhileCall(this, () => goods.IsJustPressed, () =>
        {
            if (goods.parentVessel != this) onSpecialFlowerOut.Raise();
        });
    }
}

/// The water below the waterfall. It drips on the heads of those who stand in it.
public sealed class FI_WaterVessel_WaterFall : WaterVessel
{
    public int dropWaterBaseId = 6026;

    bool haveWaterFall = true;

    public void SetHaveDropWaterEffect(bool haveWaterFall)
    {
        this.haveWaterFall = haveWaterFall;
        childGoodss.ForEach(BeginBath);
    }

    protected override void BeginBath(Goods bather)
    {
        // Old drops go first, so this can be called again for the same bather without doubling
        // them; with the water up, only the removal is left.
        EndBath(bather);
        if (!haveWaterFall || HeadOf(bather) is not { } head) return;
        SpawnManager.Instance.CreateObject_Temp(dropWaterBaseId, head.Node, head.topHeadPoint.Position);
    }

    static CharaTouVessel? HeadOf(Goods goods) => goods is IHuman ? (goods as ICharaInsideVesselPar)?.First<CharaTouVessel>(_MyTitleEnum.characters_Tou) : null;

    protected override void EndBath(Goods bather)
    {
        // Only drops with this base id are taken, so other effects on the head remain. A bather
        // without a head to drip on gives an empty list.
        foreach (var drops in HeadOf(bather)?.Node.GetAllBelow<Effect>(inactiveToo: true).FindAll(effect => effect.saveEntity.id.baseId == dropWaterBaseId) ?? [])
            SpawnManager.Instance.MyDestory(drops, false);
    }
}
