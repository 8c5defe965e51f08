using System.Numerics;
using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop.Tests;

/// The makers' buttons over a room.
public sealed class TrialTests : IDisposable
{
    readonly Visit _visit = new();

    public void Dispose() => _visit.Dispose();

    static int Made => MyGlobal.Instance.activeRoom_Tf?.GetAllBelow<Goods>().Count(thing => thing.saveEntity.id.baseId == 1) ?? 0;

    static void Pull(string button, Vector2 way = default)
    {
        var place = Aim.PointOn(Aim.At(button));
        Fingers.Press(0, place);
        Theatre.Play(0.1f);
        Fingers.Move(0, place + way);
        Theatre.Play(0.1f);
        Fingers.Release(0);
        Theatre.Play(1);
    }

    [Fact]
    public void What_is_made_in_a_room_comes_back_after_saving_and_reading()
    {
        _visit.Start("Castle");
        Trial.LayTools();
        Theatre.Play(0.1f);
        Pull("create", new(1000, 200));
        Assert.Equal(1, Made);
        Pull("outlines");
        Pull("save");
        Assert.Equal(0, Made);
        Pull("read");
        Assert.Equal(1, Made);
        Assert.Empty(_visit.Errors);
    }
}
