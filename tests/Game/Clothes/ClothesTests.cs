/*
 * Dresses figures and clothes stands in a test room, then checks which garment is worn, which
 * pictures the body parts show and what lies loose afterwards. A test makes its things through
 * _room, then drags, taps or calls the body vessel directly, and lets Theatre play so that the
 * change can finish before it looks. Live reads the shared SpawnManager, so the room has to be
 * disposed after a test, or its things could be counted in the next one.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

public sealed class ClothesTests : IDisposable
{
    const int Loose = MyConst.floorClothesId, Puff = (int)EffectBaseIdType.changeClothes;

    readonly Playroom _room = new();
    public void Dispose() => _room.Dispose();

    /// Skin and garment may be one picture.
    static string PictureOf(Component owner, BodyEnum part) => owner.Node.FindChild(part.ToString())!.Get<Sprite>()!.Picture.Split('+')[^1];
    /// <summary>
    /// The lookup gives null when nothing of that id is in use; the empty list lets the tests count
    /// without asking first.
    /// </summary>
    static List<GoData> Live(int baseId) => SpawnManager.Instance.GetUsingCacheBaseId(baseId) ?? [];

    UndressedClothes Garment(string name, float x = -6)
    {
        var garment = _room.Make<UndressedClothes>("clothes/loose", x);
        garment.SetClothes(name);
        return garment;
    }

    /// Beside the figure towards the middle of the room, never into the seat it fills.
    [Theory]
    [InlineData(3, 2), InlineData(0, 1), InlineData(-3, -2)]
    public void The_old_outfit_falls_beside(float x, float expected)
    {
        var person = _room.Person("human_mao", x, "jumper");
        // The seat stands at the figure's own x and is 8 wide, while the garment is expected one
        // unit away (x = 3 gives 2), so it lands within the seat's width and must still have no
        // parent vessel.
        var seat = new Node("seat", _room.Room) { Position = new(x, -3.5f, -3.5f) };
        seat.Add(new BoxCollider { Size = new(8, 6) });
        var place = seat.Add<Vessel>();
        (place.Mytitle, place.maxCount, place.putInEase) = (_MyTitleEnum.chair, 1, Ease.Unset);
        place.InVessel(person);
        _room.Drag(Garment("knight"), person.bodyVessel!.HitPointTf!);
        Theatre.Play(1);
        Assert.Equal(("knight", "clothes/knight/leg_l"), (person.bodyVessel!.clothesName, PictureOf(person, BodyEnum.CLLeg)));
        // Single also proves that the knight garment is no longer loose: the one garment left on
        // the floor is the jumper.
        var old = (UndressedClothes)Assert.Single(Live(Loose)).entityBase;
        Assert.Equal(("jumper", "clothes/jumper/folded", null), (old.clothesName, old.Node.Get<Sprite>()!.Picture, old.parentVessel));
        Assert.Equal(expected, old.pos.X, 1);
    }

    /// The old outfit lies at her feet, or before her body where she sits low.
    [Theory, InlineData(-0.2f), InlineData(0.8f)]
    public void A_garment_that_is_only_tapped_dresses_nobody(float height)
    {
        // Half a unit from the figure, so the finger is released where a dropped garment could
        // reach her. Nothing moves between Press and LetGo, and that alone must keep her in the
        // jumper.
        var (person, garment) = (_room.Person("human_mao", 3, "jumper"), Garment("knight", 3.5f));
        garment.pos += new Vector3(0, height, -0.2f);
        _room.Press(garment);
        _room.LetGo();
        Assert.Equal("jumper", person.bodyVessel!.clothesName);
    }

    [Fact]
    public void Wings_that_were_laid_out_small_are_full_size_only_on_a_back()
    {
        var (person, wings) = (_room.Person("human_mao", 3), _room.Make<CharaWing>("wings/butterfly", -3));
        // The small size is set as defScale too, because that is what the wings must return to
        // once they leave the back: 0.6, then 1 while worn, then 0.6 again.
        wings.defScale = wings.localScale = new(0.6f, 0.6f, 1);
        var back = person.Node.GetBelow<CharaWingVessel>()!;
        back.InVessel(wings);
        Theatre.Play(0.5f);
        Assert.Equal(Vector3.One, wings.localScale);
        Assert.Equal(0, Vector2.Distance(back.Node.Position.Flat(), wings.Node.Child("Point")!.Position.Flat()), 2);
        _room.Drag(wings, new Vector2(-3, -3), by: new(1.3f, 0.4f));
        Theatre.Play(1);
        Assert.Equal(0.6f, wings.localScale.X, 2);
    }

    /// Undressed it still smiles, and its legs stay as the last garment wanted them.
    [Fact]
    public void Undressing_and_restoring()
    {
        var person = _room.Person("human_mao", 3, "sunny_dress");
        Assert.Equal(("moren", clothesType.dress), (person.GetNowFace(), person.bodyVessel!.clothesType));
        Assert.Empty(Live(Loose).Concat(Live(Puff)));
        // An empty name undresses. The old garment drops, so one is loose, but no puff appears,
        // and the clothes type stays dress although nothing is worn.
        person.bodyVessel!.ChangeClothes("", null, false);
        Assert.Equal(("kaixin", clothesType.dress), (person.GetNowFace(), person.bodyVessel!.clothesType));
        Assert.All(Enum.GetValues<BodyEnum>(), part => Assert.Equal("", PictureOf(person, part)));
        Assert.Single(Live(Loose));
        Assert.Empty(Live(Puff));
    }

    /// A garment of a newer game is kept for it.
    [Fact]
    public void A_garment_that_nobody_knows_is_not_seen_but_kept()
    {
        var person = _room.Person("human_mao", 3, "jumper");
        person.bodyVessel!.ChangeClothes("jumpsuit", null, true);
        Assert.Equal(("jumpsuit", ""), (person.bodyVessel!.clothesName, PictureOf(person, BodyEnum.CBody)));
        Assert.Contains("jumpsuit", Assert.Single(_room.Errors));
        // The unknown name has to survive saving and loading, although the body shows no picture
        // for it.
        _room.LeaveAndReturn();
        Assert.Equal("jumpsuit", Playroom.Only<Character>(1012).bodyVessel!.clothesName);
    }

    [Fact]
    public void A_stand_gives_its_garment_into_the_finger()
    {
        var stand = _room.Make<WardrobeClothes_CharaLike>("clothes/hanger", 3, -3.5f);
        Assert.Equal((false, false), (stand.canTouch, stand.canMove));
        _room.Drag(Garment("knight"), stand.bodyVessel.HitPointTf!);
        Assert.Equal((true, "clothes/knight/body"), (stand.canTouch, PictureOf(stand, BodyEnum.CBody)));
        Assert.Empty(Live(Loose));
        _room.LeaveAndReturn();
        // Looked up again, because the room was left and entered since the last look.
        stand = Playroom.Only<WardrobeClothes_CharaLike>(MyConst.yijiaId);
        Assert.Equal((true, "clothes/knight/body"), (stand.canTouch, PictureOf(stand, BodyEnum.CBody)));

        var middle = Camera.Main.WorldToScreen(stand.this_Coll2D!.Bounds.Centre);
        // A short tap must leave the garment hanging; it takes a finger that stays down to pull it
        // off.
        RoomFinger.Tap(middle);
        Assert.Equal("knight", stand.clothesName);
        Fingers.Press(0, middle);
        Theatre.Play(0.1f);
        var garment = Playroom.Only<UndressedClothes>(Loose);
        // The finger passes from the stand to the new loose garment within the same press: the
        // garment holds finger 0, the stand holds none (-1), and the bare stand can't be touched
        // again.
        Assert.Equal((0, -1, "", false), (garment.FingerID, stand.FingerID, stand.clothesName, stand.canTouch));
        Fingers.Move(0, Camera.Main.WorldToScreen(new Vector2(-2, 0)));
        Theatre.Play(0.1f);
        Assert.Equal(-2, garment.this_Coll2D!.Bounds.Centre.X, 1);
        Assert.Empty(_room.Errors);
    }
}
