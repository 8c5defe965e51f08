/*
 * Sends sniffers out when a coin is added or loading closes, and takes them back in. DecPickCoin
 * runs SendOut, which moves a sniffer from this vessel to laneVessel; ML_Sniff calls BackHome on
 * its return, and PutDownCoin either sends it straight out again or hides it. Both routines work
 * the door through one shared count, so their calls of OpenCloseDoor have to stay in pairs.
 * laneVessel must be set before InitAll.
 */
using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The sniffers' house. They come out for coins and carry them in.
[NeedsChild("sniffPoint"), NeedsChild("Opened"), NeedsChild("Closed")]
public sealed class ML_SniffHouse : Vessel
{
    public ML_LaneVessel laneVessel = null!;

    /// How many want the door open.
    int closeDoorQueueIndex;

    /// Before the door.
    public Node sniffPoint { get; private set; } = null!;

    public override void InitAll()
    {
        base.InitAll();
        sniffPoint = Node.Child("sniffPoint")!;
        laneVessel.onAddCoin += DecPickCoin;
        EventManager.Instance.Register(EventID.CloseLoading, DecPickCoin);
    }

    public override bool InitInVessel(Goods goods)
    {
        goods.Node.IsOn = false;
        return base.InitInVessel(goods);
    }

    void OpenCloseDoor(bool isOpen)
    {
        // When two go out together the count runs 1, 2, 1, 0, and the door closes at 0.
        closeDoorQueueIndex += isOpen ? 1 : -1;
        var isOpened = closeDoorQueueIndex > 0;
        (Node.Child("Opened")!.IsOn, Node.Child("Closed")!.IsOn) = (isOpened, !isOpened);
    }

    /// Sends out as many as there are coins for.
    void DecPickCoin()
    {
        // The loop needs a copy, as SendOut takes sniffers out of childGoodss. One that still has
        // its coin is being unloaded by PutDownCoin and is passed over.
        foreach (var sniff in childGoodss.OfType<ML_Sniff>().Where(sniff => !sniff.haveCoin).ToList())
            if (laneVessel.FindNearSeed(sniff) is not null) Run(SendOut(sniff));
    }

    IEnumerator SendOut(ML_Sniff sniff)
    {
        OpenCloseDoor(true);
        sniff.Node.IsOn = true;
        sniff.Show("moren");
        sniff.OutVessel(true);
        laneVessel.InVessel_Rebuild(sniff);
        sniff.SetCanTouch(true);
        laneVessel.AddSeedAndEater(sniff);
        yield return Wait.Seconds(0.3f);
        OpenCloseDoor(false);
    }

    public void BackHome(ML_Sniff sniff) => Run(PutDownCoin(sniff));

    IEnumerator PutDownCoin(ML_Sniff sniff)
    {
        OpenCloseDoor(true);
        sniff.OutVessel(true);
        InVessel_Rebuild(sniff);
        sniff.SetCanTouch(false);
        if (sniff.haveCoin) yield return Wait.Seconds(0.5f);
        sniff.haveCoin = false;
        if (laneVessel.FindNearSeed(sniff) is not null) yield return SendOut(sniff);
        else
        {
            yield return Wait.Seconds(0.2f);
            // During the wait DecPickCoin may have sent it out again, and then it must stay
            // visible.
            if (sniff.parentVessel == this) sniff.Node.IsOn = false;
        }
        OpenCloseDoor(false);
    }
}
