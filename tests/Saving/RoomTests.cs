/*
 * Checks what becomes of a room's things when the child goes to another room and returns: moved
 * ones stay moved, destroyed ones stay away and new ones come back under their numbers. Entering
 * the next room is what puts the last one away.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

public sealed class RoomTests : IDisposable
{
    readonly World _world = new();
    public void Dispose() => _world.Dispose();

    [Fact]
    public void A_room_is_built_from_what_is_shipped_and_then_from_what_the_child_left()
    {
        _world.Enter(RoomNameType.Home);
        var apple = World.Live(World.Apple, 4001);
        Assert.Equal("Home/shelf/board/apple", apple.Node.Path);
        Assert.Equal("Home", RoomBase.Instance!.Node.Name);
        Assert.Equal("Drawer/pear", World.Live(World.Pear, 1).Node.Path);

        apple.localPos = new(1, 2, 0);
        apple.Node.SetParent(MyGlobal.Instance.activeRoom_Tf);
        SpawnManager.Instance.MyDestory(World.Live(World.Apple, 4002), false);
        var pear = _world.Create(World.Pear, position: new Vector3(5, 0, 0));
        Assert.Equal(4201, pear.saveEntity.id.insId);
        _world.Enter(RoomNameType.Castle);
        // While the castle is open, the pear left at home must not be among the things in use.
        Assert.Null(SpawnManager.Instance.GetUsingGoData(World.Pear, 4201));
        _world.Enter(RoomNameType.Home);

        Assert.Equal("Home/apple", World.Live(World.Apple, 4001).Node.Path);
        Assert.Null(SpawnManager.Instance.GetUsingGoData(World.Apple, 4002));
        Assert.Equal(5, World.Live(World.Pear, 4201).pos.X);
    }

    [Fact]
    public void A_thing_left_in_another_room_keeps_its_number()
    {
        _world.Enter(RoomNameType.Home);
        var apple = _world.Create(World.Apple);
        // In the drawer the apple travels along to the castle, where it is put down.
        apple.Node.SetParent(Scene.Root("Drawer"));
        _world.Enter(RoomNameType.Castle);
        apple.Node.SetParent(MyGlobal.Instance.activeRoom_Tf);
        _world.Enter(RoomNameType.Home);
        // The first new thing at home got 4201. It now lies in the castle, yet its number must not
        // be given out again.
        Assert.Equal(4202, _world.Create(World.Apple).saveEntity.id.insId);
    }
}
