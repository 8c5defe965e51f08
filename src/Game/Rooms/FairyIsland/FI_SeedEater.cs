using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// How a creature goes after seeds: to the seed, two seconds of eating, and on to the next.
sealed class SeedHunt(Goods eater, Rig skAnim, string travelling)
{
    const string Idle = "moren", Eating = "chi";
    const float EatTime = 2, Above = 0.01f;

    Routine? _hunting;

    public IFI_SpillSeed? tarSeed;

    public void Start(IFI_SpillSeed seed, float speed)
    {
        Stop();
        tarSeed = seed;
        _hunting = eater.Run(GoAndEat((Goods)seed, speed));
    }

    public void Stop()
    {
        tarSeed = null;
        _hunting?.Stop();
        eater.move_Tween = null;
        skAnim.Play(Idle, loop: true);
    }

    public void Travel() => skAnim.Play(travelling, loop: true);

    IEnumerator GoAndEat(Goods seed, float speed)
    {
        Travel();
        var way = Vector2.Distance(eater.pos.Flat(), seed.pos.Flat());
        // A hair in front of it.
        eater.move_Tween = eater.Node.LocalMoveTo(seed.localPos + new Vector3(0, Above, -Above), way / speed).With(Ease.Linear);
        yield return Wait.Seconds(way / speed);
        skAnim.Play(Eating, loop: true);
        yield return Wait.Seconds(EatTime);
        tarSeed = null;
        if (eater.parentVessel is not FI_PathFindVessel marsh) yield break;
        marsh.CollectSeed((IFI_SpillSeed)seed);
        marsh.MoveToEatSeed((IFI_SeedEater)eater);
    }
}

/// Walks through the marsh and eats what seeds it finds.
[NeedsAnimation("moren"), NeedsAnimation("chi")]
public class FI_SeedEater : Toys, IFI_SeedEater
{
    public float speed = 2;

    private protected SeedHunt Hunt { get; private set; } = null!;

    protected virtual string Travelling => "zou";

    public IFI_SpillSeed? tarSeed { get => Hunt.tarSeed; set => Hunt.tarSeed = value; }

    public override void InitAll()
    {
        base.InitAll();
        Hunt = new(this, Node.GetBelow<Rig>(inactiveToo: true)!, Travelling);
    }

    public void StartMoveToEatSeed(IFI_SpillSeed seed) => Hunt.Start(seed, speed);
    public virtual void StopMoveToEatSeed() => Hunt.Stop();

    public override void SaveRoomData_Before()
    {
        base.SaveRoomData_Before();
        StopMoveToEatSeed();
    }
}

/// A slime that eats seeds, and waters plants when it is held over them.
[NeedsAnimation("moren"), NeedsAnimation("zou"), NeedsAnimation("chi")]
public sealed class FI_SlimeRain : Aut_FlowerKettle, IFI_SeedEater
{
    public float speed = 2;

    SeedHunt _hunt = null!;

    public IFI_SpillSeed? tarSeed { get => _hunt.tarSeed; set => _hunt.tarSeed = value; }

    public override void InitAll()
    {
        base.InitAll();
        _hunt = new(this, Node.GetBelow<Rig>(inactiveToo: true)!, "zou");
    }

    public void StartMoveToEatSeed(IFI_SpillSeed seed) => _hunt.Start(seed, speed);
    public void StopMoveToEatSeed() => _hunt.Stop();

    public override void SaveRoomData_Before()
    {
        base.SaveRoomData_Before();
        StopMoveToEatSeed();
    }
}
