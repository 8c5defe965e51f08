/*
 * Plays with the small play board in the Home room: what may sit in its meadow and on its chairs,
 * how big it is there, and where it ends up. Pieces get there by Drag, which moves a finger frame
 * by frame, or straight through InVessel when the way does not matter. Theatre.Play then lets
 * things settle before the vessel, place or scale is read. After LeaveAndComeBack the goods are
 * looked up again by name or id, because the room has been loaded anew.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// The meadow for small players.
public sealed class PlayBoardTests() : ShippedRoom("Home")
{
    static Node Board => Room.FindChild("house/play_board")!;
    static Vessel Meadow => Board.Part<Vessel>("meadow");

    /// <summary>
    /// The start of the Lerp is the piece's present centre, read again at every step, so a piece
    /// that follows the finger speeds up towards the end. The last step has weight 20/20 and lands
    /// on the target exactly. The callback runs while the finger is still down, for checks that
    /// letting go would spoil.
    /// </summary>
    static void Drag(Goods piece, Vector2 to, Action? atTheEnd = null)
    {
        Fingers.Press(0, Show(piece.Node.Child("body") ?? piece.Node));
        Theatre.Play(0.1f);
        for (var step = 1; step <= 20; step++)
        {
            Fingers.Move(0, Camera.Main.WorldToScreen(Vector2.Lerp(piece.this_Coll2D!.Bounds.Centre, to, step / 20f)));
            Theatre.Step();
        }
        atTheEnd?.Invoke();
        Fingers.Release(0);
        Theatre.Play(1);
    }

    [Fact]
    public void Pieces_sit_down_eat_and_never_leave_it()
    {
        var (bear, cat, apple, chair) = (Named("mini_bear"), Named("mini_cat"), Named("mini_apple"), Board.Part<Vessel>("chair2/seat"));
        Drag(bear, chair.pos.Flat() + new Vector2(0, 0.6f));
        Assert.Equal(chair, bear.parentVessel);
        // The finger goes 9 to the left, but the cat is held back within 2.5 of the board's
        // middle, and after release within 2.1.
        Drag(cat, Board.Position.Flat() + new Vector2(-9, 2), () => Assert.InRange(cat.pos.X, Board.Position.X - 2.5f, Board.Position.X));
        Assert.Equal((Meadow, cat.defScale), (cat.parentVessel, cat.localScale));
        Assert.InRange(cat.pos.X, Board.Position.X - 2.1f, Board.Position.X);
        Drag(apple, cat.Node.FindChild("mouth")!.Position.Flat());
        Assert.DoesNotContain(Scene.FindAll<Food_mini>(), food => food.Node.Name == "mini_apple");
        LeaveAndComeBack();
        Assert.Equal("seat", Named("mini_bear").parentVessel!.Node.Name);
    }

    [Fact]
    public void Whoever_is_put_there_stands_beside_the_others()
    {
        var (person, cat) = ((Character)Make(1012), Named("mini_cat"));
        Meadow.InVessel(person, cat.pos);
        Theatre.Play(1);
        Assert.True(MathF.Abs(person.pos.X - cat.pos.X) > 0.5f, $"{person.pos} {cat.pos}");
    }

    /// Where its upper edge lies before the bed.
    [Fact]
    public void Nobody_shrinks_over_a_bed()
    {
        var sleeper = Drop((Character)Make(1012), Board.Position + new Vector3(-6, 1, 0));
        Theatre.Play(1);
        // The size is checked before the release, since afterwards the sleeper lies in the bed.
        Drag(sleeper, Board.Position.Flat() + new Vector2(-0.4f, 2.75f), () => Assert.False(sleeper.isInMiniPlay));
        Assert.IsType<Bed_Vessel>(sleeper.parentVessel);
    }

    [Fact]
    public void Whoever_sits_on_a_small_chair_sits_there_again()
    {
        var (person, seat) = ((Character)Make(1012), Board.Part<Vessel>("chair2/seat"));
        // The id finds the same person after the reload, when there may be others of kind 1012.
        var id = person.saveEntity.id;
        seat.InVessel(person, seat.pos);
        Theatre.Play(1);
        var leg = person.lLegTf!.LocalTurn;
        LeaveAndComeBack();
        Theatre.Play(1);
        person = (Character)Assert.Single(All(1012), one => one.saveEntity.id == id);
        Assert.Equal(("seat", leg), (person.parentVessel!.Node.Name, person.lLegTf!.LocalTurn));
        // Without this the test would also pass if sitting never bent the leg, as 0 equals 0.
        Assert.NotEqual(0, leg);
    }

    [Fact]
    public void Who_drinks_a_potion_there_stays_small()
    {
        var (person, bottle) = ((Character)Make(1012), (ML_PotionShape)Make(MyConst.ML_potionShape));
        Meadow.InVessel(person, Meadow.pos);
        Theatre.Play(1);
        bottle.SetPotionInfo([new() { titleType = ML_MagicPot.PotionTitleType.racial, potionIndex = 2 }]);
        person.mouthVessel!.InVessel(bottle);
        Theatre.Play(1);
        var cat = The<ML_ShapeAvatar>();
        // Drinking replaces the person by another character, which must be in the meadow too and
        // shrunk by HalfSize from its own default scale.
        Assert.Equal((Meadow, cat.defScale * Character.HalfSize), (cat.parentVessel, cat.localScale));
    }

    [Fact]
    public void Animals_are_too_big_for_its_chairs()
    {
        var animal = Make(1212);
        // This is the point to which the bear is dragged when it sits down, so a refusal here is
        // due to the animal.
        animal.HitVessel(Board.Part<Vessel>("chair2/seat").pos.Flat() + new Vector2(0, 0.6f));
        Assert.Null(animal.parentVessel);
    }

    [Fact]
    public void Who_becomes_an_animal_there_leaves_it()
    {
        var person = Make(1012);
        Meadow.InVessel(person, Meadow.pos);
        Theatre.Play(1);
        var animal = CharaShapeCtrl.SwitchShape(person, CharaShapeType.animal, null)!;
        Theatre.Play(1);
        // With exactMatch off, vessels derived from MiniPlayVessel are refused as well.
        Assert.IsNotType<MiniPlayVessel>(animal.parentVessel, exactMatch: false);
    }

    /// The room is left while it slides, and afterwards.
    [Theory, InlineData("mini_cat", 0.3f), InlineData("mini_cat", 1.5f), InlineData("mini_apple", 1.5f)]
    public void Whoever_is_put_on_the_ladder_slides_down(string name, float leftAfter)
    {
        var (piece, ladder) = (Named(name), Board.FindChild("slide/ladder")!);
        piece.OutVessel(true);
        ladder.Get<Vessel>()!.InVessel(piece);
        Theatre.Play(0.2f);
        Assert.InRange(piece.pos.Y, ladder.Position.Y, ladder.Position.Y + 1);
        Theatre.Play(leftAfter);
        LeaveAndComeBack();
        piece = Named(name);
        // By now the piece must be at least 0.5 below the ladder, even if the room was left 0.5
        // seconds after it was put there (0.2 + 0.3), in the middle of the slide.
        Assert.InRange(piece.pos.Y, Meadow.pos.Y - 0.1f, ladder.Position.Y - 0.5f);
        Assert.InRange(piece.localScale.Y, 0.4f * piece.defScale.Y, piece.defScale.Y);
    }
}
