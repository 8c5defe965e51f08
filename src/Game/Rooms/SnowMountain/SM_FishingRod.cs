/*
 * Lets the player pull up ice blocks one at a time. PullRod makes the ice, puts the next catch in
 * it and hangs it in the follow vessel, and the rod stays busy until OnFishChildRemoved finds that
 * vessel empty. Init_DoneData restores the same state for a block that was still hanging when the
 * room was left.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// Every pull brings up a block of ice with something in it: an egg first, then a key, then everything else in turn.
[NeedsChild("follow"), NeedsChild("waterSurface"), NeedsAnimation("moren"), NeedsAnimation("diaoyu")]
public sealed class SM_FishingRod : MyCollButton
{
    const string Resting = "moren", Pulling = "diaoyu";

    Rig skAnim = null!;
    Vessel followParVessel = null!;
    Node waterSurfaceTf = null!;
    bool isCreatEgg, isCreatKey;

    /// What comes next.
    public List<int> waitFishingBaseIds { get; internal set; } = [];

    public override void InitAll()
    {
        base.InitAll();
        (skAnim, followParVessel, waterSurfaceTf) = (Node.GetBelow<Rig>()!, Node.Part<Vessel>("follow"), Node.Child("waterSurface")!);
        followParVessel.onChildRemoved += OnFishChildRemoved;
        clickPlaySound = false;
        OnMouseClick += PullRod;
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        // The room remembers what it has given, so egg and key are not fished up again on a later
        // visit. Without a room both count as not yet given.
        isCreatEgg = RoomBase.Instance is { } room && room.HaveGetted(MyConst.petFairyEgg_6);
        isCreatKey = RoomBase.Instance?.HaveGetted(MyConst.key_ice) == true;
        SetBusy(followParVessel.childGoodss.Count > 0);
        // canClick follows from the SetBusy above. With ice on the hook the pull is shown at its
        // last moment rather than played again.
        if (canClick) skAnim.Play(Resting, loop: true);
        else if (skAnim.Play(Pulling) is { } pull) pull.Time = pull.Length;
        foreach (var ice in followParVessel.childGoodss)
        {
            Wet(ice);
            // No pull is completed after a restore, so the ice is made touchable here.
            ice.SetCanTouch(true);
        }
    }

    void PullRod()
    {
        MyAnalytics.LogEvent("钓鱼的次数");
        AudioManager.Instance.PlayVoice_limitTimes(SoundType.c_clickFishRod);
        AudioManager.Instance.PlaySound(SoundType.fishRodPull);
        // Without ice the rod has not been made busy yet and can be pulled again.
        if (SpawnManager.Instance.CreateObject(Chance.AnyOf(MyConst.SM_iceList), Node)?.entityBase is not SM_Ice ice) return;
        SetBusy(true);
        if (SpawnManager.Instance.CreateObject(NextCatch(), Node)?.entityBase is Goods goods)
        {
            (goods as CM_SpOreStone)?.SwitchOreShape(SpOreShapeType.moon, SpOreColorType.green);
            ice.PutInIce(goods);
        }
        followParVessel.InVessel_Rebuild(ice);
        // Hangs the block by its top: with topPoint at (0, 1.2) the block goes to (0, -1.2), and
        // topPoint meets the vessel's origin.
        ice.localPos = -ice.topPoint.LocalPosition;
        // The block cannot be grabbed until the pull has played to its end.
        ice.SetCanTouch(false);
        Wet(ice);
        skAnim.Play(Pulling)?.Completed += _ =>
        {
            foreach (var caught in followParVessel.childGoodss) caught.SetCanTouch(true);
        };
    }

    int NextCatch()
    {
        if (!isCreatEgg)
        {
            isCreatEgg = true;
            return MyConst.petFairyEgg_6;
        }
        if (!isCreatKey)
        {
            isCreatKey = true;
            return MyConst.key_ice;
        }
        // Kinds that are not in the goods list are dropped from the queue before it is used.
        waitFishingBaseIds.RemoveAll(kind => !MyConst.SM_fishingGoodsList.Contains(kind));
        // An empty queue is filled with the whole list in a new order. With three kinds, three
        // pulls bring each of them once, and the fourth begins a new round.
        if (waitFishingBaseIds.Count == 0) waitFishingBaseIds = [.. Chance.Shuffled(MyConst.SM_fishingGoodsList)];
        var next = waitFishingBaseIds[0];
        waitFishingBaseIds.RemoveAt(0);
        return next;
    }

    void Wet(Goods ice) => WaterVessel.HideBelow(ice, waterSurfaceTf.Position.Y);

    void OnFishChildRemoved(Goods ice)
    {
        WaterVessel.SetDefMat(ice);
        // While another block still hangs there, the rod stays busy.
        if (followParVessel.childGoodss.Count > 0) return;
        SetBusy(false);
        skAnim.Play(Resting, loop: true);
    }
}

public class SM_FishingRodSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class SM_FishingRodSaveData : BasicSaveData
{
    /// <summary>
    /// Only the queue is kept here; the flags for egg and key are worked out anew from the room.
    /// </summary>
    [OfThing] public List<int> waitFishingBaseIds = [];
}
