/*
 * Checks that CharaShapeCtrl turns a figure into its human, orc or animal twin and back with
 * nothing lost. The constructor gives a person a jumper, an apple in the left hand and a hat, so
 * that each test has something to follow. An orc takes these over at once, while an animal keeps
 * the person hidden and hands the things back when somebody steps out of it.
 */
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

public sealed class ShapeTests : IDisposable
{
    const int Human = 1012, Orc = 1112, Animal = 1212;

    readonly Playroom _room = new();
    readonly Character _mao;
    readonly Goods _apple, _hat;

    public ShapeTests()
    {
        _mao = _room.Person("human_mao", 2, "jumper");
        (_apple, _hat) = (_room.Make<Goods>("food/apple", -6), _room.Make<Goods>("ornaments/sun_hat", -3));
        _room.Drag(_apple, _mao.lHandVessel!.HitPointTf!);
        _room.Drag(_hat, _mao.Node.FindChild("TopHeadPos")!);
        Theatre.Play(1);
    }

    public void Dispose() => _room.Dispose();

    /// <summary>
    /// Plays a second so that the change is over before anything is checked. It expects a twin; the
    /// test without one calls SwitchShape itself.
    /// </summary>
    static Goods Switch(Goods figure, CharaShapeType shape)
    {
        var changed = CharaShapeCtrl.SwitchShape(figure, shape, null)!;
        Theatre.Play(1);
        return changed;
    }

    /// <summary>
    /// The out value counts only when the answer is true, so a refusal becomes null.
    /// </summary>
    static int? TwinOf(Goods figure, CharaShapeType shape) => CharaShapeCtrl.CanSwitchShape(figure, shape, out var twin) ? twin : null;

    [Fact]
    public void Twins_have_the_same_name_and_another_shape()
    {
        // A figure is no twin of itself: the shape it already has gives null.
        Assert.Equal((null, Orc, Animal), (TwinOf(_mao, CharaShapeType.human), TwinOf(_mao, CharaShapeType.orc), TwinOf(_mao, CharaShapeType.animal)));
        Assert.Null(TwinOf(_apple, CharaShapeType.orc));
    }

    /// Also when the room was left meanwhile.
    [Theory]
    [InlineData(false), InlineData(true)]
    public void An_animal_gives_its_person_back_unchanged(bool leavesRoom)
    {
        // Kept to show that the same person comes out later, not a new one of the same kind.
        var id = _mao.saveEntity.id;
        Assert.IsType<Chara_Animal>(Switch(_mao, CharaShapeType.animal));
        Assert.False(_mao.Node.IsActive);
        if (leavesRoom) _room.LeaveAndReturn();
        var animal = Playroom.Only<Chara_Animal>(Animal);
        // The animal shows what its person wears, also when it was loaded with the room.
        Assert.Equal("clothes/jumper/bib", animal.Node.Part<Sprite>("bib").Picture);
        var person = (Character)Switch(animal, CharaShapeType.human);
        Assert.Equal((id, "jumper", true), (person.saveEntity.id, person.bodyVessel!.clothesName, person.Node.IsActive));
        Assert.Single(person.lHandVessel!.childGoodss);
        Assert.Single(person.First<CharaTouVessel>(_MyTitleEnum.characters_Tou)!.childGoodss);
        Assert.Null(SpawnManager.Instance.GetUsingCacheBaseId(Animal));
    }

    [Fact]
    public void Another_shape_takes_over_outfit_and_things()
    {
        var place = _mao.pos;
        var orc = (Character)Switch(_mao, CharaShapeType.orc);
        Assert.Equal(("jumper", place), (orc.bodyVessel!.clothesName, orc.pos));
        // The very same apple and hat have moved over, not copies.
        Assert.True(_apple.Node.IsInside(orc.Node) && _hat.Node.IsInside(orc.Node));
        // An orc goes in and a human comes out, so what was packed must also pass from one shape
        // to the other.
        orc = (Character)Switch(Switch(orc, CharaShapeType.animal), CharaShapeType.human);
        Assert.True(_apple.Node.IsInside(orc.Node) && _hat.Node.IsInside(orc.Node) && _hat.Node.IsActive);
        // Used shapes must not stay behind: one human, no orc, no animal.
        Assert.Equal([1, 0, 0], new[] { Human, Orc, Animal }.Select(kind => SpawnManager.Instance.GetUsingCacheBaseId(kind)?.Count ?? 0));
    }

    [Fact]
    public void A_small_animal_in_the_hand_is_not_packed_in()
    {
        var cat = _room.Make<Chara_Animal>("figures/animal_gou", -6);
        _room.Drag(cat, _mao.rHandVessel!.HitPointTf!);
        Assert.True(cat.Node.IsInside(_mao.Node));
        Switch(_mao, CharaShapeType.animal);
        // The person vanishes into the animal, but the cat in its hand is a figure of its own and
        // must be set down on the floor, awake and visible.
        Assert.True(cat.Node.IsActive);
        Assert.InRange(cat.pos.Y, -5, -2.4f);
    }

    [Fact]
    public void Without_such_a_shape_nothing_happens()
    {
        // 7 is none of the shapes. The answer is null with one logged error, and the person stays.
        Assert.Null(CharaShapeCtrl.SwitchShape(_mao, (CharaShapeType)7, null));
        Assert.True(_mao.Node.IsActive);
        Assert.Single(_room.Errors);
    }
}
