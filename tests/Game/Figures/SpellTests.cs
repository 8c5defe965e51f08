/*
 * Checks what changes a figure for a while, size, invisibility and the faces from candies, from
 * the start until it has worn off. Spells are cast directly or come from a candy that is dragged
 * to the mouth. IsSeen and Stars read the result from the looks of the figure and the effects in
 * the room. Most tests end by asking that the figure is as before and that no error was logged,
 * also after a second spell, a return to the room or a change of shape.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// What is different about a figure for a while.
public sealed class SpellTests : IDisposable
{
    const int Mao = 1012;

    readonly Playroom _room = new();
    readonly Character _mao;

    public SpellTests() => _mao = _room.Person("human_mao", 0, "jumper");
    public void Dispose() => _room.Dispose();

    static bool IsSeen(Character person)
    {
        // Face, body and arm must share one alpha. If only some of them fade, Single fails the
        // test instead of giving an answer.
        var looks = new[] { person.Node.Part<Rig>("face"), (Drawable)person.Node.Part<Sprite>("CBody"), person.Node.Part<Sprite>("CLArm") };
        return Assert.Single(looks.Select(look => look.Alpha).Distinct()) == 1;
    }

    int Stars => _room.Room.GetAllBelow<Effect>().Count(effect => effect.saveEntity.id.baseId == (int)EffectBaseIdType.turnInvisibleStar);

    void Eat(string candy)
    {
        // The time played after the drag is enough for the candy to work.
        _room.Drag(_room.Make<Goods>("lane/" + candy, -6), _mao.mouthVessel!.Node);
        Theatre.Play(0.7f);
    }

    [Fact]
    public void A_second_ghost_candy_counts_anew_and_a_hat_stays_to_be_seen()
    {
        var hat = _room.Make<Goods>("ornaments/sun_hat", -6);
        _room.Drag(hat, _mao.Node.FindChild("TopHeadPos")!);
        Eat("candy_ghost");
        Assert.Equal((false, 1f, 1), (IsSeen(_mao), hat.Node.GetBelow<Sprite>()!.Alpha, Stars));
        Theatre.Play(2);
        Eat("candy_ghost");
        // Clothes put on meanwhile must be invisible too. The first candy was given about 7.4
        // seconds before the next check and the second about 4.7, so only the second can still be
        // working; one second later it is over.
        _mao.bodyVessel!.ChangeClothes("fisher", null, true);
        Theatre.Play(4);
        Assert.Equal((false, 1), (IsSeen(_mao), Stars));
        Theatre.Play(1);
        Assert.True(IsSeen(_mao));
        // The stars last longer than the spell and need this time to go.
        Theatre.Play(5);
        Assert.Equal(0, Stars);
        Assert.Empty(_room.Errors);
    }

    [Fact]
    public void Another_size_takes_the_place_of_the_first_and_in_the_end_it_is_as_before()
    {
        // The first spell adds 1 and the second 10, so the sum shows which were told and how
        // often: 1 when the first is replaced, 11 in the end.
        var over = 0;
        Spell.Cast(_mao, new Resized { size = 2 }, 5, () => over++);
        Theatre.Play(1);
        Assert.Equal(2, _mao.Node.LocalScale.Y);
        Spell.Cast(_mao, new Resized { size = 0.5f }, 5, () => over += 10);
        Assert.Equal(1, over);
        Theatre.Play(1);
        _room.Press(_mao);
        _room.Carry(new(3, 0));
        // Carrying enlarges by 1.2, and half of that is 0.6. When the spell ends in the hand, 1.2
        // must remain, and 1 only after letting go.
        Assert.Equal(0.6f, _mao.Node.LocalScale.Y, 2);
        Theatre.Play(5);
        Assert.Equal((11, 1.2f), (over, MathF.Round(_mao.Node.LocalScale.Y, 2)));
        _room.LetGo();
        Theatre.Play(1);
        Assert.Equal((1f, Vector3.One), (_mao.Node.LocalScale.Y, _mao.defScale));
    }

    /// Before a spell has worked, while it does, and while it wears off.
    [Theory]
    [InlineData(0.1f), InlineData(0.8f), InlineData(2), InlineData(5.3f)]
    public void Leaving_the_room_ends_it(float seconds)
    {
        Spell.Cast(_mao, new Resized { size = 2 }, 5);
        Spell.Cast(_mao, new Invisible(), 5);
        Theatre.Play(seconds);
        _room.LeaveAndReturn();
        var again = Playroom.Only<Character>(Mao);
        // Longer than the spells would have lasted, so a timer that survived the leaving would
        // show itself.
        Theatre.Play(6);
        Assert.Equal((true, 1f, 0), (IsSeen(again), again.Node.LocalScale.Y, Stars));
        Assert.Empty(again.Node.GetAll<Spell>());
        Assert.Empty(_room.Errors);
    }

    /// On a chair, with something in its hand if it has one: its own looks glimmer, and are as before afterwards.
    [Theory]
    [InlineData("figures/human_kaola"), InlineData("figures/animal_kaola"), InlineData("figures/orc_kaola"), InlineData("creatures/bluebell"), InlineData("creatures/moon_owl")]
    public void Every_kind_of_figure_can_be_invisible(string kind)
    {
        var figure = _room.Make<Goods>(kind, -4);
        var chair = _room.Place<Chair>("chair", new(4, -3), new(2, 3), [new(0, 0)]);
        var apple = _room.Make<Goods>("food/apple", 7);
        Theatre.Play(0.2f);
        chair.InVessel(figure);
        // Only a Character with a right hand gets the apple. For the others it stays on the floor,
        // and its alpha must be 1 either way.
        if (figure is Character { rHandVessel: { } hand }) hand.InVessel(apple);
        Theatre.Play(1);
        float[] Looks() => [.. figure.Node.GetAllBelow<Drawable>().Where(look => look is Sprite or Rig).Select(look => look.Alpha)];
        var before = Looks();
        Spell.Cast(figure, new Invisible(), 3);
        Theatre.Play(1);
        // A held apple lies below the figure and is among these looks, so not all of them can be
        // asked to fade.
        Assert.Contains(Looks(), alpha => alpha < 0.3f);
        Assert.Equal(1, apple.Node.GetBelow<Sprite>()!.Alpha);
        Theatre.Play(10);
        // Each look must get back the alpha it had itself, which need not be 1.
        Assert.Equal(before, Looks());
        Assert.Equal(chair, figure.parentVessel);
        Assert.Empty(_room.Errors);
    }

    /// The person waits unchanged inside the animal.
    [Fact]
    public void Whoever_becomes_an_animal_is_as_always_when_he_comes_out()
    {
        Spell.Cast(_mao, new Resized { size = 2 }, 5);
        Spell.Cast(_mao, new Invisible(), 5);
        Theatre.Play(1);
        var animal = CharaShapeCtrl.SwitchShape(_mao, CharaShapeType.animal, null)!;
        // The size belongs to the person and does not pass to the animal.
        Assert.Equal(1, animal.Node.LocalScale.Y);
        Theatre.Play(1);
        var person = (Character)CharaShapeCtrl.SwitchShape(animal, CharaShapeType.human, null)!;
        Theatre.Play(1);
        // Only 3 of the 5 seconds have gone by, so it is the change of shape that ended both
        // spells, not their time.
        Assert.Equal((true, 1f), (IsSeen(person), person.Node.LocalScale.Y));
        Assert.Empty(_room.Errors);
    }

    [Theory]
    [InlineData("candy_bubble", "tupaopao"), InlineData("candy_green", "exin"), InlineData("candy_lips", "xiangchangzui"), InlineData("candy_heart", "kaixin2"), InlineData("candy_rainbow", "tu")]
    public void A_candy_changes_the_face_for_a_while(string candy, string face)
    {
        Eat(candy);
        Assert.Equal(face, _mao.GetNowFace());
        Theatre.Play(3);
        // The face goes back by itself, with no other change asked for.
        Assert.Equal("moren", _mao.GetNowFace());
        Assert.Empty(_room.Errors);
    }
}
