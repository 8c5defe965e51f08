using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The mine cart. Tapped, or as soon as somebody sits in it, it drives through the mountain and comes back with ore.
[NeedsChild("carFollow/car/carVessel"), NeedsAnimation("moren"), NeedsAnimation("animation"), NeedsAnimation("animation2")]
public sealed class CM_TramcarCtrl : BasicEntity
{
    const float StartsAfter = 0.5f, Away = 5;
    const int LeastOre = 2, MostOre = 5, MostLying = 12;

    Rig tramcarSkAnim = null!;
    MyCollButton carBtn = null!;
    CM_TramcarVessel tramcarVessel = null!;

    public override void InitAll()
    {
        base.InitAll();
        tramcarSkAnim = Node.GetBelow<Rig>()!;
        (carBtn, tramcarVessel) = (Node.GetBelow<MyCollButton>()!, Node.GetBelow<CM_TramcarVessel>()!);
        carBtn.OnMouseClick += DriveOut;
        tramcarVessel.onRenAdded += () =>
        {
            MyAnalytics.LogEvent("坐矿车的次数");
            DriveOut();
        };
        // A wand may change the rider on the way.
        tramcarVessel.onChildRemoved += goods => goods.SetCanTouch(true);
    }

    public void DriveOut()
    {
        if (carBtn.canClick) Run(Trip());
    }

    IEnumerator Trip()
    {
        SetCanUse(false);
        var trip = FinishNow.Register(() => SetCanUse(true));
        AudioManager.Instance.PlaySound(SoundType.tramCar);
        yield return Wait.Seconds(StartsAfter);
        yield return Drive("animation", isDriveOut: true);
        yield return Wait.Seconds(Away);
        LoadOre();
        AudioManager.Instance.PlaySound(SoundType.tramCar);
        yield return Drive("animation2", isDriveOut: false);
        tramcarSkAnim.Play("moren", loop: true);
        Stand(isDriveOut: true);
        trip.End();
    }

    /// On the way nobody gets on, and a second tap takes nobody off.
    void SetCanUse(bool canUse)
    {
        carBtn.SetBusy(!canUse);
        tramcarVessel.SetFree(canUse);
    }

    Wait Drive(string way, bool isDriveOut)
    {
        Stand(isDriveOut);
        return Wait.Seconds(tramcarSkAnim.Play(way)!.Length);
    }

    /// On its way home the rig holds it upside down.
    void Stand(bool isDriveOut) => carBtn.localScale = new(1, isDriveOut ? 1 : -1, 1);

    void LoadOre()
    {
        // What nobody takes out would pile up without end.
        var room = MostLying - tramcarVessel.childGoodss.OfType<OreStone>().Count();
        for (var left = Math.Min(room, Chance.Below(MostOre - LeastOre + 1) + LeastOre); left > 0; left--)
        {
            if (SpawnManager.Instance.CreateObject(Chance.AnyOf(MyConst.oreStoneList), tramcarVessel.Node)?.entityBase is not Goods stone) continue;
            stone.localPos = new(Chance.Between(-1, 1), Chance.Between(0, 1), 0);
            tramcarVessel.InVessel(stone);
        }
    }
}

/// Carries one rider, and whatever lies beside.
public sealed class CM_TramcarVessel : Vessel
{
    /// Who gets off stands so far beside it: not before who sits there now.
    const float Beside = 2.8f;
    /// So high that hands are over the rim and the load.
    const float Seat = 0.5f;

    /// Somebody has sat down.
    public Action? onRenAdded;

    static bool IsRider(Goods goods) => goods is IChara or IHumanSize;

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        goods.rotateTween = null;
        goods.localAngle = default;
        if (!IsRider(goods))
        {
            base.HowDoInVessel(goods, dropPos);
            return;
        }
        foreach (var other in childGoodss.FindAll(other => other != goods && IsRider(other)))
        {
            other.OutVessel(true);
            other.DropInGroundLine(other.pos.Flat() + new Vector2(Beside, 0));
        }
        goods.ThisSortingOrder = 0;
        HitSth.Instance.DropAnim_Nomal(goods, new(0, Seat, 0), this);
        onRenAdded.Raise();
    }
}
