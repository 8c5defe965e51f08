/*
 * While the vessel is empty, a button shows; a click on it starts a rewarded ad whose callback
 * puts new goods in. ShowState derives both the vessel's usability and the button from the child
 * count, so it has to run after loading, after a removal and after a refill.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// The basket of cotton. Once it is empty, an advertisement fills it again.
[NeedsChild("adPre")]
public sealed class Ho_CottonBasketVessel : Vessel
{
    MyCollButton adPreBtn = null!;

    /// New cotton comes to the places below the button.
    IReadOnlyList<Node> cottonCrePoints => adPreBtn.Node.Children;

    public override void InitAll()
    {
        base.InitAll();
        adPreBtn = Node.Part<MyCollButton>("adPre");
        adPreBtn.OnMouseClick += AdsGetCotton;
        onChildRemoved += _ => ShowState();
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        ShowState();
    }

    void ShowState()
    {
        var isEmpty = childGoodss.Count == 0;
        SetVesselCanUse(!isEmpty);
        adPreBtn.Node.IsOn = isEmpty;
    }

    void AdsGetCotton() => RewardedAds.Instance.ShowAds(() =>
    {
        // The callback comes later, and the basket may be gone by then.
        if (Node.IsGone) return;
        // Zip ends with the shorter list: with 3 places and 5 ids, 3 are made, and the shuffle
        // decides which.
        foreach (var (place, baseId) in cottonCrePoints.Zip(Chance.Shuffled(MyConst.Ho_adsGetCottons)))
        {
            if (SpawnManager.Instance.CreateObject(baseId, Node, place.Position)?.entityBase is not Goods cotton) continue;
            InVessel(cotton);
        }
        AudioManager.Instance.PlaySound(SoundType.unlockFurniture);
        SpawnManager.Instance.CreatEffect(EffectBaseIdType.unlockStar, MyGlobal.Instance.activeRoom_Tf, adPreBtn.this_Coll2D!.Bounds.Centre.At(Node.Position.Z - 0.2f));
        ShowState();
    });
}
