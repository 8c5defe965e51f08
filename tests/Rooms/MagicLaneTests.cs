using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// The magic lane as it is shipped.
public sealed class MagicLaneTests() : ShippedRoom("MagicLane")
{
    static ML_Store Shop(RoomNameType way) => Scene.FindAll<ML_Store>().Single(shop => shop.tarRoomType == way);

    static void Drop(Goods goods, Node place)
    {
        goods.pos = place.Position;
        goods.HitVessel();
    }

    [Fact]
    public void X()
    {
        var shop = Shop(RoomNameType.Home);
        var gem = Make(MyConst.oreStone_blue);
        var socket = shop.Node.FindChild("oreStoneVessel")!;
        var v = socket.Get<Vessel>()!;
        Console.WriteLine($"{v.canUseVessel} {v.maxCount} {v.Mytitle} {string.Join(",", gem.hitTitles)} {v.CanInVessel(gem)} {socket.Position} {socket.Get<Collider>()!.Bounds}");
        Drop(gem, socket);
        Assert.Equal(socket, gem.parentVessel?.Node);
    }
}
