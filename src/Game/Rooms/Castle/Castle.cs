using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The castle. Behind the court lie the garden and the tower, each under its own night until its gate opens; in the tower the princess sleeps.
public sealed class Castle : RoomBase
{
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

    CA_DarkPart _garden = null!, _tower = null!;

    /// Whether the containers that lie in the dark could be used before.
    public Dictionary<Vessel, bool> centerVeselDic => _garden.Containers;
    public Dictionary<Vessel, bool> rightVeselDic => _tower.Containers;

    public override void InitAll()
    {
        base.InitAll();
        (_garden, _tower) = (new(lDarkTf, centerPar), new(rDarkTf, rightPar));
        EventManager.Instance.Register(EventID.Init_Done, Init_Done);
        EventManager.Instance.Register(EventID.DoneLoading, DoneLoading);
        EventManager.Instance.PreRegister(EventID.SaveRoomData_BeforeB, SaveRoomData_BeforeB);
    }

    void Init_Done()
    {
        if (!isUnlockLeftDoor) _garden.Shut();
        if (!isUnlockRightDoor) _tower.Shut();
        if (isUnlockLeftDoor) onUnlockLeftDoor.Raise(true);
        if (isUnlockRightDoor) onUnlockRightDoor.Raise(true);
        (lDarkTf.IsOn, rDarkTf.IsOn) = (!isUnlockLeftDoor, !isUnlockRightDoor);
    }

    void DoneLoading()
    {
        _garden.LetPiecesBeFound(isUnlockLeftDoor);
        _tower.LetPiecesBeFound(isUnlockRightDoor);
        // The garden's night reaches over the tower's first niche: what lies there belongs to the tower.
        if (!isUnlockRightDoor) _tower.KeepThings();
        if (!isUnlockLeftDoor) _garden.KeepThings();
    }

    public override bool IsDarkAt(Vector2 place) =>
        lDarkTf.IsActive && _garden.Covers(place) || rDarkTf.IsActive && _tower.Covers(place);

    public override bool IsNight(Node node) => node == lDarkTf || node == rDarkTf;

    public void UnlockLeftDoor()
    {
        isUnlockLeftDoor = true;
        onUnlockLeftDoor.Raise(false);
        _garden.Brighten();
    }

    public void UnlockRightDoor()
    {
        isUnlockRightDoor = true;
        onUnlockRightDoor.Raise(false);
        _tower.Brighten();
    }

    public void SavePrincess()
    {
        isSavedPrincess = true;
        onSavedPrincess.Raise(false);
    }

    void SaveRoomData_BeforeB()
    {
        _garden.GiveBack();
        _tower.GiveBack();
    }
}

public class CastleSaveEntity(EEntityType type, IEntityBase owner) : RoomBaseSaveEntity(type, owner);

public class CastleSaveData : RoomBaseSaveData
{
    [OfThing] public bool isUnlockLeftDoor, isUnlockRightDoor, isSavedPrincess;
}
