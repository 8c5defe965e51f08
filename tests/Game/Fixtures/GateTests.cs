/*
 * Lets an apple go at the vine gate of the Castle room and checks that two seconds later it is in
 * no vessel and lies exactly at the gate's end node.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

public sealed class GateTests() : ShippedRoom("Castle")
{
    [Fact]
    public void What_is_let_go_at_the_vines_lies_before_them()
    {
        const int apple = 5;
        var gate = Room.FindChild("vine_gate")!;
        var thing = Drop(Make(apple), gate.Position + new Vector3(0.9f, 2.5f, 0));
        Theatre.Play(2);
        Assert.Null(thing.parentVessel);
        Assert.Equal(gate.FindChild("leaveCirrusVessel/end")!.Position.Flat(), thing.pos.Flat());
    }
}
