using Mossmere.Stage;

namespace Mossmere.Game;

/// Closes a place of a room until somebody has watched a short film; then it stays open until the game ends.
[NeedsChild("adsBtn"), NeedsComponent(typeof(TouchItem))]
public sealed class Ho_AdsLockArea : BasicEntity
{
    /// What can be closed, in all rooms.
    public enum AreaType
    {
        none, Ho_purpleTreeKettleArea, Ho_wardrobe, FI_thirdWakeUpAnimal, MB_toiletArea, Rm_weatherBallVessel3, Rm_weatherBallVessel4,
    }

    const float Small = 0.9f, Large = 1.1f, PulseTime = 1.3f;

    static Ho_AdsLockArea() => Theatre.Opening += unlockedAreaList.Clear;

    public AreaType areaType;
    /// They take nothing as long as it is closed.
    public List<Vessel> lockedVesels = [];
    /// So is this one.
    public Ho_Wardrobe? wardrobe;

    List<bool> vesselDefCanUseList = [];
    Node adsBtn = null!;

    public static List<AreaType> unlockedAreaList { get; } = [];

    public override void InitAll()
    {
        base.InitAll();
        vesselDefCanUseList = lockedVesels.ConvertAll(vessel => vessel.canUseVessel);
        adsBtn = Node.FindChild("adsBtn")!;
        adsBtn.Get<MyCollButton>()!.OnMouseClick += ClickUnlockArea;
        EventManager.Instance.Register(EventID.Init_Done, Init_Done);
    }

    /// Nobody is ever shut in; what the child has put there comes out.
    void Init_Done(object[] args)
    {
        var isInUse = lockedVesels.Exists(vessel => vessel.childGoodss.Exists(guest => guest is IBasicAnim));
        Node.IsOn = !isInUse && !unlockedAreaList.Contains(areaType);
        if (!Node.IsOn) return;
        foreach (var vessel in lockedVesels) vessel.SetVesselCanUse(false);
        if (!SaveManager.Instance.isSaveInitData)
            lockedVesels.SelectMany(vessel => vessel.childGoodss).Where(goods => Strays.ShippedHere(goods.saveEntity) is null).ToList().ForEach(MyGroundLine.HopOut);
        wardrobe?.SetLocked(true);
        adsBtn.LocalScale = new(Small);
        adsBtn.ScaleTo(Large, PulseTime).Sway();
        MyGroundLine.Instance.BringForward(Node);
    }

    public void ClickUnlockArea() => RewardedAds.Instance.ShowAds(UnlockArea);

    public void UnlockArea()
    {
        unlockedAreaList.Add(areaType);
        if (Node.IsGone) return;
        Node.IsOn = false;
        foreach (var (vessel, canUse) in lockedVesels.Zip(vesselDefCanUseList)) vessel.SetVesselCanUse(canUse);
        wardrobe?.SetLocked(false);
        AudioManager.Instance.PlaySound(SoundType.unlockFurniture);
        SpawnManager.Instance.CreatEffect(EffectBaseIdType.unlockStar, Node.Parent, pos);
    }
}
