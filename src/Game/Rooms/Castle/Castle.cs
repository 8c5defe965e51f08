using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The castle. Behind the court lie the garden and the tower, each under its own night until its gate opens; in the tower the princess sleeps.
public sealed class Castle : RoomBase
{
    const float Dawn = 1;

    public CA_Gate? gate;
    /// The night over the garden and over the tower, and what lies there.
    public Node lDarkTf = null!, rDarkTf = null!, centerPar = null!, rightPar = null!;

    /// True = so it was already when the room was entered.
    public Action<bool>? onUnlockLeftDoor, onUnlockRightDoor, onSavedPrincess;
    /// Whether the lions look at one another, and whether they did already.
    public Action<bool, bool>? onDoLionPuzzle;

    public bool isUnlockLeftDoor { get; private set; }
    public bool isUnlockRightDoor { get; private set; }
    public bool isSavedPrincess { get; private set; }

    /// Whether the containers that lie in the dark could be used before.
    public Dictionary<Vessel, bool> centerVeselDic { get; } = [];
    public Dictionary<Vessel, bool> rightVeselDic { get; } = [];

    public override void InitAll()
    {
        base.InitAll();
        EventManager.Instance.Register(EventID.Init_Done, Init_Done);
        EventManager.Instance.Register(EventID.DoneLoading, DoneLoading);
        EventManager.Instance.PreRegister(EventID.SaveRoomData_BeforeB, SaveRoomData_BeforeB);
    }

    void Init_Done()
    {
        if (!isUnlockLeftDoor) Lock(centerPar, centerVeselDic);
        if (!isUnlockRightDoor) Lock(rightPar, rightVeselDic);
        if (isUnlockLeftDoor) onUnlockLeftDoor.Raise(true);
        if (isUnlockRightDoor) onUnlockRightDoor.Raise(true);
        (lDarkTf.IsOn, rDarkTf.IsOn) = (!isUnlockLeftDoor, !isUnlockRightDoor);
    }

    /// What can be carried away is useful in the light again.
    static void Lock(Node part, Dictionary<Vessel, bool> usable)
    {
        foreach (var vessel in part.GetAllBelow<Vessel>().Where(vessel => vessel.Node.GetAbove<Goods>() is null))
        {
            usable[vessel] = vessel.canUseVessel;
            vessel.canUseVessel = false;
        }
    }

    static void GiveBack(Dictionary<Vessel, bool> usable)
    {
        foreach (var (vessel, canUse) in usable) vessel.canUseVessel = canUse;
    }

    /// The hidden pieces come when everything else is there.
    void DoneLoading()
    {
        LetPiecesBeFound(centerPar, isUnlockLeftDoor);
        LetPiecesBeFound(rightPar, isUnlockRightDoor);
    }

    static void LetPiecesBeFound(Node part, bool canBeFound)
    {
        foreach (var piece in part.GetAllBelow<HB_RoomPuzzleTar>()) piece.this_Coll2D!.IsOn = canBeFound;
    }

    public override bool IsDarkAt(Vector2 place) =>
        new[] { lDarkTf, rDarkTf }.Any(dark => dark.IsActive && dark.GetAllBelow<Collider>().Exists(night => night.Contains(place)));

    public void UnlockLeftDoor()
    {
        isUnlockLeftDoor = true;
        onUnlockLeftDoor.Raise(false);
        Brighten(lDarkTf, centerPar, centerVeselDic);
    }

    public void UnlockRightDoor()
    {
        isUnlockRightDoor = true;
        onUnlockRightDoor.Raise(false);
        Brighten(rDarkTf, rightPar, rightVeselDic);
    }

    void Brighten(Node dark, Node part, Dictionary<Vessel, bool> usable)
    {
        foreach (var veil in dark.GetAllBelow<Drawable>()) veil.FadeTo(0, Dawn);
        Tweens.Delay(dark, Dawn, () =>
        {
            dark.IsOn = false;
            GiveBack(usable);
            LetPiecesBeFound(part, true);
        });
    }

    public void SavePrincess()
    {
        isSavedPrincess = true;
        onSavedPrincess.Raise(false);
    }

    void SaveRoomData_BeforeB()
    {
        GiveBack(centerVeselDic);
        GiveBack(rightVeselDic);
        LetPiecesBeFound(Node, true);
    }
}

public class CastleSaveEntity(EEntityType type, IEntityBase owner) : RoomBaseSaveEntity(type, owner);

public class CastleSaveData : RoomBaseSaveData
{
    [OfThing] public bool isUnlockLeftDoor, isUnlockRightDoor, isSavedPrincess;
}
