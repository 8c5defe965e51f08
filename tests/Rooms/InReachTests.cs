/*
 * Checks rules that must hold for things in general and not in one room only: what may not be
 * binned must not vanish inside something else, and a figure changed by a potion must come back
 * just as it was. The first test makes the things listed in the config tables and tries them in
 * one another's closed vessels. The second compares a snapshot of the drinker before, after and
 * once the room is loaded again. Each test starts its own visit, which must happen before anything
 * is made.
 */
using System.Numerics;
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// Whatever is put anywhere can be taken again, in every room.
public sealed class InReachTests : IDisposable
{
    const int Child = 1012;

    /// <summary>
    /// The test framework makes a new instance of the class for each test, so every test has a
    /// visit of its own, ended by Dispose.
    /// </summary>
    readonly Visit _visit = new();

    public void Dispose() => _visit.Dispose();

    static Node Room => MyGlobal.Instance.activeRoom_Tf!;

    /// Every kind of thing that is made in a room.
    static IEnumerable<int> Kinds() =>
        from table in Enum.GetValues<ConfigTableType>()
        where ConfigTableAttribute.Of(table) is { joinTableType: ConfigTableType.none }
        from row in ConfigManager.Instance.GetConfigModels(table).OfType<ConfigModel>()
        where !row.loadPath.StartsWith("templates/rooms/", StringComparison.Ordinal) && Assets.Exists(row.loadPath + ".xml")
        select row.baseId;

    /// <summary>
    /// Gives null when nothing is made or when it is not Goods; the caller filters these out.
    /// </summary>
    static Goods? Make(int baseId) => SpawnManager.Instance.CreateObject(baseId, Room)?.entityBase as Goods;

    /// Chests and bags, shut with whatever they take.
    [Fact]
    public void What_no_bin_takes_is_not_thrown_away_inside_another_thing()
    {
        _visit.Start("Home");
        var things = Kinds().Select(Make).OfType<Goods>().ToList();
        var faults = new List<string>();
        // Only carriers that may be binned while empty matter. The query is lazy, so it is turned
        // into a list before the loop starts moving things about in the tree it searches.
        var closed = from thing in things where thing.CanInTrash() from place in thing.Node.GetAllBelow<Vessel>(inactiveToo: true) where !place.IsActive select (thing, place);
        foreach (var (carrier, place) in closed.ToList())
            foreach (var thing in things.Where(thing => !thing.CanInTrash() && (place.Mytitle == _MyTitleEnum.neverIn || place.CanInVessel(thing))))
            {
                place.InVessel_Rebuild(thing);
                // With such a thing inside, the carrier must refuse the bin as well.
                if (carrier.CanInTrash()) faults.Add($"{thing.Node.Name} in {carrier.Node.Name}");
                // Emptied again, so that the next thing is judged alone.
                thing.OutVessel(true);
            }
        // All faulty pairs are gathered first, so one failure names every one of them.
        Assert.Equal("", string.Join(", ", faults));
    }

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
        // In the deep sea the child starts six units higher, so it is still on its way down when
        // it drinks.
        vessel.InVessel(child, vessel.pos + new Vector3(vessel is MB_DeepSea ? 6 : 0, 0, 0));
        Theatre.Play(3);
        (Node, Vector3, Vector3, int, bool) How() => (child.Node.Parent!, vessel is MB_DeepSea ? default : child.endlocalPos, child.endlocalAngle, child.ThisSortingOrder, child.mpb is null);
        // How reads the variable child each time, so after the loading below it describes the new
        // object. In the sea the position is left out and counts as zero.
        var before = How();
        var bottle = (ML_PotionShape)SpawnManager.Instance.CreateObject(MyConst.ML_potionShape, Room)!.entityBase;
        bottle.SetPotionInfo([new() { titleType = ML_MagicPot.PotionTitleType.racial, potionIndex = 2 }]);
        child.mouthVessel!.InVessel(bottle);
        Theatre.Play(4);
        var cat = Scene.Find<ML_ShapeAvatar>()!;
        // The cat must take over the drinker's place: the same vessel, the same side of sorting
        // order zero, and a property block just where the child had one.
        Assert.Equal((vessel, before.Item4 > 0, before.Item5), (cat.parentVessel, cat.ThisSortingOrder > 0, cat.mpb is null));
        Theatre.Play(4);
        Assert.Equal(before, How());
        var id = child.saveEntity.id;
        LeaveAndComeBack(room);
        child = Scene.FindAll<Character>().Single(one => one.saveEntity.id == id);
        // The parent node is a new object after loading, so only that item is replaced; all the
        // others must still be equal.
        Assert.Equal(before with { Item1 = child.Node.Parent! }, How());
        Assert.NotNull(RoomFinger.PointOn(child.Node));
        Assert.Empty(_visit.Errors);
    }
}
