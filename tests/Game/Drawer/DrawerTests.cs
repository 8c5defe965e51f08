/*
 * Plays the drawer of the Home room with a simulated finger, from taking things out and putting
 * them back to changing rooms, restarting and resetting. The constructor enters Home and opens the
 * drawer, so a test starts with the character tab showing. Press, Move and LetGo make up one
 * gesture and share _finger, so they have to run in that order; TakeOut joins them into one step.
 * Results are read from the strips, from SpawnManager and from the saved data, and things are
 * often looked up anew after a change of room.
 */
using System.Numerics;
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// The home with its full drawer, open.
public sealed class DrawerTests : IDisposable
{
    const int Apple = 5, Tuzi = 1011, Teddy = 3244, Cotton = 3246;

    readonly Visit _visit = new();
    /// <summary>
    /// Where the finger was last put, in screen units. Move starts from here, so a press has to set
    /// it first.
    /// </summary>
    Vector2 _finger;

    public DrawerTests()
    {
        _visit.Start("Home");
        Open();
    }

    public void Dispose() => _visit.Dispose();

    static BanShi Drawer => BanShi.Instance;
    static List<Goods> All(int baseId) => [.. (SpawnManager.Instance.GetUsingCacheBaseId(baseId) ?? []).Select(copy => (Goods)copy.entityBase)];
    /// Of several the one in the drawer.
    static G Only<G>(int baseId) where G : class => (G)(object)All(baseId).OrderBy(thing => IsIn(thing) ? 0 : 1).First();
    static IBagBanContentVessel Strip(BagBanTitleType tab) => Drawer.GetTitleItem(tab).tarContent;
    /// <summary>
    /// Goes by the parent vessel and not by position: a thing held right above the drawer already
    /// counts as out.
    /// </summary>
    static bool IsIn(Goods thing) => thing.parentVessel is IBagBanContentVessel;

    /// <summary>
    /// The second that is played lets the drawer and its strip come to rest; a finger put down
    /// earlier could miss its target.
    /// </summary>
    static void Open(BagBanTitleType tab = BagBanTitleType.chara)
    {
        Drawer.OpenBanshi();
        Drawer.SwitchTitleItem(tab);
        Theatre.Play(1);
    }

    /// <summary>
    /// A thing in a strip has its case fitted into the scene before the finger aims, since the
    /// point is read from where the thing is then. A thing lying in the room has no such case and
    /// skips that step.
    /// </summary>
    void Press(Goods thing)
    {
        (thing.parentVessel as IBagBanContentVessel)?.GetConntentCase((IInBagBanStuff)thing)?.FitInScene();
        Fingers.Press(0, _finger = Aim.PointOn(thing.Node));
        Theatre.Play(0.1f);
    }

    /// <summary>
    /// Glides in 20 steps with one step of the theatre after each, so the game sees a drag and not
    /// a jump. Points are reckoned from the start, not added up: Move(0, 200) goes up by 10 per
    /// step and ends at exactly 200.
    /// </summary>
    void Move(float right, float up)
    {
        var from = _finger;
        for (var i = 1; i <= 20; i++)
        {
            Fingers.Move(0, _finger = from + new Vector2(right, up) * i / 20);
            Theatre.Step();
        }
    }

    /// <summary>
    /// The wait is for the fall or flight that follows. A short one, such as 0.1, stops in the
    /// middle of it.
    /// </summary>
    static void LetGo(float wait = 1)
    {
        Fingers.Release(0);
        Theatre.Play(wait);
    }

    /// <summary>
    /// Goes up by 450, far enough for the thing to stay in the room; the tests that let go after
    /// 130 or 220 look at what happens nearer to the drawer.
    /// </summary>
    void TakeOut(Goods thing)
    {
        Press(thing);
        Move(0, 450);
        LetGo();
        // A magic thing was shown large, because it is new.
        GameUI.Instance.HideAllUI();
    }

    /// Its handle comes up where the child could still see the floor.
    [Fact]
    public void What_was_let_go_low_in_the_middle_is_seen_when_the_drawer_is_shut()
    {
        Drawer.SwitchTitleItem(BagBanTitleType.food);
        var apple = Only<Goods>(Apple);
        Press(apple);
        Move(0, 200);
        // Up first, so that the apple leaves the strip, then across. The differences are taken
        // after the first move, so the finger ends at (960, 340) wherever the apple lay.
        Move(960 - _finger.X, 340 - _finger.Y);
        LetGo();
        Drawer.CloseBanShi(0.3f, 0);
        Theatre.Play(1);
        Assert.False(DontDestory.IsPointerHitUI(Camera.Main.WorldToScreen(apple.this_Coll2D!.Bounds.Centre)));
    }

    /// <summary>
    /// Going 300 sideways, 60 down or 95 up leaves the thing in the strip, while 130 up takes it
    /// out even with 40 sideways. The turning point therefore lies between 95 and 130.
    /// </summary>
    [Theory]
    [InlineData(300, 0, true), InlineData(0, -60, true), InlineData(0, 95, true), InlineData(40, 130, false)]
    public void Only_a_finger_that_goes_up_takes_a_thing_out(float right, float up, bool staysIn)
    {
        var tuzi = Only<Character>(Tuzi);
        Press(tuzi);
        Move(right, up);
        // Checked while the finger is still down: the thing leaves the strip during the drag, not
        // at the release.
        Assert.Equal(staysIn, IsIn(tuzi));
        // Whoever was in a hand stands in the book.
        Assert.Equal(!staysIn, SaveManager.Instance.DataInfo.collectHBInfo.Exists(entry => entry.tarBaseId == Tuzi));
        // Right above the drawer it falls back into it.
        LetGo();
        Assert.True(IsIn(tuzi) && !tuzi.canMove);
        Assert.Equal(tuzi.stuffData.inBagScale, tuzi.localScale.X, 2);
        Assert.Empty(_visit.Errors);
    }

    /// His feet hang over the drawer.
    [Fact]
    public void Who_is_let_go_over_the_room_stays_there()
    {
        var tuzi = Only<Character>(Tuzi);
        Press(tuzi);
        Move(0, 220);
        // After 220 up, his own position is still inside the drawer's collider. Letting go must
        // therefore move him clear of it, and not drop him back as after 130.
        Assert.True(Drawer.bagBanVessel.this_Coll2D!.Contains(tuzi.pos.Flat()));
        LetGo();
        Assert.False(IsIn(tuzi));
        Assert.False(Drawer.bagBanVessel.this_Coll2D!.Contains(tuzi.pos.Flat()));
        Assert.Empty(_visit.Errors);
    }

    [Fact]
    public void The_strip_stays_where_it_is_under_whoever_was_taken_out()
    {
        Press(Only<Character>(Tuzi));
        Move(0, 220);
        // Read only after he is out, because pressing and lifting may scroll the strip themselves.
        // From here on, 600 sideways must not move it.
        var offset = Drawer.banScrollRect!.Offset;
        Move(600, 0);
        Assert.Equal(offset, Drawer.banScrollRect.Offset);
    }

    [Fact]
    public void A_finger_beside_a_small_thing_takes_it_too()
    {
        Open(BagBanTitleType.food);
        var apple = (Goods)Strip(BagBanTitleType.food).GetChildStuff()[0];
        var corner = Camera.Of(apple.Node)!.WorldToScreen(apple.Node.Position.Flat() + new Vector2(-0.9f, -0.1f));
        // Makes sure that the point really misses the apple; otherwise the test would pass without
        // any help for near misses.
        Assert.False(Aim.TakesFinger(apple.Node, corner));
        // Pressed by hand, since Press would aim at the apple itself.
        Fingers.Press(0, _finger = corner);
        Move(0, 300);
        Assert.False(IsIn(apple));
        LetGo();
        Assert.Empty(_visit.Errors);
    }

    /// Where it is in the middle of when the room is left; afterwards it lies in its tab, once, and can be used.
    [Theory]
    [InlineData("flies to its tab"), InlineData("becomes one with its pile"), InlineData("is held")]
    public void Leaving_finishes_what_a_thing_is_doing(string what)
    {
        Open(BagBanTitleType.magicProp);
        var (pile, others) = (Only<Prop_Cotton>(Cotton), All(Cotton));
        pile.stuffData.count = 3;
        TakeOut(pile);
        // Taking from a pile of 3 splits off a new copy with a count of 1 and leaves 2 behind. The
        // new one is found as the copy that was not there before.
        var cotton = (Prop_Cotton)All(Cotton).Except(others).Single();
        Assert.Equal((2, 1), (pile.stuffData.count, cotton.stuffData.count));
        // With another tab showing, the cotton has to fly to its own tab; with its own tab open,
        // it joins the pile directly.
        if (what == "flies to its tab") Open(BagBanTitleType.food);
        Press(cotton);
        if (what != "is held")
        {
            Move(0, -500);
            // Too short for the flight or the joining to end, so the room is left in the middle of
            // it.
            LetGo(0.1f);
        }
        _visit.Go("MagicLane");
        _visit.Go("Home");
        Open(BagBanTitleType.magicProp);
        // A held cotton was never put back, so the pile stays at 2 and there is one copy more. In
        // the other two cases the pile is 3 again and the extra copy is gone.
        Assert.Equal(what == "is held" ? 2 : 3, pile.stuffData.count);
        Assert.Equal(what == "is held" ? others.Count + 1 : others.Count, All(Cotton).Count);
        Assert.All(All(Cotton), thing => Assert.True(thing.canTouch && thing.localScale.X > 0.3f));
        // Scrolling and the tabs must work again, even when the room was left before a movement
        // could finish.
        Assert.True(IsIn(pile) && Drawer.banScrollRect!.IsOn && Drawer.titleItems.TrueForAll(tab => tab.canClick));
        Assert.Empty(_visit.Errors);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void Travellers_stand_again_where_they_stood(bool isRestarted)
    {
        TakeOut(Only<Character>(Tuzi));
        Open(BagBanTitleType.magicProp);
        TakeOut(Only<Goods>(Teddy));
        var before = Places();
        if (isRestarted) _visit.Restart();
        else
        {
            _visit.Go("MagicLane");
            // While she is in another room, both travel in the drawer, and only the return to Home
            // puts them back on their places.
            Assert.True(IsIn(Only<Character>(Tuzi)) && IsIn(Only<Goods>(Teddy)));
            _visit.Go("Home");
        }
        Theatre.Play(1);
        Assert.Equal(before, Places());
        // The marks that kept their places must be used up on return; the lookup gives null once
        // none is in use.
        Assert.All([MyConst.returnCharaPoint, MyConst.returnGoodsPoint], kind => Assert.Null(SpawnManager.Instance.GetUsingCacheBaseId(kind)));
        Assert.Empty(_visit.Errors);

        // Writes path, place and scale as text, so a wrong parent fails as well as a wrong spot.
        // One decimal leaves room for tiny differences.
        static string Places() => string.Join(' ', new[] { Tuzi, Teddy }.Select(kind => Only<Goods>(kind))
            .Select(thing => $"{thing.Node.Path} {thing.localPos.X:0.0} {thing.localPos.Y:0.0} {thing.localScale.X:0.0}"));
    }

    [Fact]
    public void Of_two_who_are_called_the_same_the_one_who_stood_there_comes_back()
    {
        // A second one with the same base id as the one in the drawer. Only the saved id tells the
        // two apart, so that is what is compared at the end.
        var guest = (Character)SpawnManager.Instance.CreateObject(Tuzi, MyGlobal.Instance.activeRoom_Tf, new(Camera.Main.Node.Position.X, 0, 0))!.entityBase;
        guest.HitVessel();
        Theatre.Play(1);
        var id = guest.saveEntity.id;
        _visit.Go("MagicLane");
        _visit.Go("Home");
        Theatre.Play(1);
        Assert.Equal(id, Assert.Single(All(Tuzi), person => !IsIn(person)).saveEntity.id);
    }

    [Fact]
    public void A_garment_is_folded_outside_and_hangs_inside()
    {
        Open(BagBanTitleType.clothes);
        // Takes the first garment that can be touched, because locked things can't be.
        var (strip, hanging) = (Strip(BagBanTitleType.clothes), Strip(BagBanTitleType.clothes).GetChildStuff().OfType<WardrobeClothes_Drag>().First(garment => garment.canTouch));
        // Noted before it is taken out, since the hanging garment is then replaced by a folded one
        // of another class.
        var (name, count) = (hanging.clothesName, strip.GetChildStuff().Count);
        var others = All(MyConst.floorClothesId);
        TakeOut(hanging);
        var folded = (UndressedClothes)All(MyConst.floorClothesId).Except(others).Single();
        Assert.Equal((name, count - 1), (folded.clothesName, strip.GetChildStuff().Count));
        Press(folded);
        // Undoes the 450 up of TakeOut, which brings the finger back over the drawer. The folded
        // copy must then go, and exactly one garment of that name hang in the strip.
        Move(0, -450);
        LetGo();
        Assert.Equal(others.Count, All(MyConst.floorClothesId).Count);
        Assert.Single(strip.GetChildStuff(), stuff => stuff is WardrobeClothes_Drag garment && garment.clothesName == name);
        Assert.Empty(_visit.Errors);
    }

    [Fact]
    public void Favourites_stand_first_and_stay_marked()
    {
        var strip = Strip(BagBanTitleType.chara);
        var third = strip.GetChildStuff()[2];
        strip.GetConntentCase(third)!.MarkLike(true, false);
        Assert.Same(third, strip.GetChildStuff()[0]);
        _visit.Restart();
        // A restart needs the drawer opened again. The mark must have been saved by then, as the
        // first place alone could come from the usual order.
        Open();
        Assert.True(Strip(BagBanTitleType.chara).GetChildStuff()[0].stuffData.belongTitle.HasFlag(BagBanTitleType.like));
    }

    [Fact]
    public void What_was_earned_is_open_at_once_and_for_good()
    {
        // Built anew at every call, because unlocking changes the list. Between the two uses of
        // the first entry nothing is unlocked, so both mean the same case.
        static BagBanCase[] Locked() => [.. Strip(BagBanTitleType.chara).GetChildStuff().Select(stuff => Strip(BagBanTitleType.chara).GetConntentCase(stuff)!).Where(frame => frame.IsLocked())];
        var count = Locked().Length;
        var thing = (Goods)Locked()[0].tarStuff!;
        Assert.False(thing.canTouch);
        Locked()[0].UnlockThis(true);
        _visit.Restart();
        Assert.Equal(count - 1, Locked().Length);
        // Asks for the base id anew; the thing from before the restart only supplies that id.
        Assert.True(Only<Goods>(thing.saveEntity.saveData.id.baseId).canTouch);
    }

    /// It would be locked up when the child puts it away.
    [Fact]
    public void No_garment_is_for_sale_that_is_found_in_the_rooms()
    {
        string[] found =
        [
            .. ConfigManager.Rows<CharaConfigModel>().Select(row => row.clothesName), .. ConfigManager.Rows<FairyConfigModel>().Select(row => row.clothesName),
            .. ConfigManager.Rows<MagicPropConfigModel>().Select(row => row.tarClothesName), .. Scene.FindAll<WardrobeClothes_CharaLike>().Select(stand => stand.clothesName),
        ];
        // Rows without a garment name are passed over, or they would match any figure in the lists
        // that wears nothing.
        Assert.DoesNotContain(ConfigManager.Rows<BanGoodsLockConfigModel>(), row => row.clothesName != "" && found.Contains(row.clothesName));
    }

    /// After a reset the drawer is as at first, without a trace of what lay there, but with the garments that were won.
    [Fact]
    public void A_reset_fills_the_drawer_anew()
    {
        TakeOut(Only<Character>(Tuzi));
        SaveManager.Instance.DataInfo_Room.rewardClothes_loginDate.Add("lake_jumper");
        SaveManager.Instance.DataInfo_Room.hintFairyUnlockedClothesList.Add("Suoyifu1");
        SaveManager.Instance.ResetRoomData();
        // The reset is followed by a change of room, after which the drawer is read with its new
        // contents.
        _visit.Go("MagicLane");
        foreach (var tab in Drawer.titleItems)
        {
            var things = tab.tarContent.GetChildStuff();
            // Three records of the same thing have to agree: the saved id leads back to this very
            // object, its case points to it, and the vessel counts as many children as the strip
            // does.
            Assert.All(things, stuff => Assert.True(SpawnManager.Instance.GetUsingGoData(((Goods)stuff).saveEntity.id)?.entityBase == stuff
                && tab.tarContent.GetConntentCase(stuff)!.tarStuff == stuff));
            Assert.Equal(things.Count, ((Vessel)tab.tarContent).childGoodss.Count);
        }
        Assert.True(IsIn(Only<Character>(Tuzi)));
        var garments = Drawer.GetTitleItem(BagBanTitleType.clothes).tarContent.GetChildStuff().OfType<WardrobeClothes_Drag>().Select(garment => garment.clothesName);
        // Case is ignored so that lake_jumper sorts before Suoyifu1; by plain character codes the
        // capital S would come first. A garment given twice would fail here too.
        Assert.Equal(["lake_jumper", "Suoyifu1"], garments.Where(name => name is "lake_jumper" or "Suoyifu1").Order(StringComparer.OrdinalIgnoreCase));
        Assert.Empty(_visit.Errors);
    }

    [Fact]
    public void A_plain_strip_is_as_wide_as_what_lies_in_it()
    {
        var strip = new Node("strip", Drawer.Node) { LocalScale = new(100) }.Add<BagBanContentVessel>();
        strip.Init();
        var apple = Only<Food>(Apple);
        // The apple must leave its own strip before it goes into the new one.
        apple.OutVessel(true);
        (apple.stuffData.width, apple.stuffData.inBagScale) = (2, 0.5f);
        strip.InVessel(apple);
        Assert.Equal((2.32f, 0.5f), (MathF.Round(strip.rectTf.Size.X, 3), apple.endlocalPos.X));
        apple.OutVessel(true);
        Assert.Empty(strip.childStuffs);
    }

    /// The drawer never runs out of what it had at first.
    [Theory]
    [InlineData(false), InlineData(true)]
    public void Food_from_the_drawer_comes_back_into_it(bool isLeft)
    {
        Open(BagBanTitleType.food);
        var apple = Only<Food>(Apple);
        var id = apple.saveEntity.id;
        TakeOut(apple);
        apple.InTrash();
        // Covers both ways back: leaving the room at once, or staying and waiting six seconds.
        if (isLeft) _visit.Go("MagicLane");
        else Theatre.Play(6);
        // Fetched by its saved id, which has to stay the same, while the object behind it may be
        // another.
        apple = (Food)SpawnManager.Instance.GetUsingGoData(id)!.entityBase;
        Assert.True(IsIn(apple) && apple.canTouch && Strip(BagBanTitleType.food).GetConntentCase(apple) is not null);
        Theatre.Play(1);
        Assert.Equal(apple.stuffData.inBagScale, apple.localScale.X, 2);
        Assert.Empty(_visit.Errors);
    }

    [Fact]
    public void It_closes_when_nobody_uses_it()
    {
        Theatre.Play(8);
        // Switching the tab counts as use and starts the wait again. The drawer is still open 8
        // seconds later and shut after 11, so the limit lies between the two.
        Drawer.SwitchTitleItem(BagBanTitleType.food);
        Theatre.Play(8);
        Assert.True(Drawer.isBanShiOpen);
        Theatre.Play(3);
        Assert.False(Drawer.isBanShiOpen);
        Assert.Equal(0, SceneProperty.Instance.camPos.Y, 2);
    }
}
