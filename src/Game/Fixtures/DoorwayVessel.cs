using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A way into another room. It takes what the drawer can keep: whoever is put into it comes along in the drawer, with all he wears and holds,
/// and is shown there when the child arrives.
public sealed class DoorwayVessel : Vessel
{
    /// Somebody went in and is in the drawer now. The owner of the door leads the child after him.
    public Action? onGoneIn;

    public DoorwayVessel() => (Mytitle, pointCount, onlyInclude, putInEase) = (_MyTitleEnum.bagBan, 0, true, Ease.Unset);

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        goods.OutVessel(false);
        BanShi.Instance.bagBanVessel.PutInBagBan(goods);
        ShowOnArrival((IInBagBanStuff)goods);
        onGoneIn.Raise();
    }

    /// The switch begins; nobody else goes in.
    public void LeadTo(RoomNameType room)
    {
        SetVesselCanUse(false);
        DontDestory.Instance.ReInRoom(room, true);
    }

    static void ShowOnArrival(IInBagBanStuff traveller)
    {
        EventManager.Instance.Register(EventID.CloseLoading, Show);

        void Show()
        {
            EventManager.Instance.UnRegister(EventID.CloseLoading, Show);
            var drawer = BanShi.Instance;
            if (drawer.titleItems.Find(tab => tab.tarContent.GetChildStuff().Contains(traveller)) is not { } tab) return;
            drawer.SwitchTitleItem(tab);
            drawer.OpenBanshi();
        }
    }
}
