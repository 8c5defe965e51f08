/*
 * Checks that ore stones change colour and shape, keep their place in a hand or vessel, and come
 * back the same after the room is left. A plain stone is replaced by another object when its
 * colour changes, so the tests look the new one up by its id. A cut stone changes in place, and
 * its reference stays good until the room is left.
 */
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

public sealed class OreTests : IDisposable
{
    readonly Playroom _room = new();
    public void Dispose() => _room.Dispose();

    static readonly string[] _stones = ["yellow", "green", "blue", "purple", "pink", "red"];

    /// Each of the six is what its name says, and turns into each other one.
    [Fact]
    public void A_stone_changes_its_colour()
    {
        foreach (var name in _stones)
            for (var colour = SpOreColorType.blue; colour <= SpOreColorType.red; colour++)
            {
                var stone = _room.Make<OreStone>($"things/{name}_ore", 0);
                stone.SwitchOreShape(SpOreShapeType.none, colour);
                var now = Assert.Single(_room.Room.GetAllBelow<OreStone>());
                // Asked for the colour it already has, the stone stays the same object. Otherwise
                // a new one stands in the room, and the old one still reports its old colour, so
                // both sides are false.
                Assert.Equal((colour, stone.oreColorType == colour), (now.oreColorType, now == stone));
                // The step lets the destroyed stone go before the next round expects exactly one
                // in the room.
                SpawnManager.Instance.MyDestory(now, isReal: true);
                Theatre.Step();
            }
        // No stone can have the colour none, and asking for it is reported as exactly one error.
        _room.Make<OreStone>("things/red_ore", 0).SwitchOreShape(SpOreShapeType.none, SpOreColorType.none);
        Assert.Single(_room.Errors);
    }

    [Fact]
    public void In_the_hand_and_in_a_container_the_new_colour_is_where_the_old_one_was()
    {
        var stone = _room.Make<OreStone>("things/red_ore", 0);
        _room.Press(stone);
        _room.Carry(new(0, 1));
        stone.SwitchOreShape(SpOreShapeType.none, SpOreColorType.green);
        var green = Playroom.Only<OreStone>(MyConst.oreStone_green);
        _room.Carry(new(4, 1));
        // The new stone has taken over finger 0 and follows it to x 4, although the press was on
        // the red one.
        Assert.Equal((0, 4f), (green.FingerID, MathF.Round(green.pos.X)));
        // Made only now, under the stone that is held at x 4, so that letting go drops it in.
        var shelf = Shelf(4);
        _room.LetGo();
        Theatre.Play(1);
        Assert.Same(shelf, green.parentVessel);
        green.SwitchOreShape(SpOreShapeType.none, SpOreColorType.blue);
        Theatre.Play(1);
        // The blue stone takes the green one's place in the vessel's list; it is not added beside
        // it.
        Assert.Equal([Playroom.Only<OreStone>(MyConst.oreStone_blue)], shelf.childGoodss);
        _room.LeaveAndReturn();
        Assert.Equal(SpOreColorType.blue, Playroom.Only<OreStone>(MyConst.oreStone_blue).oreColorType);
        Assert.Empty(_room.Errors);
    }

    CM_OreStoneVessel Shelf(float x)
    {
        var node = new Node("shelf", _room.Room) { Position = new(x, -1, -1) };
        node.Add(new BoxCollider { Size = new(3, 3) });
        return node.Add<CM_OreStoneVessel>();
    }

    [Fact]
    public void A_cut_stone_looks_as_it_is_and_comes_back_the_same()
    {
        var stone = _room.Make<CM_SpOreStone>("things/special_ore", 0);
        // The stone is not fetched again between rounds, so each change has to happen on this same
        // object, with a picture that exists and names the shape.
        for (var shape = SpOreShapeType.star; shape <= SpOreShapeType.moon; shape++)
            for (var colour = SpOreColorType.blue; colour <= SpOreColorType.red; colour++)
            {
                stone.SwitchOreShape(shape, colour);
                Assert.True(Pictures.Exists(Look(stone)));
                Assert.Contains($"stone_{shape}@", Look(stone));
            }
        stone.SwitchOreShape(SpOreShapeType.heart, SpOreColorType.none);
        Assert.Equal("things/stone_heart@berry", Look(stone));
        // Remembered before leaving, as the size has to come back along with the picture.
        var box = ((BoxCollider)stone.this_Coll2D!).Size;
        _room.LeaveAndReturn();
        stone = Playroom.Only<CM_SpOreStone>(MyConst.CM_spOreStone);
        Assert.Equal(("things/stone_heart@berry", box), (Look(stone), ((BoxCollider)stone.this_Coll2D!).Size));
        Assert.Empty(_room.Errors);
    }

    static string Look(CM_SpOreStone stone) => stone.Node.Get<Sprite>()!.Picture;

    [Theory]
    [InlineData("things/special_ore", true), InlineData("things/red_ore", true), InlineData("things/pine_cone", false)]
    public void A_place_for_ore_takes_only_ore(string kind, bool isTaken)
    {
        var thing = _room.Make<Goods>(kind, 0);
        // With this title on each of them, the title cannot be what turns the pine cone away; only
        // the kind of thing is left to decide.
        thing.hitTitles.Add(_MyTitleEnum.shelf);
        Assert.Equal(isTaken, Shelf(4).CanInVessel(thing));
    }

    [Fact]
    public void Ore_shines_in_its_colour()
    {
        Assert.Equal(("#7FEA21", "#C6FF7B", 1f), (Hex(0), Hex(1), CM_OreColorShift.GetOreColor(SpOreColorType.green, 0).A));
        Assert.Equal(Color.White, CM_OreColorShift.GetOreColor(SpOreColorType.none, 0));

        // Turns parts from 0 to 1 into two hex digits each, so 1 becomes 255 and FF. The pattern
        // with var matches whatever comes and only names the colour, so the empty string is never
        // the result.
        static string Hex(int main) => CM_OreColorShift.GetOreColor(SpOreColorType.green, main) is var colour
            ? $"#{(int)MathF.Round(colour.R * 255):X2}{(int)MathF.Round(colour.G * 255):X2}{(int)MathF.Round(colour.B * 255):X2}" : "";
    }
}
