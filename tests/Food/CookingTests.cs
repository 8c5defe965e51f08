/*
 * Drags food on and off a vessel and counts the sounds and smoke that come of it. Stove places the
 * vessel and Put makes the food and drags it there, so the game's own dragging decides where it
 * lands. The counts are read from the shared audio and effect managers.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

public sealed class CookingTests : IDisposable
{
    readonly Playroom _room = new();
    public void Dispose() => _room.Dispose();

    /// <summary>
    /// Two places, 0.8 to either side of the middle; the test drops its food at 0.7, close to them.
    /// </summary>
    V Stove<V>(Action<V>? with = null) where V : Vessel, new()
    {
        var stove = _room.Place("stove", new(3, -3), new(2, 1.5f), [new(-0.8f, 0), new(0.8f, 0)], with);
        Theatre.Step();
        return stove;
    }

    Goods Put(string thing, Vessel into, float beside = 0)
    {
        var made = _room.Make<Goods>(thing, -6);
        _room.Drag(made, into.pos.Flat() + new Vector2(beside, 0));
        // Stops here if the vessel did not take the food, before later counts mislead.
        Assert.Same(into, made.parentVessel);
        return made;
    }

    [Fact]
    public void A_grill_sizzles_until_it_is_empty_and_food_smokes_on()
    {
        var grill = Stove<BarbecueVessel>(grill => grill.soundType = SoundType.mb_BBQ);
        static int Sizzling() => AudioManager.Instance.SourceItems.Count(item => item is { audioId: > 0, audioSource.clipName: "mb_BBQ" });
        var (sausage, corn) = ((Food)Put("food/sausage", grill, -0.7f), (Food)Put("food/corn", grill, 0.7f));
        Assert.Equal((2, 1), (Smokes(), Sizzling()));
        _room.Drag(sausage, new Vector2(-3, -4));
        Theatre.Play(0.5f);
        Assert.Equal(1, Sizzling());
        _room.Drag(sausage, grill.Node);
        _room.Drag(corn, new Vector2(-3, -4));
        // Only now is the grill empty: the sausage went back on before the corn left. The sound
        // ends, but both smokes stay with the food.
        _room.Drag(sausage, new Vector2(-5, -4));
        Theatre.Play(0.5f);
        Assert.Equal((2, 0), (Smokes(), Sizzling()));
        sausage.InTrash();
        Assert.Equal(1, Smokes());

        static int Smokes() => SpawnManager.Instance.GetUsingCacheBaseId((int)EffectBaseIdType.hotSmoke)?.Count ?? 0;
    }
}
