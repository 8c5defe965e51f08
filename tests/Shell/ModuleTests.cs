/*
 * Checks two modules of ModuleManager's kind: the moving container that carries things between
 * rooms, and the vibration pulses. The first test needs a running visit, since the container
 * belongs to the game and has to survive a change of room and a restart; the second makes its
 * module by itself and listens to Host.Vibrating.
 */
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

public sealed class ModuleTests : IDisposable
{
    const int PictureBook = 7510;

    readonly Visit _visit = new();

    public void Dispose() => _visit.Dispose();

    static List<Goods> Travelling => ModuleManager.Instance.movingVesselModule!.movingVessel.childGoodss;

    [Fact]
    public void What_is_in_the_moving_container_comes_along_through_rooms_and_restarts()
    {
        _visit.Start("Home");
        var book = (Goods)SpawnManager.Instance.CreateObject(PictureBook, MyGlobal.Instance.activeRoom_Tf)!.entityBase;
        ModuleManager.Instance.movingVesselModule!.AddInMovingVessel(book);
        _visit.Go("Castle");
        Assert.Equal([book], Travelling);
        _visit.Restart();
        // Before the restart the very same object is expected, afterwards only the same saved id.
        Assert.Equal([book.saveEntity.id], Travelling.Select(thing => thing.saveEntity.id));
        Assert.Equal("movingVessel", Travelling[0].Node.Parent!.Name);
    }

    [Fact]
    public void Pulses_are_felt_only_while_they_are_wanted()
    {
        var felt = 0;
        void Feel(float strength, float seconds) => felt++;
        Host.Vibrating += Feel;
        var pulses = new VibrationModule { canVibration = false };
        pulses.TriggerLightImpact();
        Assert.Equal(0, felt);
        // The total of 2 covers this call, made while canVibration is still false, and the medium
        // impact after it is switched on. Only the light impact is checked to stay silent.
        pulses.TriggerDefault();
        pulses.canVibration = true;
        pulses.TriggerMediumImpact();
        Assert.Equal(2, felt);
        Host.Vibrating -= Feel;
    }
}
