/*
 * Melts the ice in it while the bonfire burns. Ice and fire may come in either order, so both
 * events call Thaw, and losing either one calls Stop. After ThawTime the ice releases what it
 * holds towards dropPoint.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// The place for a block of ice above the bonfire. While the fire burns, the ice melts.
[NeedsChild("dropPoint")]
public sealed class SM_FireShelfVesel : SM_HangIceVessel
{
    const float ThawTime = 4, SteamAfterFire = 8;

    public SM_Bonfire? bonFire;

    /// <summary>
    /// Set only while a thaw is running; Thaw will not start a second one beside it.
    /// </summary>
    Routine? delayThawCoro;

    public override void InitAll()
    {
        base.InitAll();
        onChildAddedFin += _ => Thaw();
        onChildRemoved += goods => Stop(goods);
        bonFire?.onOpenCloseShelf += OnOpenCloseFire;
    }

    void OnOpenCloseFire(bool isOpen)
    {
        if (isOpen) Thaw();
        else if (childGoodss is [var goods, ..]) Stop(goods);
    }

    void Thaw()
    {
        if (bonFire is not { isOpened: true } || delayThawCoro is not null || childGoodss is not [SM_Ice ice, ..]) return;
        // Steam still hanging on the ice from a broken-off thaw is taken up again before new steam
        // is made.
        if ((SteamOf(ice) ?? SpawnManager.Instance.CreateObject_Temp(MyConst.SM_iceSteam, ice.Node, ice.pos)?.entityBase as Effect) is { } steam)
        {
            steam.DelayDestroy(Effect.DestroyType.collect, -1);
            Particles.StartAllFrom(ice.Node.Child("icePs")?.Get<Particles>()?.Shape, steam.Node);
            Particles.PlayAll(steam.Node);
        }
        delayThawCoro = RoutineUtils.ThisDelayCall(this, ThawTime, () =>
        {
            delayThawCoro = null;
            MyAnalytics.LogEvent("化冰的次数");
            ice.Release(this_Coll2D!.Bounds.Centre, Node.Child("dropPoint")!.Position.Flat());
        });
    }

    void Stop(Goods goods)
    {
        // Progress is not kept: ice taken off after 3 of the 4 seconds needs all 4 the next time.
        delayThawCoro?.Stop();
        delayThawCoro = null;
        if (SteamOf(goods) is not { } steam) return;
        steam.Node.GetBelow<Particles>()?.StopEmitting();
        steam.DelayDestroy(Effect.DestroyType.collect, SteamAfterFire);
    }

    static Effect? SteamOf(Goods goods) => goods.Node.GetAllBelow<Effect>().Find(effect => Math.Abs(effect.saveEntity.id.baseId) == MyConst.SM_iceSteam);
}
