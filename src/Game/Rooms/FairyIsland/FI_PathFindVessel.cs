using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Goes after seeds in the marsh.
public interface IFI_SeedEater
{
    Node Node { get; }
    IFI_SpillSeed? tarSeed { get; set; }
    void StartMoveToEatSeed(IFI_SpillSeed seed);
    void StopMoveToEatSeed();
}

/// The part of the marsh where seeds lie until they are eaten. No two eaters go after the same one.
public sealed class FI_PathFindVessel : FI_MarshVessel
{
    /// A seed has come to lie here.
    public Action? onAddSeed;

    readonly List<IFI_SpillSeed> childSeeds = [];
    readonly List<IFI_SeedEater> childSeedEater = [];
    List<Vector2> _mud = [];

    public override void InitAll()
    {
        base.InitAll();
        _mud = [.. Node.Children.Select(point => point.LocalPosition.Flat())];
        onChildAddedFin += AddSeedAndEater;
        onChildRemoved += RemoveSeedAndEater;
        EventManager.Instance.Register(EventID.Init_Done, Init_Done);
    }

    /// Seeds lie where they lay, also in the back of the mud, where nobody stands.
    public override bool InitInVessel(Goods goods)
    {
        var height = goods.localPos.Y;
        if (!base.InitInVessel(goods)) return false;
        if (goods is IFI_SpillSeed seed)
        {
            goods.SetLocalPosY(height);
            childSeeds.Add(seed);
        }
        else if (goods is IFI_SeedEater eater) childSeedEater.Add(eater);
        return true;
    }

    /// Seeds that are poured out lie about in the whole mud, not in a row.
    public override Vector3 GetEndPosInVessel(Goods goods, Vector3 dropPos)
    {
        var end = base.GetEndPosInVessel(goods, dropPos);
        if (goods is not IFI_SpillSeed || goods.IsLetGo) return end;
        HitSth.GreaterThan2Point(end.Flat() + new Vector2(0, 10), _mud, out var far);
        HitSth.GreaterThan2Point(end.Flat() - new Vector2(0, 10), _mud, out var near);
        return end with { Y = Chance.Between(near, far) };
    }

    void Init_Done()
    {
        if (childSeeds.Count == 0 || SaveManager.Instance.isSaveInitData) return;
        SendIdle();
        onAddSeed.Raise();
    }

    void SendIdle()
    {
        foreach (var eater in childSeedEater.FindAll(eater => eater.tarSeed is null)) MoveToEatSeed(eater);
    }

    void AddSeedAndEater(Goods goods)
    {
        if (goods is IFI_SpillSeed seed)
        {
            childSeeds.Add(seed);
            SendIdle();
            onAddSeed.Raise();
        }
        else if (goods is IFI_SeedEater eater) AddEater(eater);
    }

    public void AddEater(IFI_SeedEater eater)
    {
        if (!childSeedEater.Contains(eater)) childSeedEater.Add(eater);
        MoveToEatSeed(eater);
    }

    void RemoveSeedAndEater(Goods goods)
    {
        if (goods is IFI_SpillSeed seed) RemoveSeed(seed);
        else if (goods is IFI_SeedEater eater && childSeedEater.Remove(eater))
        {
            eater.StopMoveToEatSeed();
            SendIdle();
        }
    }

    void RemoveSeed(IFI_SpillSeed seed)
    {
        childSeeds.Remove(seed);
        foreach (var eater in childSeedEater.FindAll(eater => eater.tarSeed == seed))
        {
            eater.tarSeed = null;
            MoveToEatSeed(eater);
        }
    }

    public void MoveToEatSeed(IFI_SeedEater eater)
    {
        if (FindNearSeed(eater) is { } seed) eater.StartMoveToEatSeed(seed);
        else eater.StopMoveToEatSeed();
    }

    IFI_SpillSeed? FindNearSeed(IFI_SeedEater eater) => !eater.Node.IsActive || eater.tarSeed is not null ? null
        : childSeeds.FindAll(seed => !childSeedEater.Exists(other => other.tarSeed == seed)).NearestTo(eater.Node.Position);

    public void CollectSeed(IFI_SpillSeed seed)
    {
        RemoveSeed(seed);
        ((Goods)seed).InTrash();
    }
}
