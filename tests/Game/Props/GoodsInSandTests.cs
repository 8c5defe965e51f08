/*
 * Checks that a shell starts out buried and that a touch uncovers it, also after it is moved and
 * the room is left; a set mpb means buried.
 */
namespace Mossmere.Game.Tests;

public sealed class GoodsInSandTests() : ShippedRoom("MermaidBeach")
{
    [Fact]
    public void A_shell_is_buried_until_it_is_touched_and_nowhere_else()
    {
        static bool IsBuried() => Named("fan_shell").mpb is not null;
        Assert.True(IsBuried());
        LeaveAndComeBack();
        Assert.True(IsBuried());
        Tap(Named("fan_shell").Node);
        Assert.False(IsBuried());
        Drop(Named("fan_shell"), new(28, -4, 0));
        LeaveAndComeBack();
        Assert.False(IsBuried());
    }
}
