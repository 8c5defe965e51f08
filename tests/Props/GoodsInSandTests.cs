/*
 * Shows in the shipped beach room that a shell stays buried over a journey until a tap frees it,
 * and stays free afterwards.
 */
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

public sealed class GoodsInSandTests() : ShippedRoom("MermaidBeach")
{
    [Fact]
    public void A_shell_is_buried_until_it_is_touched_and_nowhere_else()
    {
        // Asks for the shell anew, so it also holds after a return.
        static bool IsBuried() => Named("fan_shell").mpb is not null;
        Assert.True(IsBuried());
        LeaveAndComeBack();
        Assert.True(IsBuried());
        Tap(Named("fan_shell").Node);
        Assert.False(IsBuried());
        Named("fan_shell").pos = new(28, -4, 0);
        Named("fan_shell").HitVessel();
        LeaveAndComeBack();
        Assert.False(IsBuried());
    }
}
