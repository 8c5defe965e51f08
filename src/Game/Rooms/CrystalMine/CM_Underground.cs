using Mossmere.Stage;
using static Mossmere.Game.CrystalMineCtrl.UndergroundSwitType;

namespace Mossmere.Game;

/// The cave. As soon as the feather sets off for it, things fall to its floor and stay within its walls.
[NeedsChild("left"), NeedsChild("right")]
public sealed class CM_Underground : MulEntity
{
    public override void Init_DoneData()
    {
        base.Init_DoneData();
        var mine = Node.GetAbove<CrystalMineCtrl>()!;
        mine.onSwitUpDown += OnSwitchUpDown;
        ChangeLRG(mine.feather.isUp);
    }

    void OnSwitchUpDown(CrystalMineCtrl.UndergroundSwitType step)
    {
        if (step is enter or escape) ChangeLRG(isUp: step == escape);
        if (step == enterFin) BringDown();
    }

    /// Whoever can fly and was let go on the way would hang in the rock for ever.
    void BringDown()
    {
        foreach (var lost in Node.GetOfChildren<Goods>().Where(goods => goods.FingerID < 0 && goods.endlocalPos.Y > -Floating.BelowTop).ToList()) lost.DropInGroundLine(lost.pos.Flat());
    }

    /// What lies below hangs below: it is not taken for something that fell out of the room above.
    public void ChangeLRG(bool isUp)
    {
        var room = RoomBase.Instance!;
        room.GroundPar = isUp ? room.Node : Node;
        (MyGlobal.Instance.leftRange, MyGlobal.Instance.rightDownRange) = isUp ? (room.Node.Child("Left"), room.Node.Child("Right")) : (Node.Child("left"), Node.Child("right"));
    }
}

/// The cave's upper floor. Whoever is let go before it stands on it, though the feet are already below its edge.
public sealed class CM_GalleryFloor : EndToTargetVessel
{
    public override bool TakesByMiddle(Goods goods) => true;

    public override bool CanInVessel(Goods goods) => goods.pos.Y < this_Coll2D!.Bounds.Min.Y && base.CanInVessel(goods);
}
