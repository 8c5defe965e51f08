/*
 * Changes the shape of a person again and again in the shipped Home room, at the places where a
 * figure can be, and counts afterwards what is there. The person is dressed and given a hat and an
 * apple, put in place, sent through the shapes, and the room is left while he is an animal. At the
 * end one human must remain with his dress and both things.
 */
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// Wherever somebody changes shape, nothing is lost and nothing is there twice.
public sealed class ShapesAtHomeTests() : ShippedRoom("Home")
{
    const int Human = 1012, Orc = 1112, Animal = 1212;

    static Goods Switch(Goods figure, CharaShapeType shape)
    {
        var changed = CharaShapeCtrl.SwitchShape(figure, shape, null)!;
        Theatre.Play(0.5f);
        return changed;
    }

    [Theory]
    [InlineData("house/sofa/seat1"), InlineData("house/rocking_chair/chair/seat"), InlineData("house/toy_chest/Closed/seat1"), InlineData("house/bath_tub/seat1")]
    [InlineData("house/bed_boat/sleep"), InlineData("house/play_board/meadow"), InlineData("drawer"), InlineData("air")]
    public void Whoever_changes_shape_keeps_everything(string where)
    {
        var mao = (Character)Named("human_mao");
        var (hat, apple) = (Make(LayoutRoom.BaseIdOf("ornaments/sun_hat")), Make(LayoutRoom.BaseIdOf("food/apple")));
        mao.bodyVessel!.ChangeClothes("sunny_dress", null, true);
        mao.First<CharaTouVessel>(_MyTitleEnum.characters_Tou)!.InVessel(hat);
        mao.lHandVessel!.InVessel(apple, 1, false);
        // He starts in the drawer, so only the other cases take him out first.
        if (where != "drawer") mao.OutVessel(true);
        if (where == "air") mao.pos = new(0, 2, 0);
        else if (where != "drawer") Room.Child(where)!.Get<Vessel>()!.InVessel(mao);
        Theatre.Play(1);

        Goods figure = mao;
        // From human this goes to orc, animal, human, animal and orc, so an animal is entered from
        // both other shapes and left for both.
        foreach (var shape in new[] { CharaShapeType.orc, CharaShapeType.animal, CharaShapeType.human, CharaShapeType.animal, CharaShapeType.orc }) figure = Switch(figure, shape);
        figure = Switch(figure, CharaShapeType.animal);
        LeaveAndComeBack();
        // Single also checks that exactly one animal came back; the figure from before is not used
        // again.
        figure = Switch(Assert.Single(All(Animal)), CharaShapeType.human);

        Assert.Equal((1, 0, 0), (All(Human).Count, All(Orc).Count, All(Animal).Count));
        Assert.Equal("sunny_dress", ((Character)figure).bodyVessel!.clothesName);
        Assert.Equal((true, true), (figure.Node.IsOn, figure.CanTouch()));
        // Compared by kind, since the things were loaded anew. Single fails on a lost thing as
        // well as on a doubled one.
        foreach (var thing in new[] { hat, apple })
            Assert.Single(figure.Node.GetAllBelow<Goods>(true), held => held.saveEntity.id.baseId == thing.saveEntity.id.baseId);
    }
}
