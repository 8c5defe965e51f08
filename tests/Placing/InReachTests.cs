/*
 * Puts things into water, seats, hands and shut containers and checks that they are still seen and
 * can be taken. After _visit.Start, Make creates things in the active room, which then reach their
 * place by a touch or through InVessel. Sight is judged by whether a picture in front is painted
 * at chosen points, and reach by RoomFinger.PointOn or, for bathers, by FaultIn. Some tests leave
 * the room and enter it again; things are then found by their saved id, and vessels by their path,
 * because nodes held from before no longer stand for what is in the room.
 */
using System.Numerics;
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// Whatever is put anywhere can be taken again, in every room.
public sealed class InReachTests : IDisposable
{
    /// <summary>
    /// Child, GrownUp and Blossom are cast to LimbFigure, the first two also to Character, so
    /// another id put here must make such a figure.
    /// </summary>
    const int Child = 1012, Rabbit = 1211, GrownUp = 1017, Blossom = 2501, Poppy = 2513, MothCat = 2550, Marble = 9506, Apple = 5, Parasol = 8506;

    readonly Visit _visit = new();

    public void Dispose() => _visit.Dispose();

    /// <summary>
    /// Asks for the active room each time, so after LeaveAndComeBack it gives the room that was
    /// entered last.
    /// </summary>
    static Node Room => MyGlobal.Instance.activeRoom_Tf!;

    /// Every kind of thing that is made in a room.
    static IEnumerable<int> Kinds() =>
        from table in Enum.GetValues<ConfigTableType>()
        where ConfigTableAttribute.Of(table) is { joinTableType: ConfigTableType.none }
        from row in ConfigManager.Instance.GetConfigModels(table).OfType<ConfigModel>()
        where !row.loadPath.StartsWith("templates/rooms/", StringComparison.Ordinal) && Assets.Exists(row.loadPath + ".xml")
        select row.baseId;

    /// <summary>
    /// Gives null when nothing is created and also when the entity is no Goods. Tests that go
    /// through Kinds must therefore sort out the nulls; those with a fixed id count on a thing.
    /// </summary>
    static Goods? Make(int baseId) => SpawnManager.Instance.CreateObject(baseId, Room)?.entityBase as Goods;

    static void Remove(Goods thing) => SpawnManager.Instance.MyDestory(thing, isReal: true);

    /// Chests and bags, shut with whatever they take.
    [Fact]
    public void What_no_bin_takes_is_not_thrown_away_inside_another_thing()
    {
        _visit.Start("Home");
        // One of every kind is made at the outset, for the same list serves as carriers and as
        // contents.
        var things = Kinds().Select(Make).OfType<Goods>().ToList();
        var faults = new List<string>();
        // Shut places are inactive, so the search has to include inactive nodes. Only carriers
        // that may go into a bin while empty are of interest.
        var closed = from thing in things where thing.CanInTrash() from place in thing.Node.GetAllBelow<Vessel>(inactiveToo: true) where !place.IsActive select (thing, place);
        // The pairs are fixed by ToList before anything is put in, because the query asks
        // CanInTrash and IsActive, which the loop could change under it.
        foreach (var (carrier, place) in closed.ToList())
            foreach (var thing in things.Where(thing => !thing.CanInTrash() && (place.Mytitle == _MyTitleEnum.neverIn || place.CanInVessel(thing))))
            {
                place.InVessel_Rebuild(thing);
                // The carrier could go into the bin when it was chosen. With this thing inside it
                // must say no.
                if (carrier.CanInTrash()) faults.Add($"{thing.Node.Name} in {carrier.Node.Name}");
                // Taken out again so that the next thing is tried alone and a refusal is not owed
                // to this one.
                thing.OutVessel(true);
            }
        // The faults are joined into one text, so a failure names all the pairs and not just the
        // first.
        Assert.Equal("", string.Join(", ", faults));
    }

    /// Whoever holds it is no thing to carry.
    [Theory, InlineData("Home", "clothes_stand"), InlineData("HunterStore", "dress_figure")]
    public void A_figure_that_stands_there_to_be_dressed_takes_a_little_fairy_by_the_hand(string room, string figure)
    {
        _visit.Start(room);
        var (hand, fairy) = (Room.Part<IBothHand>(figure).rHandVessel!, Make(Poppy)!);
        fairy.TouchDown();
        // Half her height is taken off, so that her middle meets the hand and not her feet.
        fairy.pos = hand.HitPointTf!.Position - new Vector3(0, fairy.size.Y / 2, 0);
        fairy.TouchUp();
        // No time is played before this, so TouchUp itself has to put her into the hand.
        Assert.IsType<CharaHandVessel>(fairy.parentVessel);
    }

    /// Every kind in every water, also when the room is entered again.
    [Theory]
    [InlineData("MermaidBeach"), InlineData("FairyIsland"), InlineData("Remains"), InlineData("SnowMountain"), InlineData("HiddenRoom"), InlineData("CrystalMine"), InlineData("Castle")]
    public void What_is_put_into_water_stays_in_sight_and_can_be_taken_out(string room)
    {
        _visit.Start(room);
        // These two exist only in some rooms; elsewhere the lookup gives null and nothing is
        // called. The time played afterwards lets what they set going come to an end.
        Scene.Find<Castle>()?.UnlockLeftDoor();
        Scene.Find<CM_Feather>()?.SwitchUpDown();
        Theatre.Play(6);
        var faults = new List<string>();
        var waters = Room.GetAllBelow<WaterVessel>().FindAll(water => water.Mytitle != _MyTitleEnum.neverIn);
        // Paths are kept instead of vessels, because each round leaves the room and comes back,
        // after which the old vessels are of no use. The room's name and the slash are cut off, as
        // FindChild starts below the room: for "Castle" that is 7 characters.
        foreach (var place in waters.ConvertAll(water => water.Node.Path[(room.Length + 1)..]))
        {
            var water = Room.FindChild(place)!.Get<WaterVessel>()!;
            // The first pointCount children are the corners of the water's outline; children after
            // them are something else.
            var points = water.Node.Children.Take(water.pointCount).Select(point => point.Position).ToList();
            // Only where such a camera exists is it brought to the water, as far as Fit allows.
            // FaultIn counts nothing below the picture's lower edge, so the view matters. The
            // camera keeps its own depth.
            if (Scene.Find<CM_RectMoveCam>() is { } cave) Camera.Main.Node.Position = cave.Fit(water.pos with { Z = Camera.Main.Node.Position.Z });
            var (left, right) = (points.MinBy(point => point.X).Flat(), points.MaxBy(point => point.X).Flat());
            List<Goods> things = [];
            foreach (var (i, kind) in Kinds().Index())
            {
                if (Make(kind) is not { } thing) continue;
                // Things are spread from the left corner towards the right in 20 steps: the first
                // at 0, the eleventh at 0.5, the twentieth at 0.95, and the next at 0 again.
                thing.HitVessel(Vector2.Lerp(left, right, i % 20 / 20f));
                // Crumbs and whatever this water did not take are removed at once, so that they do
                // not fill the room.
                if (thing.parentVessel == water && thing is not Crumb) things.Add(thing);
                else Remove(thing);
            }
            Theatre.Play(2);
            // Asked after the time has run, so things that left the water meanwhile are not
            // expected later. Ids are kept because the things themselves do not outlast leaving
            // the room.
            var ids = things.Where(thing => thing.parentVessel == water).Select(thing => thing.saveEntity.id).ToHashSet();
            // Without this, a water that refuses everything would pass, with nothing left to look
            // at.
            if (ids.Count == 0) faults.Add($"{place} takes nothing");
            Look("");
            LeaveAndComeBack(room);
            Look(" after coming back");
            // Look has replaced the list with the things found after coming back, so these are the
            // ones that are really there, and the next water starts without them.
            things.ForEach(Remove);

            // Runs once before leaving and once after returning. It finds the water and the things
            // anew and stores them in the variables of the loop around it.
            void Look(string when)
            {
                water = Room.FindChild(place)!.Get<WaterVessel>()!;
                var covers = Covers();
                things = Scene.FindAll<Goods>().FindAll(thing => ids.Contains(thing.saveEntity.id));
                // A thing may have changed its vessel, but it must still be in the room; one that
                // is lost is reported by number.
                if (things.Count != ids.Count) faults.Add($"{ids.Count} things were in {place}, {things.Count} are there{when}");
                // Who is locked waits in the drawer.
                faults.AddRange(from thing in things where thing.parentVessel == water let fault = FaultIn(thing, covers) where fault is not null select $"{place}: {thing.Node.Name} {fault}{when}");
            }
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));
        Assert.Empty(_visit.Errors);
    }

    /// What a finger would take instead. Other things can be put aside, and a thing is pulled out from behind a button.
    static List<Collider> Covers() => Room.GetAllBelow<Collider>().FindAll(shape => shape.Node.Get<TouchItem>() is { canMove: false });

    /// <summary>
    /// Gives null when all is well, otherwise the words for the fault list.
    /// </summary>
    static string? FaultIn(Goods bather, List<Collider> covers)
    {
        // Where the figure is cut, Height is the line below which it does not show. Without a cut
        // the line is float.MinValue, so the comparisons with it never find anything too low.
        var (shape, line) = (bather.this_Coll2D!, bather.mpb is { Cuts: true, Height: var height } ? height : float.MinValue);
        // Only for those who are no IHumanSize and have a mouth: it must be at least 0.05 above
        // the line. A line at 1 asks for 1.05.
        if (bather is not IHumanSize && bather.Node.GetBelow<AnimalMouth>() is { } mouth && mouth.Node.Position.Y < line + 0.05f) return "has the mouth under water";
        // The picture's lower edge counts like the water line, whichever of the two is higher.
        var lowest = MathF.Max(line, Camera.Main.Node.Position.Y - Camera.Main.HalfHeight);
        // A cover spoils a point only if it contains the point and is drawn in front of the
        // bather.
        bool IsTakenAt(Vector2 point) => point.Y > lowest && shape.Contains(point) && !covers.Exists(cover => cover.Contains(point) && DrawOrder.Compare(cover.Node, bather.Node) > 0);
        float[] steps = [-0.8f, -0.4f, 0, 0.4f, 0.8f];
        // Tries a grid of 5 by 5 points that reaches 0.8 of the way to the edges; a single one
        // where the bather can be taken is enough.
        return steps.Any(x => steps.Any(y => IsTakenAt(shape.Bounds.Centre + shape.Bounds.Extents * new Vector2(x, y)))) ? null : $"cannot be taken at {shape.Bounds.Centre}";
    }

    /// Behind a lamp or a trunk at the picture's edge, the mermaid's rock, the boat in the pool, or the locked gate; also when the room is entered again.
    [Theory]
    [InlineData("MagicLane", Poppy, -7.3f, 2.8f), InlineData("HiddenRoom", Poppy, -9.2f, 4.6f), InlineData("MermaidBeach", Poppy, 60.2f, -2.6f)]
    [InlineData("HiddenRoom", MothCat, 1.6f, -2.6f), InlineData("Castle", Poppy, 6.4f, -0.1f)]
    public void Nothing_hides_who_floats(string room, int kind, float x, float y)
    {
        _visit.Start(room);
        var friend = Make(kind)!;
        friend.TouchDown();
        // Half the height is taken off, so x and y give the middle of the friend, which is also
        // the point looked at below.
        friend.pos = new(x, y - friend.size.Y / 2, 0);
        friend.TouchUp();
        Theatre.Play(2);
        AssertSeen();
        var id = friend.saveEntity.id;
        LeaveAndComeBack(room);
        // The friend from before belongs to the room that was left. The variable is set anew
        // because AssertSeen reads it.
        friend = Scene.FindAll<Goods>().Single(goods => goods.saveEntity.id == id);
        AssertSeen();

        void AssertSeen()
        {
            var middle = friend.this_Coll2D!.Bounds.Centre;
            // Only the middle of the shape is looked at. Pictures of the friend itself do not
            // count, nor do those drawn behind.
            Assert.DoesNotContain(Room.GetAllBelow<Drawable>(), picture => !picture.Node.IsInside(friend.Node) && picture.IsPaintedAt(middle) && DrawOrder.Compare(picture.Node, friend.Node) > 0);
        }
    }

    /// In a cart, a boat, a crate, a pool, or on a chair behind a table.
    [Theory]
    [InlineData("CrystalMine", "cart/load"), InlineData("CrystalMine", "tramcar/carFollow/car/carVessel"), InlineData("MermaidBeach", "rowboat/seat2")]
    [InlineData("Remains", "statue_pool/float"), InlineData("HiddenRoom", "acorn_cradle/look/bed"), InlineData("DragonRestaurant", "chair2/guest/seat")]
    public void Even_a_marble_is_seen_where_it_was_put(string room, string place)
    {
        _visit.Start(room);
        var marble = Make(Marble)!;
        var vessel = Room.FindChild("place/" + place)!.Get<Vessel>()!;
        vessel.InVessel(marble, vessel.this_Coll2D!.Bounds.Centre.At(0));
        Theatre.Play(2);
        var (box, line) = (marble.SeenBox, marble.mpb is { Cuts: true, Height: var height } ? height : float.MinValue);
        // Half-way between the middle and the top, since the lower part of a marble may well be
        // behind a rim or under water.
        var top = box.Centre + new Vector2(0, 0.5f * box.Extents.Y);
        Assert.True(top.Y > line, $"{marble.Node.Path} is under water");
        Assert.DoesNotContain(Room.GetAllBelow<Drawable>(), picture => !picture.Node.IsInside(marble.Node) && picture.IsPaintedAt(top) && DrawOrder.Compare(picture.Node, marble.Node) > 0);
    }

    /// Over the table and beside a dragon that begs there, over the toys in the bath, the rim of the boat and the load of the cart.
    [Theory]
    [InlineData("DragonRestaurant", "place/chair2/guest/seat", Child), InlineData("DragonRestaurant", "place/chair2/guest/seat", GrownUp)]
    [InlineData("DragonRestaurant", "place/chair3/guest/seat", Child)]
    [InlineData("Home", "house/chair/seat", Child), InlineData("Home", "house/bath_tub/seat1", Child), InlineData("MermaidBeach", "place/rowboat/seat1", Child)]
    [InlineData("MermaidBeach", "place/cliff2_seat", GrownUp), InlineData("Home", "house/bath_mat", GrownUp)]
    [InlineData("DragonRestaurant", "dragon_mother/guest", Child), InlineData("CrystalMine", "place/cart/riders", Child)]
    public void Even_a_marble_is_seen_in_the_hands_of_whoever_sits(string room, string place, int kind)
    {
        _visit.Start(room);
        // A node can bear several vessels; the last one is taken.
        var seat = Room.FindChild(place)!.GetAll<Vessel>()[^1];
        var guest = (LimbFigure)Make(kind)!;
        seat.InVessel(guest, seat.pos);
        // The guest must have finished sitting down, because the hands move along.
        Theatre.Play(6);
        foreach (var hand in new[] { guest.lHandVessel!, guest.rHandVessel! })
        {
            var marble = Make(Marble)!;
            hand.InVessel(marble, 0.7f, false);
            Theatre.Play(1);
            var (middle, aside) = (marble.SeenBox.Centre, new Vector2(0.7f * marble.SeenBox.Extents.X, 0));
            // Over the middle no picture may lie, the guest's own included. At 0.7 to either side
            // the guest's pictures are allowed, so fingers may reach over the rim of the marble
            // but a table may not.
            bool Hides(Drawable picture) => picture.IsPaintedAt(middle) || !picture.Node.IsInside(guest.Node) && (picture.IsPaintedAt(middle - aside) || picture.IsPaintedAt(middle + aside));
            Assert.DoesNotContain(Room.GetAllBelow<Drawable>(), picture => !picture.Node.IsInside(marble.Node) && Hides(picture) && DrawOrder.Compare(picture.Node, marble.Node) > 0);
            // Being seen is not enough: a finger must also find a point at which it takes the
            // marble and nothing else.
            Assert.NotNull(RoomFinger.PointOn(marble.Node));
        }
    }

    /// On her head or beside her, but not in a hand below the sand.
    [Theory, InlineData(Rabbit, -1.6f, true), InlineData(Rabbit, -0.8f, true), InlineData(MothCat, 0.8f, false)]
    public void A_pet_beside_a_friend_in_the_sand_is_seen(int kind, float beside, bool petLast)
    {
        _visit.Start("MermaidBeach");
        Shot.LookAt(20);
        Goods LetGo(int kind, float x, float y)
        {
            var friend = Make(kind)!;
            friend.TouchDown();
            friend.pos = (new Vector2(x, y) + friend.offset).At(0);
            friend.TouchUp();
            Theatre.Play(2);
            return friend;
        }
        // Which of the two is let go first depends on petLast, while the places stay the same: the
        // grown-up at 19.6, the pet at 18, 18.8 or 20.4, and 0.8 lower.
        var first = petLast ? LetGo(GrownUp, 19.6f, -3.6f) : LetGo(kind, 19.6f + beside, -4.4f);
        var last = petLast ? LetGo(kind, 19.6f + beside, -4.4f) : LetGo(GrownUp, 19.6f, -3.6f);
        var pet = petLast ? last : first;
        Assert.IsNotType<CharaHandVessel>(pet.parentVessel);
        var mouth = pet.Node.GetBelow<AnimalMouth>()!.Node.Position.Flat();
        // The mouth stands for the face: no picture from outside the pet may be painted there in
        // front of it.
        Assert.DoesNotContain(Room.GetAllBelow<Drawable>(), picture => !picture.Node.IsInside(pet.Node) && picture.IsPaintedAt(mouth) && DrawOrder.Compare(picture.Node, pet.Node) > 0);
    }

    /// Two grown-ups side by side, each with a pet in the hand towards the other, and a toy that floats before them in the bath.
    [Theory]
    [InlineData("house/sofa/seat1", "house/sofa/seat2", null), InlineData("house/bath_tub/seat1", "house/bath_tub/seat2", Marble)]
    [InlineData("house/bath_tub/seat1", "house/bath_tub/seat2", Apple), InlineData("house/bath_tub/seat1", "house/bath_tub/seat2", Parasol)]
    public void What_neighbours_hold_and_what_floats_before_them_can_be_taken(string left, string right, int? toy)
    {
        _visit.Start("Home");
        Vessel Place(string path) => Room.FindChild(path)!.GetAll<Vessel>()[^1];
        // The caller picks the hand, so that the two pets come between the neighbours: the right
        // hand of the one on the left seat, the left hand of the other.
        void Sit(string seat, Func<Character, CharaHandVessel?> hand)
        {
            var person = (Character)Make(GrownUp)!;
            Place(seat).InVessel(person, Place(seat).pos);
            Theatre.Play(1);
            hand(person)!.InVessel(Make(MothCat)!, 0.7f, false);
        }
        Sit(left, person => person.rHandVessel);
        Sit(right, person => person.lHandVessel);
        List<Character> people = [.. Place(left).childGoodss.Concat(Place(right).childGoodss).Cast<Character>()];
        // Read back from the hands and not kept from Sit, so the list holds only what is still
        // being held.
        var things = people.SelectMany(person => person.childCharaVesselDic[_MyTitleEnum.characters_hand]).SelectMany(hand => hand.childGoodss).ToList();
        // One pet for each person; with fewer, the checks below would pass for want of anything to
        // check.
        Assert.Equal(2, things.Count);
        // On the sofa there is no toy, and only the two pets are looked at.
        if (toy is { } kind)
        {
            var water = Place("house/bath_tub/water");
            var floating = Make(kind)!;
            water.InVessel(floating, water.pos);
            things.Add(floating);
        }
        Theatre.Play(2);
        Assert.All(things, thing => Assert.NotNull(RoomFinger.PointOn(thing.Node)));
        // Nothing held or floating may rise more than 0.1 above the jaw of either person, or it
        // would cover a face.
        foreach (var jaw in people.Select(person => person.Node.FindChild("JawPos")!.Position.Y)) Assert.All(things, thing => Assert.True(thing.SeenBox.Max.Y < jaw + 0.1f));
    }

    /// An animal, a pet, a small fairy, and the largest that fits into a hand.
    [Theory]
    [InlineData(1228), InlineData(MothCat), InlineData(Poppy), InlineData(11407)]
    public void No_arm_hides_the_face_of_whoever_is_held(int kind)
    {
        _visit.Start("HunterStore");
        var friend = Make(kind)!;
        // Select makes a holder only when the loop comes to it, so the later ones are not in the
        // room yet. The same friend passes through six hands, two of each holder.
        foreach (var holder in new[] { Child, GrownUp, Blossom }.Select(one => (LimbFigure)Make(one)!))
            foreach (var hand in new[] { holder.lHandVessel!, holder.rHandVessel! })
            {
                hand.InVessel(friend, 0.7f, false);
                Theatre.Play(1);
                List<Vector2> face = [friend.Node.GetBelow<AnimalMouth>()!.Node.Position.Flat()];
                // The first rig with a box for the eyes adds both ends of that box to the mouth. A
                // figure without one is judged by the mouth alone.
                if (friend.Node.GetAllBelow<Rig>().Select(rig => rig.BoxOf("eyes")).FirstOrDefault(box => box is not null) is { } eyes)
                    face.AddRange([eyes.Centre - new Vector2(eyes.Extents.X, 0), eyes.Centre + new Vector2(eyes.Extents.X, 0)]);
                // Only pictures below the hand's node are asked, without those of the friend, and
                // the draw order plays no part: on the face they may not be painted at all.
                Assert.DoesNotContain(hand.Node.GetAllBelow<Drawable>(), picture => !picture.Node.IsInside(friend.Node) && face.Exists(picture.IsPaintedAt));
            }
    }

    /// <summary>
    /// Goes by way of the room selection, so that the room is really left and built up again.
    /// Nodes, vessels and things from before must be looked up anew afterwards; saved ids still
    /// hold.
    /// </summary>
    void LeaveAndComeBack(string room)
    {
        _visit.Go("SelectRoom");
        _visit.Go(room);
        Theatre.Play(1);
    }

    /// In the sea the potion is drunk while the drinker still sinks.
    [Theory]
    [InlineData("Home", "house/bed_boat/sleep"), InlineData("Home", "house/bath_tub/seat1")]
    [InlineData("MermaidBeach", "place/deep_water"), InlineData("MermaidBeach", "place/soft_sand")]
    public void Whoever_drinks_a_shape_potion_somewhere_is_there_again_as_before(string room, string place)
    {
        _visit.Start(room);
        var vessel = Room.FindChild(place)!.Get<Vessel>()!;
        var child = (Character)SpawnManager.Instance.CreateObject(Child, Room)!.entityBase;
        // In the deep sea the child is put 6 to the right of the vessel's own position, elsewhere
        // right at it.
        vessel.InVessel(child, vessel.pos + new Vector3(vessel is MB_DeepSea ? 6 : 0, 0, 0));
        Theatre.Play(3);
        (Node, Vector3, Vector3, int, bool) How() => (child.Node.Parent!, vessel is MB_DeepSea ? default : child.endlocalPos, child.endlocalAngle, child.ThisSortingOrder, child.mpb is null);
        // Remembers parent, place, angle, sorting order and whether mpb is missing. In the deep
        // sea the place is left at default, as a sinking child is never twice at the same height.
        var before = How();
        var bottle = (ML_PotionShape)SpawnManager.Instance.CreateObject(MyConst.ML_potionShape, Room)!.entityBase;
        bottle.SetPotionInfo([new() { titleType = ML_MagicPot.PotionTitleType.racial, potionIndex = 2 }]);
        child.mouthVessel!.InVessel(bottle);
        Theatre.Play(4);
        var cat = Scene.Find<ML_ShapeAvatar>()!;
        // The shape that stands in for the child must be in the same vessel, be sorted above 0 or
        // not as before, and have or lack mpb in the same way. The exact order may differ.
        Assert.Equal((vessel, before.Item4 > 0, before.Item5), (cat.parentVessel, cat.ThisSortingOrder > 0, cat.mpb is null));
        Theatre.Play(4);
        // After the second stretch of time the child itself has to be back with the very same
        // values.
        Assert.Equal(before, How());
        var id = child.saveEntity.id;
        LeaveAndComeBack(room);
        child = Scene.FindAll<Character>().Single(one => one.saveEntity.id == id);
        // The parent is a new node now, so it is replaced by the present one and in effect not
        // compared. The other four values must have outlasted leaving the room.
        Assert.Equal(before with { Item1 = child.Node.Parent! }, How());
        Assert.NotNull(RoomFinger.PointOn(child.Node));
        Assert.Empty(_visit.Errors);
    }

    [Fact]
    public void Who_must_get_up_for_the_next_sleeper_does_not_become_a_small_player()
    {
        _visit.Start("Home");
        var bed = Room.FindChild("house/bed_boat/sleep")!.Get<Vessel>()!;
        Character LieDown()
        {
            var child = (Character)SpawnManager.Instance.CreateObject(Child, Room)!.entityBase;
            bed.InVessel(child, bed.pos);
            Theatre.Play(3);
            return child;
        }
        // The two calls run from left to right, so the first child already lies in bed when the
        // second is put there.
        var (first, next) = (LieDown(), LieDown());
        // The bed holds one: the newcomer keeps it and the first ends in no vessel at all.
        Assert.Equal((bed, null), (next.parentVessel, first.parentVessel));
        Assert.NotNull(RoomFinger.PointOn(first.Node));
    }

    [Fact]
    public void What_lies_on_the_seat_of_a_doll_falls_when_she_comes_back()
    {
        _visit.Start("Home");
        var (seat, apple) = (Room.FindChild("house/toy_chest/Closed/seat2")!.Get<Chair>()!, Make(Apple)!);
        // The doll's kind is noted before she is thrown away, as it is the only thing by which she
        // is known again.
        var kind = seat.childGoodss[0].saveEntity.id.baseId;
        seat.childGoodss[0].InTrash();
        seat.InVessel(apple);
        Theatre.Play(8);
        // Exactly one may be on the seat, and of the doll's kind, so the apple has had to make
        // way.
        Assert.Equal(kind, Assert.Single(seat.childGoodss).saveEntity.id.baseId);
        // The ground below the apple's own position is at the apple's own height, so it lies there
        // and does not hang in the air.
        Assert.Equal(MyGroundLine.Instance.PointFromGround(apple.pos), apple.pos.Y);
    }

    /// Meanwhile the potion that was thrown away is there again.
    [Fact]
    public void Who_comes_back_to_a_place_that_is_taken_falls_beside_it()
    {
        _visit.Start("Castle");
        var niche = Room.FindChild("place/niche1/corner")!.Get<Vessel>()!;
        // The corner is emptied first, so that the rabbit can have it. On coming back, both want
        // the same place.
        niche.childGoodss[0].InTrash();
        var friend = Make(Rabbit)!;
        niche.InVessel(friend);
        Assert.Equal(niche, friend.parentVessel);
        var id = friend.saveEntity.id;
        LeaveAndComeBack("Castle");
        Theatre.Play(1);
        friend = Scene.FindAll<Goods>().Single(one => one.saveEntity.id == id);
        // The rabbit is still held, but by the vessel "niche1" around the corner and no longer by
        // the corner itself.
        Assert.Equal("niche1", friend.parentVessel?.Node.Name);
    }

    /// Its first place is behind somebody now.
    [Fact]
    public void What_comes_back_behind_somebody_hops_out()
    {
        _visit.Start("HiddenRoom");
        var wand = Scene.FindAll<Goods>().First(thing => thing.Node.Name == "huge_wand");
        // Kind and place are noted while the wand is still there; both are needed after it is
        // thrown away.
        var (kind, place) = (wand.saveEntity.id.baseId, wand.pos.Flat());
        wand.InTrash();
        var child = Make(Child)!;
        child.TouchDown();
        // The child is let go exactly where the wand was, so the wand would return behind her.
        child.pos = place.At(0);
        child.TouchUp();
        Theatre.Play(8);
        // Single makes sure that the wand did come back, and only once.
        var back = (Goods)Assert.Single(SpawnManager.Instance.GetUsingCacheBaseId(kind)!).entityBase;
        Assert.NotNull(RoomFinger.PointOn(back.Node));
        // A smaller Z is nearer to the viewer. So the wand lies before the child or, if not, more
        // than 1 to the side of her.
        Assert.True(back.pos.Z < child.pos.Z || MathF.Abs(back.pos.X - child.pos.X) > 1, $"{back.pos} {child.pos}");
    }
}
