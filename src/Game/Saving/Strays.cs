using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Brings back what its stored place keeps out of reach: whatever the record says, the child finds it.
static class Strays
{
    /// How far outside the room, and outside its container, something may be; and how far behind where it lies.
    const float Margin = 1, FromContainer = 4, Behind = 2;
    /// Below the floor there may be a cave or the sea.
    const float Deepest = 60;

    public static void BringBack(IEntityBase thing)
    {
        if (MyGlobal.Instance.activeRoom_Tf is not { } room) return;
        // Its record names no place: it hangs where it was made.
        if (thing is Goods lost && lost.Node.Parent == MyGlobal.Instance.Node) lost.HangBelow(room);
        if (thing is Goods { parentVessel: null } free && IsFloor(free.Node.Parent))
        {
            // Who may not be taken says so himself when the room is there.
            if (!free.canTouch) free.SetCanTouch(true);
            if (IsInRoom(free.pos, Deepest)) free.HangBelow(RoomBase.Instance?.GroundAt(free.pos.Y));
        }
        if (!IsStray(thing, room)) return;
        var home = ShippedHere(thing.saveEntity);
        // What has yet to be dug out waits above the room.
        if (home?.lPos == thing.localPos) return;
        Log.Warn($"{thing.saveEntity.id} is out of reach at {thing.pos} and is brought back", thing.Node.Path);
        if (home is not null)
        {
            thing.localPos = home.lPos;
            thing.Node.SetSortingOrder(home.order);
        }
        else if (thing is Goods goods) Drop(goods);
        else thing.localPos = default;
    }

    static bool IsStray(IEntityBase thing, Node room) => thing switch
    {
        RoomBase => false,
        // The drawer lays out its own.
        Goods { parentVessel: { } vessel } goods => vessel is not IBagBanContentVessel && !IsNear(goods, vessel),
        // A cloud hangs before everything, however low.
        Goods { ThisSortingOrder: var order } when IsFloor(thing.Node.Parent) => !IsInRoom(thing.pos) || order == 0 && thing.pos.Z > thing.pos.Y + Behind,
        _ => thing.Node.IsInside(room) && !IsInRoom(thing.pos, Deepest),
    };

    static bool IsFloor(Node? place) => place == MyGlobal.Instance.activeRoom_Tf || place == RoomBase.Instance?.GroundPar;

    static bool IsNear(Goods goods, Vessel vessel)
    {
        var place = goods.pos.Flat();
        var nearest = vessel.this_Coll2D is { Bounds: var box } ? Vector2.Clamp(place, box.Min, box.Max) : vessel.pos.Flat();
        return Vector2.Distance(place, nearest) < FromContainer && goods.localPos.Z < Behind;
    }

    static bool IsInRoom(Vector3 place, float below = Margin)
    {
        if (MyGlobal.Instance is not { leftRange: { } left, rightDownRange: { } right }) return true;
        var top = Camera.Main.Node.Position.Y + Camera.Main.HalfHeight;
        return place.X > left.Position.X - Margin && place.X < right.Position.X + Margin && place.Y > right.Position.Y - below && place.Y < top + Margin;
    }

    /// Its first record, if it is still where it was then.
    public static BasicSaveData? ShippedHere(BaseSaveEntity thing) =>
        SaveManager.Instance.GetInitData(SaveManager.RoomKey(MyGlobal.Instance.activeRoomType))?.Find(thing.id.baseId, thing.id.insId) is BasicSaveData first
        && first.parPath == SaveCtrl.GetHierarchyPath(thing) ? first : null;

    /// Once more into its container, or from the middle of the view onto the floor.
    static void Drop(Goods goods)
    {
        if (goods.parentVessel is { } vessel)
        {
            goods.localPos = default;
            vessel.HowDoInVessel(goods, vessel.pos);
        }
        else if (IsFloor(goods.Node.Parent))
        {
            goods.pos = new(MyGlobal.Instance.Fit_InScene(goods, goods.pos).X, Camera.Main.Node.Position.Y, 0);
            goods.DropInGroundLine(goods.pos.Flat());
        }
        else
        {
            goods.localPos = default;
            // Above the room nothing waits but what is dug out one day.
            if (IsInRoom(goods.pos, Deepest)) return;
            goods.HangBelow(MyGlobal.Instance.activeRoom_Tf);
            Drop(goods);
        }
    }
}
