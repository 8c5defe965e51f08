/*
 * Checks which sounds begin when a thing is carried, put down or tapped in a Playroom.
 * Sounds.Began feeds _heard; Heard empties that list, runs an action, lets a second pass and
 * returns a filtered copy. The event is static and outlives a test, so Dispose must take the
 * handler off again.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

public sealed class LandingTests : IDisposable
{
    readonly Playroom _room = new();
    readonly List<string> _heard = [];

    public LandingTests() => Sounds.Began += _heard.Add;

    public void Dispose()
    {
        Sounds.Began -= _heard.Add;
        _room.Dispose();
    }

    /// Without what is heard when something is taken.
    List<string> Heard(Action what)
    {
        _heard.Clear();
        what();
        Theatre.Play(1);
        return _heard.FindAll(sound => !sound.EndsWith("Tap") && !sound.EndsWith("Hello"));
    }

    [Fact]
    public void What_a_finger_carried_is_heard_where_it_lands()
    {
        var (apple, girl, stool) = (_room.Make<Food>("food/apple", -6), _room.Person("human_mao", 0), _room.Stool(6));
        Assert.Empty(Heard(() => { _room.Press(apple); _room.LetGo(); }));
        Assert.StartsWith("effects/putDown", Assert.Single(Heard(() => _room.Drag(apple, new Vector2(-4, -3)))));
        Assert.Equal(["effects/putFurniture"], Heard(() => _room.Drag(girl, new Vector2(1, -2))));
        Assert.Equal(["effects/sitDown"], Heard(() => _room.Drag(girl, new Vector2(6, -1.5f))));
        // Needs the drag before it: the girl sits on the stool by now, and being dropped from it
        // makes no sound.
        Assert.Empty(Heard(stool.DropAll));
        Assert.Empty(_room.Errors);
    }

    /// A tap that trembles also takes the thing.
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_tapped_says_its_word_once(bool trembles)
    {
        var slime = _room.Make<Toys>("creatures/slime", 0);
        // Drops whatever began while the slime was made. The list is then read unfiltered, so the
        // word must be the single sound.
        _heard.Clear();
        _room.Press(slime);
        if (trembles) _room.Carry(slime.this_Coll2D!.Bounds.Centre + new Vector2(0.02f, 0));
        _room.LetGo();
        Assert.Equal(["effects/slime_green"], _heard);
    }
}
