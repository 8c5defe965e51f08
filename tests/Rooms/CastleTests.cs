/*
 * Plays the shipped castle through: swords come from the drawing board, the prince cuts the vines
 * of the gate with them, the garden opens, and a key opens the tower. Tests of the garden call
 * OpenGate first, which needs three swords and the time to use them. The static properties search
 * the scene on each use, so they still hold after LeaveAndComeBack, while a local taken before it
 * has to be fetched again. Time passes only as far as a test plays it, so the seconds between the
 * steps are part of what is tested.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game.Tests;

/// The castle as it is shipped.
public sealed class CastleTests() : ShippedRoom("Castle")
{
    const int Apple = 5, Daisy = 2515;

    static Castle Castle => The<Castle>();
    static CA_Prince Prince => The<CA_Prince>();
    static CA_Princess Princess => The<CA_Princess>();
    static CA_GuessPaint_LineRender Board => The<CA_GuessPaint_LineRender>();
    static List<Goods> Swords => All(MyConst.CA_sword);
    /// <summary>
    /// Falls from 3 to 0 as the prince cuts, since a cut vine is switched off.
    /// </summary>
    static int VinesLeft => Castle.gate!.gateCirrus.Count(vine => vine.IsOn);

    // The board

    static void Draw(List<DrawnPoint> drawing) => RoomFinger.Draw(Show(Board.Node), new(460, 260), drawing);

    /// <summary>
    /// Seeds 0, 4 and 8 draw in one stroke, so ten seeds try both ways.
    /// </summary>
    static List<DrawnPoint> Copy(string shape, int seed) => new ClumsyHand(seed).Copy(shape, inOneStroke: seed % 4 == 0);

    /// <summary>
    /// Seed 1 is fixed, so the tests that only need a sword share one drawing; 1 % 4 is 1, so not
    /// in one stroke.
    /// </summary>
    static void DrawSword() => Draw(Copy("sword", 1));

    /// Sixty drawings, one after the other; only some of them wipe the board.
    [Fact]
    public void Only_a_sword_becomes_real()
    {
        // Misses are gathered, so that one run names every shape and seed that went wrong.
        var wrong = new List<string>();
        for (var seed = 0; seed < 10; seed++)
            foreach (var (name, drawing, isSword) in new[]
            {
                ("a sword", Copy("sword", seed), true), ("a scribble", new ClumsyHand(seed).Scribble(seed), false),
                ("a broad sword", Copy("sword2", seed), true), ("its outline", Copy("sword_outline", seed), true),
                ("a heart", Copy("heart", seed), false), ("a circle", Copy("circle", seed), false),
            })
            {
                Draw(drawing);
                Theatre.Play(1.5f);
                // The count must match exactly: two swords from one drawing are as wrong as none.
                if (Swords.Count != (isSword ? 1 : 0)) wrong.Add($"{name} {seed}: {Swords.Count}");
                // Cleared away, or the next drawing would count this sword too and a heart would
                // seem to have made one.
                foreach (var sword in Swords) sword.InTrash();
            }
        Assert.Empty(wrong);
        Assert.True(Board.Node.Child("sketch")!.IsActive);
    }

    [Fact]
    public void Without_a_brush_nothing_is_drawn_and_a_quick_second_tap_does_not_put_it_away()
    {
        // There must be at least two brushes; the second is taken.
        var brush = Scene.FindAll<CA_GuessPaint_Brush>()[1];
        Tap(brush.Node);
        // No time is played between the two taps, so this one must leave the brush in use, as the
        // sword below proves.
        Tap(brush.Node);
        DrawSword();
        Theatre.Play(2);
        Assert.Single(Swords);
        // Two seconds later the same tap does put the brush away, so the next drawing leaves no
        // line on the board.
        Tap(brush.Node);
        DrawSword();
        Assert.Null(Board.Node.GetBelow<Line>());
    }

    [Fact]
    public void Two_fingers_on_the_board_leave_neither_sound_nor_view_stuck()
    {
        var middle = Show(Board.Node);
        for (var finger = 0; finger < 2; finger++)
        {
            // The second finger lands 60 pixels beside the first while that one is still down.
            Fingers.Press(finger, middle + new Vector2(60 * finger, 0));
            Theatre.Play(0.2f);
        }
        for (var finger = 0; finger < 2; finger++) Fingers.Release(finger);
        Theatre.Play(0.2f);
        // The sound of drawing must end once both fingers are up.
        Assert.DoesNotContain(AudioManager.Instance.SourceItems, source => source.audioSource.clipName == "blackboardPaint");
        var view = Camera.Main.Node.Position.X;
        // A plain drag beside the board, 600 pixels to the left, must still move the view; it
        // would not if a finger still counted as drawing.
        Fingers.Press(0, new(1500, 900));
        Theatre.Play(0.1f);
        Fingers.Move(0, new(900, 900));
        Theatre.Play(0.3f);
        Fingers.Release(0);
        Assert.NotEqual(view, Camera.Main.Node.Position.X);
    }

    // The vine gate

    static void GiveSword()
    {
        // Letting go is what hands it over, at 0.4 beside and 1 above his position. The cut takes
        // time, which the caller has to play.
        var sword = Make(MyConst.CA_sword);
        sword.pos = Prince.pos + new Vector3(0.4f, 1, 0);
        sword.TouchUp();
    }

    /// The finger is on his boots, the hilt below them.
    [Fact]
    public void The_prince_takes_a_sword_that_is_held_before_his_legs()
    {
        var sword = Make(MyConst.CA_sword);
        // 0.6 below his position, where GiveSword holds it 1 above.
        sword.pos = Prince.pos + new Vector3(0.4f, -0.6f, 0);
        sword.TouchUp();
        Assert.Same(Prince.rHandVessel, sword.parentVessel);
    }

    [Fact]
    public void The_prince_gets_his_sword_though_the_hand_of_a_friend_is_before_it()
    {
        var (friend, sword) = ((Character)Make(1012), Make(MyConst.CA_sword));
        sword.pos = Prince.pos + new Vector3(0.4f, 1, 0);
        // Shifts the friend by the gap between his hand and the sword, so the hand covers the
        // sword exactly, but 1 lower in z and so before it.
        friend.pos += sword.pos - friend.rHandVessel!.HitPointTf!.Position - new Vector3(0, 0, 1);
        sword.TouchUp();
        Assert.Same(Prince.rHandVessel, sword.parentVessel);
    }

    [Fact]
    public void A_sword_waits_in_its_stone()
    {
        var stone = The<CA_PrinceHandVessel>();
        // The stone refuses an apple, so it is no ordinary shelf.
        Assert.False(stone.CanInVessel(Make(Apple)));
        stone.InVessel(Make(MyConst.CA_sword));
        Theatre.Play(0.5f);
        // Measured after half a second, when the sword has settled, to compare it with the place
        // after the journey.
        var place = Swords[0].pos;
        LeaveAndComeBack();
        var sword = Assert.Single(Swords);
        Assert.True(Vector3.Distance(place, sword.pos) < 0.01f);
        Assert.Same(The<CA_PrinceHandVessel>(), sword.parentVessel);
        // It must not only be there but be within reach of a finger.
        Assert.NotNull(RoomFinger.PointOn(sword.Node));
    }

    static void OpenGate()
    {
        // One sword for each vine, and the next only after the cut is over. A vine counts as cut
        // somewhere between 1 and 2.3 seconds, so 6 leave ample time.
        for (var vine = 0; vine < 3; vine++)
        {
            GiveSword();
            Theatre.Play(6);
        }
    }

    [Fact]
    public void Each_sword_cuts_a_vine_and_the_last_opens_the_garden()
    {
        var niche = Room.Part<Vessel>("niche2");
        Assert.Equal((false, false, 3), (niche.canUseVessel, Prince.CanTouch(), VinesLeft));
        // The puzzle pieces behind the gate cannot be touched while their colliders are off; the
        // opened gate switches them on.
        Assert.All(Castle.centerPar.GetAllBelow<HB_RoomPuzzleTar>(), piece => Assert.False(piece.this_Coll2D!.IsOn));
        // Anything but a sword in his hand must cut nothing, even after 4 seconds.
        Prince.rHandVessel!.InVessel(Make(Apple));
        Theatre.Play(4);
        Assert.Equal(3, VinesLeft);
        OpenGate();
        Assert.Equal((true, true, true, 0), (niche.canUseVessel, Prince.CanTouch(), Castle.isUnlockLeftDoor, VinesLeft));
        Assert.All(Castle.centerPar.GetAllBelow<HB_RoomPuzzleTar>(), piece => Assert.True(piece.this_Coll2D!.IsOn));
        Assert.False(Castle.lDarkTf.IsOn);
        // From now on any stroke brings a surprise.
        var things = MyConst.CA_PaintRewardFoods.Sum(food => All(food).Count);
        // A scribble makes no sword while the gate is closed; now the same kind of drawing must
        // add exactly one food.
        Draw(new ClumsyHand(0).Scribble(0));
        Theatre.Play(2);
        Assert.Equal(things + 1, MyConst.CA_PaintRewardFoods.Sum(food => All(food).Count));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void The_gate_is_a_way_into_the_garden_when_it_is_open(bool isOpen)
    {
        if (isOpen) OpenGate();
        var apple = Drop(Make(Apple), Castle.gate!.pos + new Vector3(0, 1.5f, 0));
        Theatre.Play(2);
        // The gate never holds the apple. Only when open does it send it on, past the first
        // turret.
        Assert.Equal((null, isOpen), (apple.parentVessel, apple.pos.X > Room.FindChild("turret1")!.Position.X));
        // The view has to follow, so that the apple stays within half a screen of its middle.
        Assert.True(MathF.Abs(Camera.Main.Node.Position.X - apple.pos.X) < Camera.Main.HalfWidth);
    }

    /// What a finger takes that pulls at everything in the dark.
    static List<string> PulledOutOfTheDark()
    {
        // A set, as things that overlap may be pulled more than once.
        var pulled = new HashSet<string>();
        foreach (var thing in Room.GetAllBelow<TouchItem>().FindAll(thing => thing.this_Coll2D is { } collider && Castle.IsDarkAt(collider.Bounds.Centre)))
        {
            var place = thing.this_Coll2D!.Bounds.Centre;
            // The view goes there first, since the finger needs a point that is on the screen.
            MoveCam.Instance.GoTo(place.X);
            Theatre.Step();
            Fingers.Press(0, Camera.Main.WorldToScreen(place));
            Theatre.Step();
            // Press, move and release each get a step of their own, and what is held is read
            // before the release.
            Fingers.Move(0, Camera.Main.WorldToScreen(place) + new Vector2(40, 0));
            Theatre.Step();
            pulled.UnionWith(TouchFrame.Instance.pressedTouchItems.Select(held => held.Node.Name));
            Fingers.Release(0);
            Theatre.Step();
        }
        // Sorted, so the result does not hang on the order in which things were found.
        return [.. pulled.Order()];
    }

    [Fact]
    public void Only_what_was_carried_into_the_dark_comes_out_of_it()
    {
        // Put into the dark on purpose: it alone may come out, also after a journey.
        Drop(Named("toy_drum"), new(20, -4, -4));
        Assert.Equal(["toy_drum"], PulledOutOfTheDark());
        LeaveAndComeBack();
        Assert.Equal(["toy_drum"], PulledOutOfTheDark());
        OpenGate();
        // The crown in the slab stays out of reach even in the open garden.
        Assert.False(Named("slab_crown").CanTouch());
        Assert.Empty(PulledOutOfTheDark());
        Assert.All(["gold_crown", "key_crow", "monkey"], name => Assert.True(Named(name).CanTouch()));
        // The gate alone does not free the princess, so her hands take nothing yet.
        Assert.All(Princess.Node.GetAllBelow<Vessel>(), hand => Assert.False(hand.canUseVessel));
        Assert.All(The<WardrobeClothes_CharaLike_WithHand>().Node.GetAllBelow<Vessel>(), place => Assert.True(place.canUseVessel));
    }

    /// In the court somebody may stand before it, in the dark garden it shines through the night.
    [Theory, InlineData(0, false), InlineData(20, true)]
    public void A_thought_is_seen_in_the_dark(float x, bool isBefore)
    {
        var fairy = Make(Daisy);
        fairy.pos = new(x, -3, -3);
        ((IWanderProp)fairy).wanderProp.NewWanderTarAndShow(WanderTarType.food);
        Theatre.Play(1);
        // Above 0 means the bubble is drawn over the darkness: so at x 20, but not at x 0.
        Assert.Equal(isBefore, DrawOrder.Compare(HintBubble.Below(fairy.Node)!.Node.FindChild("bubble")!, Castle.lDarkTf) > 0);
    }

    // Leaving

    static void DropKey()
    {
        var key = Assert.Single(All(MyConst.key_crow));
        Drop(key, The<CA_GateR>().Node.GetBelow<KeyVessel>()!.pos);
        // Proves that the key went into the hole, so a failure later is not one of dropping.
        Assert.IsType<KeyVessel>(key.parentVessel);
    }

    [Fact]
    public void A_friend_whose_hand_is_before_the_keyhole_does_not_take_the_key()
    {
        OpenGate();
        var hole = The<CA_GateR>().Node.GetBelow<KeyVessel>()!;
        var (friend, key) = ((Character)Make(1012), Assert.Single(All(MyConst.key_crow)));
        // Puts the friend's hand right on the keyhole, so both could take the key.
        friend.pos += hole.pos - friend.rHandVessel!.HitPointTf!.Position;
        key.TouchDown();
        // Moves the key by the gap between the two colliders and leaves its depth alone. It is
        // done between touch down and touch up, as a finger would carry it.
        key.pos += (hole.this_Coll2D!.Bounds.Centre - key.this_Coll2D!.Bounds.Centre).At(0);
        key.TouchUp();
        Assert.Same(hole, key.parentVessel);
    }

    /// <summary>
    /// Clicks her directly, so she need not be in view.
    /// </summary>
    static void TapWitch() => The<CA_Witch>().OnClick();

    /// What is left in the middle, after how many seconds, and how it is found.
    [Theory]
    [InlineData("draw", 0.1f, "1 sword, 3 vines")]
    [InlineData("draw", 0.8f, "1 sword, 3 vines")]
    [InlineData("cut", 0.1f, "3 vines")]
    [InlineData("cut", 1, "3 vines")]
    [InlineData("cut", 2.3f, "2 vines")]
    [InlineData("cut", 3.2f, "2 vines")]
    [InlineData("cut the last", 0.3f, "1 vines")]
    [InlineData("cut the last", 1.3f, "garden, 0 vines")]
    [InlineData("cut the last", 3.2f, "garden, 0 vines")]
    [InlineData("unlock", 0.3f, "garden, 0 vines")]
    [InlineData("unlock", 1.3f, "garden, tower, 0 vines")]
    [InlineData("free her", 0.2f, "princess, 3 vines")]
    [InlineData("free her", 1, "princess, 3 vines")]
    public void Who_leaves_in_the_middle_finds_nothing_stuck(string what, float seconds, string found)
    {
        // Only the last step is broken off; what leads up to it is played to its end.
        if (what == "draw") DrawSword();
        else if (what == "cut") GiveSword();
        else if (what == "free her") TapWitch();
        else
        {
            // "unlock" needs the garden open, so three vines fall first. "cut the last" fells two
            // and gives the third sword below: left after 0.3 seconds one vine remains, after 1.3
            // the garden is open.
            for (var vine = 0; vine < (what == "unlock" ? 3 : 2); vine++)
            {
                GiveSword();
                Theatre.Play(6);
            }
            if (what == "unlock") DropKey();
            else GiveSword();
        }
        Theatre.Play(seconds);
        LeaveAndComeBack();
        Assert.Equal(found, State());
        Assert.Equal(Castle.isUnlockLeftDoor, Prince.CanTouch());
        Assert.True(Prince.rHandVessel!.canUseVessel);
        // A sword or key that is left over lies free at full size, in no hand or hole, and can be
        // touched unless it is in the dark.
        Assert.All(Swords.Concat(All(MyConst.key_crow)), thing => Assert.Equal((!Castle.IsDarkAt(thing.pos.Flat()), null, true), (thing.CanTouch(), thing.parentVessel, thing.localScale.X > 0.5f)));
        Assert.Equal((!Castle.isUnlockLeftDoor, !Castle.isUnlockRightDoor), (Castle.lDarkTf.IsOn, Castle.rDarkTf.IsOn));
        // She needs both: freed from the witch while the tower is still locked, she cannot be
        // touched.
        Assert.Equal(Castle is { isSavedPrincess: true, isUnlockRightDoor: true }, Princess.CanTouch());
        Assert.Equal(!Castle.isSavedPrincess, Room.FindChild("witch")!.IsOn);
    }

    /// <summary>
    /// Empty parts are dropped, so a fresh castle reads "3 vines" and an opened garden "garden, 0
    /// vines".
    /// </summary>
    static string State() => string.Join(", ", new[]
    {
        Castle.isUnlockLeftDoor ? "garden" : "", Castle.isUnlockRightDoor ? "tower" : "", Castle.isSavedPrincess ? "princess" : "",
        Swords.Count > 0 ? $"{Swords.Count} sword" : "", $"{VinesLeft} vines",
    }.Where(part => part != ""));

    // The garden

    [Fact]
    public void The_curtain_is_down_while_the_lions_look_at_one_another()
    {
        OpenGate();
        var (puzzle, curtain) = (The<CA_LionPuzzle>(), Room.FindChild("curtain")!);
        // Three turns of the left lion and one of the right bring them face to face. The curtain
        // must be off before each of the three.
        for (var turn = 0; turn < 3; turn++)
        {
            Assert.False(curtain.IsOn);
            Tap(puzzle.lLionBtn.Node);
        }
        Tap(puzzle.rLionBtn.Node);
        Theatre.Play(2.5f);
        Assert.Equal((true, 0), (curtain.IsOn, curtain.LocalPosition.Y));
        // A journey keeps the lions as they stand and the curtain fully down, at height 0.
        LeaveAndComeBack();
        (puzzle, curtain) = (The<CA_LionPuzzle>(), Room.FindChild("curtain")!);
        Assert.Equal((true, 0), (curtain.IsOn, curtain.LocalPosition.Y));
        // One more turn and they look past each other, so the curtain goes again.
        Tap(puzzle.lLionBtn.Node);
        Theatre.Play(1);
        Assert.False(curtain.IsOn);
    }

    [Fact]
    public void Berries_and_fruit_are_picked_and_grow_again()
    {
        OpenGate();
        var bush = The<CA_TreeBerryVessel>();
        var berries = MyConst.CA_BerryFoods.Sum(food => All(food).Count);
        Fingers.Press(0, Show(bush.Node));
        Theatre.Play(0.2f);
        // Dragging away from the bush, not tapping, picks the berry.
        Fingers.Move(0, new(400, 300));
        Theatre.Play(0.5f);
        Fingers.Release(0);
        Theatre.Play(1);
        // One berry more, and the bush is bare and deaf to touch until it has grown again.
        Assert.Equal((berries + 1, false), (MyConst.CA_BerryFoods.Sum(food => All(food).Count), bush.CanTouch()));
        var twig = The<CA_TreeFoodVessel>();
        Assert.Single(twig.childGoodss)!.DropInGroundLine(new(20, -4));
        Assert.Empty(twig.childGoodss);
        LeaveAndComeBack();
        Theatre.Play(9);
        Assert.True(The<CA_TreeBerryVessel>().CanTouch());
        // After the return and 9 seconds, each twig bears exactly one fruit, and a finger can
        // reach it.
        Assert.All(Scene.FindAll<CA_TreeFoodVessel>(), one => Assert.NotNull(RoomFinger.PointOn(Assert.Single(one.childGoodss).Node)));
    }

    [Fact]
    public void A_fruit_that_is_hung_back_stays_on_its_twig()
    {
        OpenGate();
        var twig = The<CA_TreeFoodVessel>();
        var fruit = Assert.Single(twig.childGoodss);
        fruit.OutVessel(true);
        twig.InVessel(fruit);
        // Time enough for a bare twig to bear again; this one must not, for its own fruit is back.
        Theatre.Play(9);
        Assert.Same(fruit, Assert.Single(twig.childGoodss));
    }

    [Fact]
    public void Each_fish_jumps_in_its_own_way()
    {
        OpenGate();
        var pond = The<CA_JumpFishArea>();
        for (var tap = 0; tap < 2; tap++) Tap(pond.Node);
        // The second tap comes during the jump and does not count, so two taps move on by one.
        Assert.Equal(1, pond.nextAnimIndex);
        Theatre.Play(3);
        Assert.All(pond.fishPoints, fish => Assert.True(fish.IsOn));
        Tap(pond.Node);
        // Left in the middle of the second jump, yet the pond remembers that the third way is
        // next.
        LeaveAndComeBack();
        Assert.Equal(2, The<CA_JumpFishArea>().nextAnimIndex);
    }

    // Prince and princess

    [Theory, InlineData(2.9f, 1), InlineData(3.1f, 0)]
    public void Side_by_side_they_are_happy(float apart, int hearts)
    {
        var princess = (CA_Princess)Make(11404);
        princess.pos = Prince.pos - new Vector3(apart, 0, 0);
        princess.TouchDown();
        princess.TouchUp();
        // Placed once more, since the touch may have shifted her; 0.1 either way of 3 decides
        // about the heart.
        princess.pos = Prince.pos - new Vector3(apart, 0, 0);
        Theatre.Play(0.1f);
        // Null stands for no heart in use and counts as 0.
        Assert.Equal(hearts, SpawnManager.Instance.GetUsingCacheBaseId((int)EffectBaseIdType.xinxin)?.Count ?? 0);
    }

    [Fact]
    public void He_sits_and_holds_what_he_was_given_also_after_a_journey()
    {
        Scene.FindAll<Chair>().Find(chair => chair.Node.Path.Contains("chair2"))!.InVessel(Prince);
        Theatre.Play(1);
        var apple = Make(Apple);
        // The apple is let go right at his hand, and only after he is seated, so it is the sitting
        // prince who takes it.
        apple.pos = Prince.rHandVessel!.HitPointTf!.Position;
        apple.TouchUp();
        Theatre.Play(1);
        Assert.True(Prince.rHandVessel.isHold);
        LeaveAndComeBack();
        // One apple in the hand, the same chair, and the leg still bent by 20 degrees, rounded to
        // absorb small differences.
        Assert.Equal((true, "chair2", -20f), (Prince.rHandVessel!.childGoodss.Count == 1, Prince.parentVessel?.Node.Parent!.Name, MathF.Round(Angles.Difference(0, Prince.lLegTf!.LocalTurn))));
    }
}
