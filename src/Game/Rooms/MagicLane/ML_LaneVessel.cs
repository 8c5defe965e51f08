using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The paving. Whoever is set down on it loses a coin now and then, and the sniffers fetch what lies there.
public sealed class ML_LaneVessel : Vessel
{
    const int MostCoins = 10, FewestOfOne = 2, MostOfOne = 3;

    public ML_SniffHouse sniffHouse = null!;

    readonly List<ML_Coin> coins = [];
    readonly List<ML_Sniff> sniffs = [];
    /// The child is here. Before, nobody walks or loses anything.
    bool _isAwake;

    /// How many coins each figure on it will still lose.
    public SerializableDictionary<Id, int> dropCoinCountDic { get; internal set; } = [];
    public Action? onAddCoin;

    /// What lies on it lies on the floor.
    public override bool IsFloor => true;

    public override void InitAll()
    {
        base.InitAll();
        onChildAddedFin += AddSeedAndEater;
        onChildRemoved += RemoveSeedAndEater;
        EventManager.Instance.Register(EventID.DoneLoading, WakeUp);
    }

    public override bool CanInVessel(Goods goods) => goods is IHumanSize or ML_Coin or ML_Sniff && base.CanInVessel(goods);

    public override bool InitInVessel(Goods goods)
    {
        if (!base.InitInVessel(goods)) return false;
        AddSeedAndEater(goods);
        return true;
    }

    /// As on any other floor.
    public override Vector3 GetEndPosInVessel(Goods goods, Vector3 dropPos) => Node.ToLocal(MyGroundLine.Instance.RestingPlace(goods, dropPos));

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        base.HowDoInVessel(goods, dropPos);
        goods.moveY_Tween?.OnComplete(() => MyGroundLine.Instance.BringForward(goods));
    }

    void WakeUp()
    {
        _isAwake = true;
        foreach (var sniff in sniffs) MoveToCoin(sniff);
        Run(DropCoin());
    }

    public void AddSeedAndEater(Goods goods)
    {
        if (goods is IHumanSize) dropCoinCountDic[goods.saveEntity.id] = FewestOfOne + Chance.Below(MostOfOne - FewestOfOne + 1);
        else if (goods is ML_Coin coin && !coins.Contains(coin))
        {
            coins.Add(coin);
            foreach (var idle in sniffs.FindAll(sniff => sniff.tarCoin is null)) MoveToCoin(idle);
            onAddCoin.Raise();
        }
        else if (goods is ML_Sniff sniff && !sniffs.Contains(sniff))
        {
            sniffs.Add(sniff);
            MoveToCoin(sniff);
        }
    }

    public void RemoveSeedAndEater(Goods goods)
    {
        dropCoinCountDic.Remove(goods.saveEntity.id);
        if (goods is ML_Coin coin) RemoveSeed(coin);
        else if (goods is ML_Sniff sniff && sniffs.Remove(sniff))
        {
            sniff.Stop();
            if (sniffs is [var first, ..] && coins.Count > 0) MoveToCoin(first);
        }
    }

    public void RemoveSeed(ML_Coin coin)
    {
        coins.Remove(coin);
        foreach (var sniff in sniffs.FindAll(sniff => sniff.tarCoin == coin))
        {
            sniff.tarCoin = null;
            MoveToCoin(sniff);
        }
    }

    public void MoveToCoin(ML_Sniff sniff)
    {
        if (!_isAwake || !sniffHouse.Node.IsActive) return;
        if (!sniff.haveCoin && FindNearSeed(sniff) is { } coin) sniff.StartMoveToCoin(coin);
        else if (sniff.tarCoin is null) sniff.MoveBackHome();
    }

    /// The nearest that nobody else goes for.
    public ML_Coin? FindNearSeed(ML_Sniff sniff) => sniff.tarCoin is not null ? null
        : coins.FindAll(coin => !sniffs.Exists(other => other.tarCoin == coin)).NearestTo(sniff.pos);

    /// It is picked up.
    public void CollectCoin(ML_Coin coin)
    {
        RemoveSeed(coin);
        coin.InTrash();
    }

    IEnumerator DropCoin()
    {
        while (true)
        {
            yield return Wait.Seconds(Chance.Between(3, 8));
            if (coins.Count <= MostCoins && childGoodss.FindAll(goods => dropCoinCountDic.GetValueOrDefault(goods.saveEntity.id) > 0) is { Count: > 0 } rich) Lose(Chance.AnyOf(rich));
        }
    }

    void Lose(Goods figure)
    {
        AudioManager.Instance.PlaySound_3D(SoundType.clickCoin1, figure.pos.Flat(), false);
        if (SpawnManager.Instance.CreateObject(MyConst.ML_coin, MyGlobal.Instance.activeRoom_Tf, figure.pos + new Vector3(0, 0.6f, 0))?.entityBase is not Goods coin) return;
        InVessel(coin, figure.pos + new Vector3(Chance.Between(-0.5f, 0.5f), Chance.Between(-0.3f, -0.1f), 0));
        dropCoinCountDic[figure.saveEntity.id]--;
    }
}

public class ML_LaneVesselSaveEntity(EEntityType type, IEntityBase owner) : VesselSaveEntity(type, owner);

public class ML_LaneVesselSaveData : VesselSaveData
{
    [OfThing] public SerializableDictionary<Id, int> dropCoinCountDic = [];
}

/// Those that lay here from the first day come back after a while, so that the sniffers always have something to do.
public sealed class ML_Coin : Toys;
