using System.Numerics;
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// A room as it is shipped. Whatever is done there, nothing may go wrong unseen.
public abstract class ShippedRoom : IDisposable
{
    readonly string _room;
    readonly Visit _visit = new();

    protected ShippedRoom(string room) => _visit.Start(_room = room);

    public void Dispose()
    {
        _visit.Dispose();
        Assert.Empty(_visit.Errors);
    }

    protected static Node Room => MyGlobal.Instance.activeRoom_Tf!;

    protected static T The<T>() where T : class => Scene.Find<T>()!;

    protected static Goods Make(int baseId) => (Goods)SpawnManager.Instance.CreateObject(baseId, Room)!.entityBase;

    /// The pictures in thought bubbles are things, too.
    protected static List<Goods> All(int baseId) =>
        (SpawnManager.Instance.GetUsingCacheBaseId(baseId) ?? []).Select(copy => copy.entityBase).OfType<Goods>().Where(goods => goods.saveEntity.canBeSaved).ToList();

    protected static Goods Named(string name) => Scene.FindAll<Goods>().First(goods => goods.Node.Name == name && goods.saveEntity.canBeSaved);

    /// Where on the screen a finger takes it.
    protected static Vector2 Show(Node node)
    {
        var point = RoomFinger.PointOn(node);
        Assert.True(point is not null, $"{node.Path} is covered");
        return point!.Value;
    }

    protected static void Tap(Node node) => RoomFinger.Tap(Show(node));

    /// Takes a thing from where it is, and lets go of it there.
    protected static T Drop<T>(T thing, Vector3 place) where T : Goods
    {
        thing.OutVessel(true);
        thing.pos = place;
        thing.HitVessel();
        return thing;
    }

    /// It is let go where a place takes it, and there at the face of a friend who stands before that.
    protected static T Offer<T>(T thing, Component place) where T : Goods
    {
        const int mao = 1012;
        var (friend, middle) = (Make(mao), place.Node.Get<Collider>()!.Bounds.Centre);
        friend.pos = middle.At(-5);
        friend.pos += (middle - friend.Node.FindChild("EyesPos")!.Position.Flat()).At(0);
        thing.TouchDown();
        thing.pos += (middle - thing.this_Coll2D!.Bounds.Centre).At(0);
        thing.TouchUp();
        return thing;
    }

    protected void Go(string room) => _visit.Go(room);

    protected void Restart() => _visit.Restart();

    /// By way of the map.
    protected void LeaveAndComeBack()
    {
        Go("SelectRoom");
        Go(_room);
    }
}
