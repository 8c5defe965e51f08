/*
 * Brings figures together in rooms of the game and checks that Eyes.Hidden reports nobody, that
 * thoughts keep off faces, or that figures end a certain distance apart. Every test calls
 * _visit.Start first, because figures are created under MyGlobal.Instance.activeRoom_Tf and Scene
 * finds vessels by what the room holds. Figures then come one after another, through LetGo, by its
 * steps written out where places differ, or straight into a vessel with InVessel. Theatre.Play
 * runs after an arrival, so that the next one meets somebody who has settled. The outcome is read
 * from parentVessel, pos and what is painted at a point.
 */
using System.Numerics;
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// Several friends who are brought to one place.
public sealed class CompanyTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each case, so no room or figure passes from one
    /// case to the next through this field.
    /// </summary>
    readonly Visit _visit = new();

    public void Dispose() => _visit.Dispose();

    /// <summary>
    /// The figure must have a child node "wings" with a RigLayer, which the test about wings reads.
    /// </summary>
    const int Blossom = 2501;
    /// <summary>
    /// The ids begin again after the third, so Take(4) gives 1011, 1012, 1013, 1011 and two of one
    /// kind meet. Of animals there are three, and Take gives no more than that however high the
    /// count is.
    /// </summary>
    static readonly int[] _friends = [1011, 1012, 1013, 1011, 1012], _animals = [1211, 1216, 1226];

    /// <summary>
    /// The place is the tail of a vessel's path, the number says how many come, and true sends
    /// animals instead of people.
    /// </summary>
    [Theory]
    [InlineData("Home", "stool/seat", 4), InlineData("Home", "swing/look/seat1", 4)]
    [InlineData("FairyIsland", "pool/people", 5), InlineData("FairyIsland", "marsh/mudEntry", 4)]
    [InlineData("CrystalMine", "cart/riders", 5), InlineData("CrystalMine", "feather_lift/look/people", 3), InlineData("CrystalMine", "rope", 4)]
    [InlineData("MermaidBeach", "ship/deck", 4), InlineData("MagicLane", "topsy_house/house/ground", 2), InlineData("Remains", "accordion/player", 3)]
    [InlineData("SnowMountain", "place/ledge2", 3, true), InlineData("FairyIsland", "rope/hang", 3, true), InlineData("Remains", "bench/seat", 2, true)]
    public void Nobody_hides_the_face_of_another(string room, string place, int count, bool areSmall = false)
    {
        _visit.Start(room);
        // The slash before the place makes whole node names match, so "/rope" does not fit a path
        // that ends in "tightrope". First throws when the room has no such vessel, so a renamed
        // place fails here and not in the checks below.
        var goal = Scene.FindAll<Vessel>().First(vessel => vessel.Node.Path.EndsWith($"/{place}", StringComparison.Ordinal) && !vessel.Node.Path.Contains("underground"));
        var spot = goal.this_Coll2D!.Bounds.Centre;
        // Everybody is let go at the same centre, so it is left to the game to part them.
        var friends = LetGo(spot, [.. (areSmall ? _animals : _friends).Take(count)]);
        // Somebody must be held by a vessel, or the test would only show how people stand on the
        // floor. It need not be the goal, and others may be turned away.
        Assert.Contains(friends, friend => friend.parentVessel is not null);
        // The message is put together before the assertion runs, so Eyes.Hidden is asked twice
        // even when nobody is hidden.
        Assert.True(!Eyes.Hidden(friends).Any(), string.Join('\n', Eyes.Hidden(friends)));
        Assert.Empty(_visit.Errors);
    }

    /// A lion's mane and a bird's feathers; whichever comes last.
    [Theory, InlineData(1013, 1011), InlineData(1011, 1013), InlineData(1022, 1013), InlineData(1013, 1022), InlineData(1017, 1013)]
    public void Two_in_the_winged_bath_are_both_seen(int first, int second)
    {
        _visit.Start("Remains");
        var friends = LetGo(Scene.FindAll<Rm_WaterVessel>().Single().this_Coll2D!.Bounds.Centre, first, second);
        // Both have to be in the bath itself; if one were turned away, free faces would say
        // nothing about sharing it.
        Assert.All(friends, friend => Assert.IsType<Rm_WaterVessel>(friend.parentVessel));
        Assert.True(!Eyes.Hidden(friends).Any(), string.Join('\n', Eyes.Hidden(friends)));
    }

    /// She floats before them.
    [Fact]
    public void A_little_fairy_between_two_in_the_winged_bath_is_seen()
    {
        _visit.Start("Remains");
        var bath = Scene.FindAll<Rm_WaterVessel>().Single();
        // The float is a sibling of the bath's node, with a vessel of its own, so it is reached
        // through the parent.
        var floats = bath.Node.Parent!.Child("float")!.Get<WaterVessel>()!;
        // LetGo keeps the order of the ids, so friends[1] is 2514, the one whom the float has to
        // hold.
        var friends = LetGo(floats.this_Coll2D!.Bounds.Centre, 1012, 2514);
        Assert.Equal(floats, friends[1].parentVessel);
        // The second bather comes when the other two are in place, so this arrival must not cover
        // them either.
        friends.AddRange(LetGo(bath.this_Coll2D!.Bounds.Centre, 1013));
        Assert.True(!Eyes.Hidden(friends).Any(), string.Join('\n', Eyes.Hidden(friends)));
    }

    /// Where a little fairy stands before one hand, he is taken into the other.
    [Fact]
    public void An_animal_in_the_hands_of_the_harpist_is_seen()
    {
        _visit.Start("Remains");
        Shot.LookAt(33);
        // Three calls, because each has a point of its own. The list keeps their order: friends[0]
        // is 2513, friends[1] is 1011, who must be there before the animal to offer a hand, and
        // friends[2] is animal 1226.
        List<Goods> friends = [.. LetGo(new(33.57f, -1.9f), 2513), .. LetGo(new(32.9f, -1.3f), 1011), .. LetGo(new(33.5f, -1.4f), _animals[2])];
        Assert.IsType<CharaHandVessel>(friends[2].parentVessel);
        // friends[1] is left out, so nothing is claimed about the face of whoever holds the
        // animal.
        Assert.Empty(Eyes.Hidden([friends[0], friends[2]]));
    }

    /// Her hands are just above the rim.
    [Fact]
    public void Nobody_vanishes_in_the_hands_of_a_bather()
    {
        _visit.Start("Remains");
        var friends = LetGo(Scene.FindAll<Rm_WaterVessel>().Single().this_Coll2D!.Bounds.Centre, 1012, _animals[0]);
        // Only a hand is ruled out. The animal may end in another vessel or in none, since a null
        // parent passes too.
        Assert.IsNotType<CharaHandVessel>(friends[1].parentVessel);
    }

    /// In the dark of the castle, too.
    [Fact]
    public void An_animal_let_go_behind_the_hobby_horse_comes_before_it()
    {
        _visit.Start("Castle");
        Shot.LookAt(37.7f);
        var horse = Scene.FindAll<Goods>().First(goods => goods.Node.Name == "hobby_horse");
        // The horse goes into the list together with the animal, which is let go at the x to which
        // the view was turned.
        Assert.Empty(Eyes.Hidden([horse, .. LetGo(new(37.7f, -1.3f), _animals[0])]));
    }

    /// Whether she is there already or comes later.
    [Theory, InlineData(false), InlineData(true)]
    public void The_mermaid_on_her_rock_hides_no_pet_beside_a_friend(bool comesLater)
    {
        _visit.Start("MermaidBeach");
        // Looked up anew at each call, because the guest is destroyed and replaced when comesLater
        // is true; a kept reference would still mean the first one.
        MB_StuckedAnimal Guest() => Scene.FindAll<MB_StuckedAnimal>().Single();
        Shot.LookAt(Guest().pos.X);
        // This has to follow Shot.LookAt, which still needs the guest's position, and precede the
        // friends, who are to find the rock empty.
        if (comesLater) SpawnManager.Instance.MyDestory(Guest(), true);
        var friends = LetGo(new(58, -1.5f), 1012, 2550);
        // The new guest sits down only now, when 1012 and 2550 have their places, so here it is
        // the guest who could cover them.
        if (comesLater) Scene.Find<MB_MerRock>()!.SitNewMermaidOrAnimal(MermaidBeachCtrl.AnimalType.mermaid, MermaidBeachCtrl.AnimalHealthState.oil);
        Theatre.Play(3);
        Assert.Empty(Eyes.Hidden([Guest(), .. friends]));
    }

    /// Whether somebody sits there already, or comes last.
    [Theory, InlineData(true), InlineData(false)]
    public void Who_carries_an_animal_on_the_head_leaves_the_bath_mat_before_the_toilet(bool isTaken)
    {
        _visit.Start("Home");
        // The mat is kept as a vessel to compare with later, the toilet only as a flat point at
        // which to let somebody go.
        var (mat, toilet) = (Scene.FindAll<HumanSizeVessel>().Single(), Scene.FindAll<ToiletChair>().First().Node.Position.Flat());
        Shot.LookAt(toilet.X);
        List<Goods> friends = isTaken ? LetGo(toilet, 1013) : [];
        friends.AddRange(LetGo(mat.pos.Flat(), 1012));
        // The last entry is the one just let go, whether the list was empty before or held the one
        // on the toilet.
        var bearer = friends[^1];
        Assert.Equal(mat, bearer.parentVessel);
        var head = bearer.Node.GetAllBelow<CharaTouVessel>().First();
        // The point on the head is read after the bearer has come to the mat, since it moves with
        // him.
        friends.AddRange(LetGo(head.HitPointTf!.Position.Flat(), _animals[1]));
        if (!isTaken) friends.AddRange(LetGo(toilet, 1013));
        // The animal is found by its place below the bearer, because its index differs: 2 when the
        // toilet was taken first, 1 otherwise. The bearer is excluded in case a node counts as
        // inside itself, and Single demands exactly one.
        Assert.Equal(head, friends.Single(friend => friend.Node.IsInside(bearer.Node) && friend != bearer).parentVessel);
        // Somebody must really sit, else there would be no face behind the mat to be hidden.
        Assert.Contains(friends, friend => friend.parentVessel is Chair);
        Assert.True(!Eyes.Hidden(friends).Any(), string.Join('\n', Eyes.Hidden(friends)));
    }

    /// <summary>
    /// Creates the figures in the order of their ids and lets them go at one spot, as a finger
    /// would. The returned list has the same order, and callers rely on it when they pick somebody
    /// by index.
    /// </summary>
    static List<Goods> LetGo(Vector2 spot, params int[] baseIds)
    {
        List<Goods> friends = [];
        foreach (var baseId in baseIds)
        {
            var friend = (Goods)SpawnManager.Instance.CreateObject(baseId, MyGlobal.Instance.activeRoom_Tf)!.entityBase;
            friends.Add(friend);
            // The touch begins before the move and ends after it; TouchUp is the moment at which
            // the game decides where the friend belongs, from the pos set between them.
            friend.TouchDown();
            // The friend's own offset is added, so figures of different build are let go with the
            // same spot in mind. Depth begins at 0 and is left to the game.
            friend.pos = (spot + friend.offset).At(0);
            friend.TouchUp();
            // Time runs before the next one is made, so that newcomers meet somebody who has
            // already found a place.
            Theatre.Play(2);
        }
        return friends;
    }

    /// She floats before them.
    [Fact]
    public void Bathers_see_the_little_fairy_in_her_boat()
    {
        _visit.Start("FairyIsland");
        // This fairy belongs to the room and is not created here; Single fails if there is not
        // exactly one in such a vessel.
        var fairy = Scene.FindAll<LittleFairy>().Single(fairy => fairy.parentVessel is CanInWater_Vessel);
        var pool = Scene.FindAll<FI_PoolVessel>().First(pool => fairy.Node.IsInside(pool.Node));
        List<Goods> friends = [fairy];
        friends.AddRange(LetGo(pool.pos.Flat(), 1017, 1012));
        // The first entry is skipped because the fairy's parent is her boat and not the pool.
        Assert.All(friends.Skip(1), friend => Assert.Equal(pool, friend.parentVessel));
        Assert.True(!Eyes.Hidden(friends).Any(), string.Join('\n', Eyes.Hidden(friends)));
    }

    /// An animal on the ledge, a swimmer before the boat.
    [Theory, InlineData("cliff1", 1226, "cliff1_seat"), InlineData("deep_water", 1122, "rowboat/seat2")]
    public void Who_is_before_a_seat_steps_aside_for_whoever_sits_down(string place, int first, string seat)
    {
        _visit.Start("MermaidBeach");
        // Nobody sinks.
        Scene.Find<MermaidBeachCtrl>()!.putInDeepSeaTimes = 10;
        Vessel At(string path) => MyGlobal.Instance.activeRoom_Tf!.FindChild($"place/{path}")!.Get<Vessel>()!;
        // Both are put at the seat's position, also the first, whose vessel is the ledge or the
        // water. That brings the one right before the other.
        var spot = At(seat).pos;
        Shot.LookAt(spot.X);
        List<Goods> friends = [];
        foreach (var (baseId, vessel) in new[] { (first, At(place)), (1013, At(seat)) })
        {
            var friend = (Goods)SpawnManager.Instance.CreateObject(baseId, MyGlobal.Instance.activeRoom_Tf)!.entityBase;
            friends.Add(friend);
            // InVessel names the vessel outright, where a touch would leave the choice to the
            // game.
            vessel.InVessel(friend, spot);
            Theatre.Play(2);
            // Asked right after each arrival. The first is not asked again once the second sits,
            // so it may move as far as it needs to.
            Assert.Equal(vessel, friend.parentVessel);
        }
        Assert.True(!Eyes.Hidden(friends).Any(), string.Join('\n', Eyes.Hidden(friends)));
    }

    [Fact]
    public void Whoever_is_hidden_by_an_animal_on_the_head_of_a_friend_steps_aside()
    {
        _visit.Start("Home");
        Shot.LookAt(-9.2f);
        // The animal comes last, when there are heads at that point to take it.
        var friends = LetGo(new(-9.2f, -2), 1011, 1012, _animals[0]);
        Assert.IsType<CharaTouVessel>(friends[^1].parentVessel);
        // The animal is a part of its bearer now.
        Assert.Empty(Eyes.Hidden(friends[..^1]));
    }

    /// Grown-ups and children with antlers, ears and manes; in the dark of the castle, too.
    [Theory]
    [InlineData("Castle", 34.7f, -1.3f, 4), InlineData("Remains", 43.3f, -2, 5), InlineData("HunterStore", 26.1f, -2, 5), InlineData("HunterStore", 44, -1, 5), InlineData("FairyIsland", 9, -1.8f, 5)]
    [InlineData("MermaidBeach", 69.4f, -0.3f, 5), InlineData("MermaidBeach", 61, -2.4f, 4), InlineData("Home", -9.2f, -1.4f, 4)]
    [InlineData("FairyIsland", 59.4f, -3, 4), InlineData("FairyIsland", 56.7f, -3, 4)]
    public void Whoever_is_let_go_where_friends_are_stands_or_swims_where_every_eye_is_seen(string room, float x, float y, int count)
    {
        _visit.Start(room);
        Shot.LookAt(x);
        // A count of 4 leaves out 1117, the last of the row.
        var friends = LetGo(new(x, y), [.. new[] { 1017, 1012, 1013, 1011, 1117 }.Take(count)]);
        Assert.True(!Eyes.Hidden(friends).Any(), string.Join('\n', Eyes.Hidden(friends)));
        Assert.Empty(_visit.Errors);
    }

    /// The pet floats over their heads where there is no room beside its friend; who bears the rabbit does not stand before the trader.
    [Theory, InlineData("HiddenRoom", 4.6f), InlineData("HunterStore", 5.6f)]
    public void Pets_and_riders_in_a_crowd_hide_nobody(string room, float x)
    {
        _visit.Start(room);
        // The view is turned 4.6 to the left of the crowd: to 0 in the first room and to 1 in the
        // second.
        Shot.LookAt(x - 4.6f);
        var friends = LetGo(new(x, -1.2f), 1013, 1018, 1011, 1112, 2550, _animals[0]);
        Assert.True(!Eyes.Hidden(friends).Any(), string.Join('\n', Eyes.Hidden(friends)));
        // Left out where there is no trader or no box for the eyes. Otherwise no picture of a
        // friend may be painted at the middle of those eyes, whatever the draw order; only text is
        // excepted.
        if (Scene.FindAll<HS_TraderCtrl>().FirstOrDefault()?.Node.GetBelow<Rig>()?.BoxOf("eyes") is { } trader)
            Assert.DoesNotContain(friends, friend => friend.Node.GetAllBelow<Drawable>().Exists(picture => picture is not Text && picture.IsPaintedAt(trader.Centre)));
    }

    /// Neither that of whoever holds the thinker, nor a neighbour's.
    [Theory, InlineData("SnowMountain", 9, 1.7f), InlineData("HunterStore", 20, 1.7f), InlineData("FairyIsland", 9, -1.7f)]
    public void No_thought_covers_a_face(string room, float x, float beside)
    {
        _visit.Start(room);
        Shot.LookAt(x);
        // ToList matters: a bare Select would create new figures each time the sequence is walked
        // through, and it is walked through several times below.
        var friends = new[] { 1012, 1017, _animals[0] }.Select(baseId => (Goods)SpawnManager.Instance.CreateObject(baseId, MyGlobal.Instance.activeRoom_Tf)!.entityBase).ToList();
        foreach (var (place, friend) in friends.Take(2).Index())
        {
            friend.TouchDown();
            // The first stands at x and the second beside it: 9 and 10.7 in the first case, 9 and
            // 7.3 in the last.
            friend.pos = new(x + place * beside, -3, 0);
            friend.TouchUp();
            Theatre.Play(2);
        }
        ((Character)friends[0]).rHandVessel!.InVessel(friends[2], 1, false);
        Theatre.Play(1);
        // The animal in the hand thinks too, and each thought is held against the eyes of all
        // three.
        foreach (var thinker in friends)
        {
            ((IWanderProp)thinker).wanderProp.NewWanderTarAndShow(WanderTarType.propToy);
            Theatre.Play(1);
            var thought = thinker.Node.GetBelow<HintBubble>()!.Node.FindChild("bubble")!.Get<Sprite>()!;
            // Two points for each pair of eyes, at 0.6 of the box's extent left and right of its
            // centre: with an extent of 0.5, 0.3 to either side. Rigs without such a box add none.
            // The query runs only when the assertion reads it, so it sees the present positions.
            var eyes = from friend in friends
                       from face in friend.Node.GetAllBelow<Rig>()
                       let box = face.BoxOf("eyes")
                       where box is not null
                       from side in new[] { -0.6f, 0.6f }
                       select box.Value.Centre + new Vector2(side * box.Value.Extents.X, 0);
            Assert.DoesNotContain(eyes, thought.IsPaintedAt);
        }
    }

    /// Of three little fairies at the room's end.
    [Fact]
    public void Thoughts_stay_within_the_room_and_beside_each_other()
    {
        _visit.Start("HiddenRoom");
        var fairies = LetGo(new(9, -2), 2513, 2514, 2518);
        // All three begin to think before any time runs, so the bubbles have to find room among
        // each other at once.
        foreach (var fairy in fairies) ((IWanderProp)fairy).wanderProp.NewWanderTarAndShow(WanderTarType.propToy);
        Theatre.Play(2);
        var thoughts = fairies.ConvertAll(fairy => fairy.Node.GetBelow<HintBubble>()!.Node.FindChild("bubble")!.Get<Sprite>()!);
        // The right edge of each bubble may pass the room's end by 0.1 at most.
        Assert.All(thoughts, thought => Assert.InRange(thought.Bounds.Max.X, 0, MyGlobal.Instance.rightDownRange!.Position.X + 0.1f));
        // Looks at three points a little above the other's centre, at its middle and near both
        // sides, so a bubble that only overlaps the rim does not count.
        bool Covers(Sprite one, Sprite other) => new[] { -0.8f, 0, 0.8f }.Any(x => one.IsPaintedAt(other.Bounds.Centre + other.Bounds.Extents * new Vector2(x, 0.2f)));
        Assert.All(thoughts, thought => Assert.DoesNotContain(thoughts, other => other != thought && Covers(other, thought)));
    }

    /// Where the trader's comes up to the buttons when the drawer is open, and that of a little dragon who floats.
    [Theory, InlineData("HunterStore", "trader", 1, true), InlineData("DragonRestaurant", "white_dragon", 17.3f, false)]
    public void A_thought_keeps_to_its_side(string room, string thinker, float x, bool isDrawerOpen)
    {
        _visit.Start(room);
        Shot.LookAt(x);
        if (isDrawerOpen) BanShi.Instance.OpenBanshi();
        // Lets the view, the drawer and the bubble come to rest, so that their first movements are
        // not measured.
        Theatre.Play(4);
        var thought = MyGlobal.Instance.activeRoom_Tf!.FindChild(thinker)!.GetBelow<StaysInSight>()!;
        var places = new List<float>();
        for (var i = 0; i < 20; i++)
        {
            Theatre.Play(0.2f);
            places.Add(thought.Node.Position.X);
        }
        // The farthest left and right of 20 looks are compared, so a bubble that changes sides and
        // returns is caught as well.
        Assert.InRange(places.Max() - places.Min(), 0, 0.5f);
    }

    /// Far enough for hair and ears, which are wider than the face.
    [Theory, InlineData(0.7f), InlineData(1f), InlineData(1.4f)]
    public void Who_comes_half_before_another_steps_aside(float beside)
    {
        _visit.Start("HunterStore");
        var friends = _friends.Take(2).Select(baseId => (Goods)SpawnManager.Instance.CreateObject(baseId, MyGlobal.Instance.activeRoom_Tf)!.entityBase).ToList();
        foreach (var (place, friend) in friends.Index())
        {
            friend.TouchDown();
            friend.pos = new(50 + beside * place, -4, 0);
            friend.TouchUp();
            Theatre.Play(2);
        }
        // The first two cases begin 0.7 and 1 apart, so there somebody has to move; at 1.4 they
        // are far enough apart from the start. Either side will do.
        Assert.True(MathF.Abs(friends[1].pos.X - friends[0].pos.X) > 1.35f, $"{friends[0].pos} {friends[1].pos}");
    }

    [Fact]
    public void Little_fairies_float_where_each_is_seen()
    {
        _visit.Start("HunterStore");
        var fairies = new[] { 2514, 2518, 2522 }.Select(baseId => (Goods)SpawnManager.Instance.CreateObject(baseId, MyGlobal.Instance.activeRoom_Tf)!.entityBase).ToList();
        foreach (var fairy in fairies)
        {
            fairy.TouchDown();
            fairy.pos = new(50, -1, 0);
            fairy.TouchUp();
            Theatre.Play(1);
        }
        Assert.True(!Eyes.Hidden(fairies).Any(), string.Join('\n', Eyes.Hidden(fairies)));
        // Beyond free faces, any two must be more than 0.7 apart, though all three were let go at
        // one point.
        Assert.All(fairies, fairy => Assert.All(fairies, other => Assert.True(other == fairy || Vector2.Distance(fairy.pos.Flat(), other.pos.Flat()) > 0.7f)));
    }

    /// Little fairies and pets that are let go at her face, also where the pet's own place beside her is taken.
    [Theory, InlineData("CrystalMine", -5.6f), InlineData("SnowMountain", 9.4f)]
    public void What_floats_leaves_every_face_free(string room, float x)
    {
        _visit.Start(room);
        Shot.LookAt(x);
        List<Goods> friends = [];
        foreach (var baseId in new[] { 1012, 2524, 2550 })
        {
            var friend = (Goods)SpawnManager.Instance.CreateObject(baseId, MyGlobal.Instance.activeRoom_Tf)!.entityBase;
            friends.Add(friend);
            friend.TouchDown();
            // The friend is already in the list, so a count of 1 means the first, who stands on
            // the ground. The others are let go right at her eyes.
            friend.pos = friends.Count == 1 ? new(x, -3.9f, 0) : (friends[0].Node.FindChild("EyesPos")!.Position.Flat() + friend.offset).At(0);
            friend.TouchUp();
            Theatre.Play(2);
        }
        Assert.True(!Eyes.Hidden(friends).Any(), string.Join('\n', Eyes.Hidden(friends)));
    }

    /// Whoever of the two comes last.
    [Theory, InlineData(0.8f, true), InlineData(1.2f, true), InlineData(-1.5f, true), InlineData(0.8f, false), InlineData(-1.5f, false)]
    public void No_wing_hides_the_face_of_whoever_stands_behind_a_fairy(float beside, bool personLast)
    {
        _visit.Start("FairyIsland");
        var fairy = (Goods)SpawnManager.Instance.CreateObject(Blossom, MyGlobal.Instance.activeRoom_Tf)!.entityBase;
        var person = (Character)SpawnManager.Instance.CreateObject(_friends[0], MyGlobal.Instance.activeRoom_Tf)!.entityBase;
        // Both orders use the same two points; only who arrives last changes. The person is let go
        // 0.8 higher than the fairy.
        foreach (var (one, x, y) in personLast ? [(fairy, 15, -4.6f), (person, 15 + beside, -3.8f)] : new (Goods, float, float)[] { (person, 15 + beside, -3.8f), (fairy, 15, -4.6f) })
        {
            one.TouchDown();
            one.pos = new(x, y, 0);
            one.TouchUp();
            Theatre.Play(2);
        }
        var wings = fairy.Node.FindChild("wings")!;
        var eyes = person.Node.FindChild("EyesPos")!.Position.Flat();
        // Wings drawn behind the person are no matter. If they are in front, none of three points
        // across the eyes may be painted by them.
        Assert.True(DrawOrder.Compare(wings, person.Node) < 0 || !new[] { -0.33f, 0, 0.33f }.Any(x => wings.Get<RigLayer>()!.IsPaintedAt(eyes + new Vector2(x, 0))), $"{fairy.pos} {person.pos}");
    }

    /// At most to the end of a row.
    [Theory, InlineData(14.2f), InlineData(15.8f)]
    public void Nobody_runs_away_from_a_crowd(float x)
    {
        _visit.Start("FairyIsland");
        var fairy = (Goods)SpawnManager.Instance.CreateObject(Blossom, MyGlobal.Instance.activeRoom_Tf)!.entityBase;
        Goods[] people = [fairy, .. _friends.Select(baseId => (Goods)SpawnManager.Instance.CreateObject(baseId, MyGlobal.Instance.activeRoom_Tf)!.entityBase)];
        // Zip pairs six people with six places: the fairy at 15, four friends 1.6 apart from 11.8
        // to 18.2, and the last one at x among them. With fewer places the last would silently be
        // dropped.
        foreach (var (one, place) in people.Zip([15f, 13.4f, 16.6f, 11.8f, 18.2f, x]))
        {
            one.TouchDown();
            one.pos = new(place, one == people[^1] ? -3.8f : -4.6f, 0);
            one.TouchUp();
            Theatre.Play(2);
        }
        // For x = 14.2 the last one may end anywhere from 9.1 to 19.3, but not farther off.
        Assert.InRange(people[^1].pos.X, x - 5.1f, x + 5.1f);
    }
}
