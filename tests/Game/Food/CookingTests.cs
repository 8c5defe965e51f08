/*
 * Checks the vessels that change food: a soup pot, a grill, a fireplace and a pile on a ham. Stove
 * builds a vessel with two places and Put drags a thing into it, checking that it was taken. The
 * tests then run the theatre or finish pending work and look at what is left in the vessel and at
 * its colour, smoke, sound or height.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

public sealed class CookingTests : IDisposable
{
    readonly Playroom _room = new();
    public void Dispose() => _room.Dispose();

    V Stove<V>(Action<V>? with = null) where V : Vessel, new()
    {
        var stove = _room.Place("stove", new(3, -3), new(2, 1.5f), [new(-0.8f, 0), new(0.8f, 0)], with);
        Theatre.Step();
        return stove;
    }

    /// <summary>
    /// The beside value picks a place: -0.7 and 0.7 lie near the stove's two places at -0.8 and
    /// 0.8.
    /// </summary>
    Goods Put(string thing, Vessel into, float beside = 0)
    {
        var made = _room.Make<Goods>(thing, -6);
        _room.Drag(made, into.pos.Flat() + new Vector2(beside, 0));
        Assert.Same(into, made.parentVessel);
        return made;
    }

    /// A pot takes the colour of the last coloured food; whatever is in it comes back in its own time.
    [Theory]
    [InlineData(false), InlineData(true)]
    public void Soup_dissolves_food_and_takes_its_colour(bool isLeft)
    {
        var pot = Stove<ColorSoupVessel>(pot => pot.soup_SR = pot.Node.Add<Sprite>());
        var carrot = (Food)Put("food/carrot", pot);
        // Read before the food dissolves, as both are compared after it has left the pot.
        var (id, color) = (carrot.saveEntity.id, carrot.foodInfo.color);
        Assert.False(carrot.canTouch);
        // One row finishes the pending work at once, the other waits for it. Both must leave the
        // pot empty and the food waiting under its id to come back.
        if (isLeft) FinishNow.RunAll();
        else Theatre.Play(2);
        Assert.Empty(pot.childGoodss);
        Assert.NotNull(SpawnManager.Instance.GetReData(id));
        Theatre.Play(2);
        Assert.Equal((color, color), (pot.soupColor, pot.soup_SR!.Tint));
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void A_grill_sizzles_until_it_is_empty_or_its_fire_is_out_and_food_smokes_on()
    {
        var fire = new Node("fire").Add<OpenLight>();
        var grill = Stove<BarbecueVessel>(grill => (grill.soundType, grill.fire, grill.smokesOn) = (SoundType.mb_BBQ, fire, 5));
        static int Sizzling() => AudioManager.Instance.SourceItems.Count(item => item is { audioId: > 0, audioSource.clipName: "mb_BBQ" });
        var (sausage, corn) = ((Food)Put("food/sausage", grill, -0.7f), (Food)Put("food/corn", grill, 0.7f));
        // Smoke is counted per food, sizzling per grill: two foods give two smokes but one sound.
        Assert.Equal((2, 1), (Smokes(), Sizzling()));
        _room.Drag(sausage, new Vector2(-3, -4));
        Theatre.Play(0.5f);
        Assert.Equal(1, Sizzling());
        _room.Drag(sausage, grill.Node);
        _room.Drag(corn, new Vector2(-3, -4));
        _room.Drag(sausage, new Vector2(-5, -4));
        Theatre.Play(0.5f);
        // The grill is empty, so its sound has ended, yet both foods smoke on at their new places.
        // Throwing the sausage away takes its smoke along.
        Assert.Equal((2, 0), (Smokes(), Sizzling()));
        sausage.InTrash();
        Assert.Equal(1, Smokes());

        _room.Drag(corn, grill.Node);
        // Sets the state before SwitchLight applies it, then plays 6 seconds, longer than the 5 of
        // smokesOn, so lingering smoke is over.
        void Switch(bool burns)
        {
            fire.isLighting = burns;
            fire.SwitchLight();
            Theatre.Play(6);
        }
        Switch(false);
        Assert.Equal((0, 0), (Smokes(), Sizzling()));
        Switch(true);
        // The corn is the one food left on the grill, so fire brings back one smoke and one sound.
        Assert.Equal((1, 1), (Smokes(), Sizzling()));

        static int Smokes() => SpawnManager.Instance.GetUsingCacheBaseId((int)EffectBaseIdType.hotSmoke)?.Count ?? 0;
    }

    [Fact]
    public void Fire_burns_what_comes_to_rest_in_it()
    {
        var heard = new List<bool>();
        var fire = Stove<FireplaceVessel>(fire => fire.ChangeFire += heard.Add);
        var block = Put("things/block_sun", fire);
        // Shortly after it lands the block can still be touched; it must be burnt about 3 seconds
        // later.
        Theatre.Play(0.2f);
        Assert.True(block.canTouch);
        Theatre.Play(3);
        Assert.Empty(fire.childGoodss);
        Assert.True(heard[0]);
    }

    [Fact]
    public void Slices_rise_on_a_ham()
    {
        var ham = _room.Make<Food_Cut>("food/bread_cut", 3);
        // Closes the ham's own pile, so the one built below is the pile under test.
        ham.pileVessel!.SetVesselCanUse(false);
        var height = ham.this_Coll2D!.Bounds.Size.Y;
        var top = _room.Place<PileVessel_Ham>("top", default, new(1.2f, 0.8f), [new(0, 0)], parent: ham.Node);
        top.localPos = default;
        var pile = _room.Make<Food_Cut>("food/cheese_cut", -3);
        pile.pileVessel!.InVessel(_room.Make<Food>("food/tomato_cut", -5));
        Theatre.Play(1);
        // The cheese brings its tomato along, and with the apple the top holds three slices. They
        // lie 0.1 apart with rising sorting orders, and the ham's collider grows by 0.1 for each,
        // 0.3 in all.
        top.InVessel(pile);
        top.InVessel(_room.Make<Food>("food/apple", -5));
        Theatre.Play(1);
        Assert.Equal([(0f, 1), (0.1f, 2), (0.2f, 3)], top.childGoodss.Select(slice => (MathF.Round(slice.localPos.Y, 3), slice.ThisSortingOrder)));
        Assert.Equal(height + 0.3f, ham.this_Coll2D.Bounds.Size.Y, 3);
        // Goes through a copy, because OutVessel takes slices out of the list while the loop runs.
        foreach (var slice in top.childGoodss.ToArray()) slice.OutVessel(true);
        Theatre.Play(0.1f);
        Assert.Equal(height, ham.this_Coll2D.Bounds.Size.Y, 3);
    }
}
