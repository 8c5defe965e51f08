/*
 * Models the dirt on a sea animal and the three ways to get it off: rubbing, suction and cutting.
 * Each kind sets in its constructor the health state it belongs to, and the animal shows just the
 * pieces that match its own state. Whatever the tool, a piece ends in Clean, which hides it and
 * reports to the animal.
 */
using Mossmere.Stage;
using static Mossmere.Game.MermaidBeachCtrl;

namespace Mossmere.Game;

/// A piece of dirt on a sea animal.
public abstract class MB_Pollutant : Component, IDragHitTar
{
    /// Is only there when the animal comes in this state.
    public AnimalHealthState healthState;

    public Collider? this_Coll2D => field ??= Node.Get<Collider>();
    public bool isCleanFin { get; private set; }
    public MB_StuckedAnimal? tarAnimal { get; internal set; }

    protected void Clean()
    {
        // A second call must not report the same piece again.
        if (isCleanFin) return;
        // Set before the report, because the animal counts the pieces whose flag is still false.
        isCleanFin = true;
        Node.IsOn = false;
        tarAnimal?.DecCleanFinished();
    }
}

/// Fades while a lemon rubs it.
public interface ICrudeOilTar : IDragHitTar
{
    /// Once a frame.
    void OnClean();
}

/// Is sucked into the bag that is held over it.
public interface IVacuumSuctionTar : IDragHitTar
{
    Sprite? spr { get; }
    void ToSuction();
}

public sealed class MB_Poll_Oil : MB_Pollutant, ICrudeOilTar
{
    public MB_Poll_Oil() => healthState = AnimalHealthState.oil;

    public void OnClean()
    {
        var stain = Node.Get<Sprite>()!;
        // Full alpha is found at the first rub alone, so the sound plays once per stain.
        if (stain.Alpha == 1) AudioManager.Instance.PlaySound(SoundType.wipeOil);
        // Alpha falls by the frame's time, so a full stain takes about one second of rubbing, at
        // whatever frame rate.
        stain.Alpha = MathF.Max(0, stain.Alpha - Clock.Step);
        if (stain.Alpha > 0) return;
        SpawnManager.Instance.CreatEffect(EffectBaseIdType.stepFinStar, null, Node.Position);
        Clean();
    }
}

public sealed class MB_Poll_Trash : MB_Pollutant, IVacuumSuctionTar
{
    public MB_Poll_Trash() => healthState = AnimalHealthState.trash;

    public Sprite? spr => Node.Get<Sprite>();

    public void ToSuction() => Clean();
}

[NeedsChild("scPoint")]
public sealed class MB_Poll_Plastic : MB_Pollutant, IScissorTar
{
    int nowScCount;

    public MB_Poll_Plastic() => healthState = AnimalHealthState.plastic;

    public int scCount { get; set; } = 3;
    public Node scPoint => Node.Child("scPoint")!;

    public void OnScissor()
    {
        // With scCount 3 the first two cuts return here and the third removes the plastic.
        if (++nowScCount < scCount) return;
        Effect.Puff(scPoint.Position);
        Clean();
    }
}
