/*
 * Tests two things that are grabbed but do not move from their place: a wheel that turns with the
 * finger, and a basket that hands out new things. Make builds such a widget from a bare node with
 * a box of 2 by 2, and the fingers then move in small steps.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

public sealed class DragWidgetTests : IDisposable
{
    const int Apple = 5;

    readonly Playroom _room = new();
    public void Dispose() => _room.Dispose();

    T Make<T>(float x) where T : TouchItem, new()
    {
        var node = new Node("widget", _room.Room) { Position = new(x, -2, -2) };
        node.Add(new BoxCollider { Size = new(2, 2) });
        var made = node.Add<T>();
        Theatre.Step();
        return made;
    }

    /// A finger goes round it, by so many degrees; within limits it turns back at once when the finger does.
    [Theory]
    [InlineData(false, 0, 0, 200, 200), InlineData(true, 0, 0, 90, 270), InlineData(false, -30, 30, 100, 30), InlineData(false, -30, 30, -100, 330)]
    public void A_wheel_follows_a_finger_around_it(bool reverse, float least, float most, float way, float angle)
    {
        var wheel = Make<DragRotate>(0);
        (wheel.reverse, wheel.leftRotate, wheel.rightRotate) = (reverse, least, most);
        // A point on a circle of 0.8 around the wheel, inside its box at the start, where the
        // finger presses at 0 degrees.
        Vector2 At(float degrees) => wheel.pos.Flat() + 0.8f * new Vector2(MathF.Cos(float.DegreesToRadians(degrees)), MathF.Sin(float.DegreesToRadians(degrees)));
        _room.Press(wheel, new(0.8f, 0));
        for (var i = 1; i <= 20; i++) _room.Carry(At(way * i / 20), 0.02f);
        // Angles are read from 0 to 360: a reversed quarter turn of 90 gives 270, and the limit of
        // -30 gives 330.
        Assert.Equal(angle, wheel.localAngle.Z, 0);
        // Equal limits mean none. At a limit the surplus is forgotten: after 100 degrees the wheel
        // stands at 30, and going back to 90 gives 20 at once, not only after 70 degrees of slack.
        if (least != most)
        {
            _room.Carry(At(way - MathF.CopySign(10, way)), 0.02f);
            Assert.Equal(angle - MathF.CopySign(10, way), wheel.localAngle.Z, 0);
        }
        _room.LetGo();
        Assert.Equal(-2, wheel.pos.Y);
    }

    [Fact]
    public void Whoever_reaches_into_a_basket_has_a_new_thing_in_hand()
    {
        var basket = Make<DragToCreateSth>(3);
        basket.toCreate_BaseId = Apple;
        for (var i = 0; i < 2; i++)
        {
            Fingers.Press(0, Camera.Main.WorldToScreen(basket.pos.Flat()));
            Theatre.Play(0.1f);
            // The basket has no finger (-1), because finger 0 went over to the new apple.
            Assert.Equal(-1, basket.FingerID);
            Assert.Equal(0, ((Goods)SpawnManager.Instance.GetUsingCacheBaseId(Apple)![i].entityBase).FingerID);
            for (var step = 1; step <= 10; step++)
            {
                Fingers.Move(0, Camera.Main.WorldToScreen(new(3 - 0.5f * step, -2)));
                Theatre.Step();
            }
            _room.LetGo();
            Theatre.Play(1);
        }
        Assert.Equal((2, new Vector3(3, -2, -2)), (SpawnManager.Instance.GetUsingCacheBaseId(Apple)!.Count, basket.pos));
        // It is saved, but a wrong number there does not empty the basket.
        var record = (DragToCreateSthSaveData)Records.FromText<BaseSaveData>(Records.ToText(basket.saveEntity.GenSaveData()))!;
        Assert.Equal(Apple, record.toCreate_BaseId);
        record.toCreate_BaseId = 0;
        record.ApplySaveDataToEntity(basket.saveEntity);
        Assert.Equal(Apple, basket.toCreate_BaseId);
    }
}
