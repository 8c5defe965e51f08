using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Sits on its perch until seeds fall into the marsh, and flies back when none is left for it.
[NeedsAnimation("fei")]
public sealed class FI_SeedEater_Bird : FI_SeedEater
{
    /// Its perch: the place, and under which object it sat there.
    Vector3 startPosW;
    string startParPath = "";

    FI_PathFindVessel? pathFindVessel;
    bool _isLeaving;

    protected override string Travelling => "fei";

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        if (startParPath == "" && parentVessel is not null) (startPosW, startParPath) = (pos, SaveCtrl.GetHierarchyPath(saveEntity));
        if (pathFindVessel is not null || MyGlobal.Instance.activeRoom_Tf?.GetBelow<FI_PathFindVessel>() is not { } marsh) return;
        pathFindVessel = marsh;
        marsh.onAddSeed += OnPathFindAddSeed;
    }

    void OnPathFindAddSeed()
    {
        if (IsGone || tarSeed is not null || !Node.IsActive || !canTouch || FingerID >= 0) return;
        var marsh = pathFindVessel!;
        if (parentVessel != marsh)
        {
            OutVessel(true);
            KillTweens();
            marsh.InVessel_Rebuild(this);
            ThisSortingOrder = 0;
        }
        marsh.AddEater(this);
    }

    public override void StopMoveToEatSeed()
    {
        if (_isLeaving) return;
        _isLeaving = true;
        if (parentVessel == pathFindVessel && parentVessel is not null) OutVessel(true);
        _isLeaving = false;
        Hunt.Stop();
        if (FingerID < 0) FlyHome();
    }

    void FlyHome()
    {
        if (parentVessel is not null || startParPath == "") return;
        var way = Vector2.Distance(pos.Flat(), startPosW.Flat());
        Hunt.Travel();
        move_Tween = Node.MoveTo(startPosW, way / speed).With(Ease.Linear).OnComplete(SitDown);
    }

    /// Where a friend sits on the perch meanwhile, or will when the child comes back, it comes down beside it.
    void SitDown()
    {
        Hunt.Stop();
        pos = startPosW;
        if (SaveCtrl.FindPar(startParPath)?.Get<Vessel>() is not { } perch) return;
        if (perch.CanInVessel(this) && !perch.IsFull() && perch.Node.GetBelow<ReturnGoodsPoint>() is null) perch.InVessel_Rebuild(this);
        else
        {
            wasInVessels.Add(perch);
            HitVessel();
        }
    }

    /// Whoever leaves while it is away finds it on its perch.
    public override void SaveRoomData_Before()
    {
        base.SaveRoomData_Before();
        if (parentVessel is null && startParPath != "") SitDown();
    }
}

public class FI_SeedEater_BirdSaveEntity(EEntityType type, IEntityBase owner) : GoodsSaveEntity(type, owner);

public class FI_SeedEater_BirdSaveData : GoodsSaveData
{
    [OfThing] public Vector3 startPosW;
    [OfThing] public string startParPath = "";
}
