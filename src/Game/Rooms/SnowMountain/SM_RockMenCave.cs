using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A cave shut by a stone face. When its last piece is in its place, the face rolls aside.
[NeedsChild("lockDoor"), NeedsChild("Opened/door")]
public sealed class SM_RockMenCave : BasicEntity
{
    const float RollTime = 3, Turns = -360;

    /// Holds those who wait for the cave to open.
    public Vessel? cageVessel;
    /// Somebody inside answers whoever touches the face.
    public ClickPlayVoice? voiceBtn;

    Node lockDoorTf = null!, openedTf = null!;
    List<SM_RockMenVessel> rockMenVesselList = [];
    /// They stay in their cage as long as the cave is shut.
    List<Id> defLockTarIdList = [];

    public override void InitAll()
    {
        base.InitAll();
        (lockDoorTf, openedTf) = (Node.Child("lockDoor")!, Node.Child("Opened")!);
        rockMenVesselList = lockDoorTf.GetAllBelow<SM_RockMenVessel>(inactiveToo: true);
        EventManager.Instance.Register(EventID.Init_Done, Init_Done);
    }

    /// Those whom the layout puts into the cage stay behind its icicles, while others travel with the drawer.
    public override void Init_DoneData()
    {
        base.Init_DoneData();
        if (!SaveManager.Instance.isSaveInitData) return;
        defLockTarIdList = [.. Caged.Select(friend => friend.saveEntity.id)];
        SetFree(false);
    }

    IEnumerable<BagBanGoods_Back> Caged => cageVessel?.childGoodss.OfType<BagBanGoods_Back>() ?? [];

    void SetFree(bool isFree)
    {
        foreach (var friend in Caged)
        {
            friend.SetCanTouch(isFree);
            friend.SetTravels(isFree);
        }
    }

    /// Its pieces tell whether it is open.
    public bool IsUnlockCave() => rockMenVesselList.TrueForAll(slot => slot.childGoodss.Count > 0);

    void Init_Done()
    {
        var isOpen = IsUnlockCave();
        (lockDoorTf.IsOn, openedTf.IsOn) = (!isOpen, isOpen);
        voiceBtn?.canPlayVoice = !isOpen;
        // What fell in between the icicles would push a friend out.
        cageVessel?.SetVesselCanUse(isOpen);
        if (isOpen) return;
        foreach (var slot in rockMenVesselList) slot.onChildAddedFin += _ => { if (IsUnlockCave()) Unlock(); };
    }

    void Unlock()
    {
        voiceBtn?.canPlayVoice = false;
        Run(UnlockCaveAnim());
        cageVessel?.SetVesselCanUse(true);
        SetFree(true);
        defLockTarIdList = [];
    }

    IEnumerator UnlockCaveAnim()
    {
        MyAnalytics.LogEvent("打开石洞门的次数");
        yield return Wait.Seconds(0.5f);
        AudioManager.Instance.PlaySound(SoundType.openRockCave);
        yield return lockDoorTf.Shake(1, new(0.06f, 0.04f, 0), 40);
        openedTf.IsOn = true;
        var standing = openedTf.Child("door")!;
        standing.IsOn = false;
        lockDoorTf.LocalTurnBy(Turns, RollTime).With(Ease.InOutSine);
        yield return lockDoorTf.LocalMoveTo(standing.LocalPosition, RollTime).With(Ease.InOutSine);
        standing.IsOn = true;
        lockDoorTf.IsOn = false;
    }
}

public class SM_RockMenCaveSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class SM_RockMenCaveSaveData : BasicSaveData
{
    [OfThing] public List<Id> defLockTarIdList = [];
}

/// A gap in the face, for one piece only.
public sealed class SM_RockMenVessel : Vessel, IAwaits
{
    public string partName = "", inVessel_analyticsStr = "";

    public SM_RockMenVessel() => (Mytitle, pointCount, maxCount) = (_MyTitleEnum.shelf, 1, 1);

    public override void InitAll()
    {
        base.InitAll();
        onChildAdded += piece => piece.SetCanTouch(false);
        onChildAddedFin += piece =>
        {
            if (inVessel_analyticsStr != "") MyAnalytics.LogEvent(inVessel_analyticsStr);
            AudioManager.Instance.PlaySound(SoundType.puzzlePutRight);
            SpawnManager.Instance.CreatEffect(EffectBaseIdType.starColor_, Node.Parent, piece.this_Coll2D!.Bounds.Centre.At(piece.pos.Z));
        };
    }

    public Vessel? PlaceFor(Goods goods) => goods is SM_RockMenFragment piece && piece.partName == partName ? this : null;

    public override bool CanInVessel(Goods goods) => PlaceFor(goods) is not null && base.CanInVessel(goods);
}

/// A piece of the face.
public sealed class SM_RockMenFragment : Toys
{
    public string partName = "";

    /// It does not grow in the hand, so that it is seen where it fits.
    public override void TouchDown()
    {
        base.TouchDown();
        scaleTween = Node.ScaleTo(defScale, 0.1f);
    }
}
