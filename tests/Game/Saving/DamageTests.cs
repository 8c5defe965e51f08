/*
 * Saves a played game twice, damages the newer save in a seeded random way, loads it and compares
 * the outcome with what was written. The constructor builds the state the tests share: the bytes
 * of both saves, and the text and byte range of the records in the newer one. Damage writes a
 * spoiled copy and reports the range it hit; overlap with a record's range decides whether that
 * record may be changed or gone. The game has to be closed while its save is replaced, since it is
 * read on opening.
 */
using System.Text;
using System.Text.RegularExpressions;
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// The file of a family that has played much, damaged in every way a disk or another program can think of.
/// What the damage does not touch is there as it was, and everything and everybody is there once.
public sealed partial class DamageTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("damage").FullName;
    /// <summary>
    /// The older save, which the store keeps under the ending .last. Damage puts it back beside the
    /// spoiled one, as something to fall back on.
    /// </summary>
    readonly byte[] _before;
    /// <summary>
    /// Not readonly, since Every_room_opens_and_its_things_can_be_reached reads the damaged bytes
    /// back into it, so that damage piles up. The ranges in _things fit only the first content.
    /// </summary>
    byte[] _whole;
    /// Every thing as it is written, and where in the file.
    readonly Dictionary<Id, (string Text, int From, int To)> _things = [];
    readonly HashSet<Id> _thingsBefore;

    string File_ => Path.Combine(_folder, "save.json");

    public DamageTests()
    {
        var rooms = Ship();
        var store = new Store(File_);
        store.Save(Batch(rooms, diamond: 54));
        _thingsBefore = [.. rooms.Values.SelectMany(Records_).Select(record => record.id)];
        // Comes between the two saves, so the moved people have another place in each of them and
        // the new food is in the newer one only. The diamonds, 54 and 55, tell which of the two
        // was loaded.
        PlayOn(rooms);
        store.Save(Batch(rooms, diamond: 55));
        Theatre.Close();
        (_whole, _before) = (File.ReadAllBytes(File_), File.ReadAllBytes(File_ + ".last"));
        // Latin-1 turns each byte into one character, so an index in the text is also an offset in
        // the file.
        var text = Encoding.Latin1.GetString(_whole);
        foreach (var record in rooms.Values.SelectMany(Records_))
        {
            var from = text.IndexOf(Written(record), StringComparison.Ordinal);
            _things.Add(record.id, (Written(record), from, from + Written(record).Length));
        }
    }

    public void Dispose()
    {
        Theatre.Close();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>
    /// Written as a list of one without its brackets, which gives the text the record has inside a
    /// room's list. The search in the constructor depends on that.
    /// </summary>
    static string Written(BaseSaveData record) => Records.ToText(new List<BaseSaveData> { record })[1..^1];

    static IEnumerable<BaseSaveData> Records_(DataMap map) => map.Values.SelectMany(records => records);

    /// All rooms as they are shipped.
    Dictionary<string, DataMap> Ship()
    {
        Open();
        var keys = Enum.GetValues<RoomNameType>().Where(room => room >= RoomNameType.SelectRoom).Select(SaveManager.RoomKey).Append(SaveManager.commonDataKey);
        return keys.Select(key => (key, map: SaveManager.Instance.GetInitData(key))).Where(pair => pair.map is not null).ToDictionary(pair => pair.key, pair => pair.map!);
    }

    void Open() => Theatre.Open(new(Assets.ShippedFolder, _folder));

    static Dictionary<string, object> Batch(Dictionary<string, DataMap> rooms, int diamond)
    {
        var (info, play) = (MyDataInfo.GetInitData(), MyDataInfo_Room.GetInitData());
        (info.finNoobGuide, info.openGameTimes, play.diamond) = ([1, 2, 3], 7, diamond);
        return new(rooms.Select(pair => KeyValuePair.Create(pair.Key, (object)pair.Value)))
        {
            [SaveManager.dataKey] = info, [SaveManager.dataKey_Room] = play, [SaveManager.reDataKey] = new Dictionary<int, List<ReSaveData>>(),
        };
    }

    /// Four of the drawer come into the home, and new food is made there.
    static void PlayOn(Dictionary<string, DataMap> rooms)
    {
        var (home, common) = (rooms[SaveManager.RoomKey(RoomNameType.Home)], rooms[SaveManager.commonDataKey]);
        foreach (var (baseId, people) in common.Where(kind => kind.Value[0] is CharaSaveData).Take(4).ToList())
        {
            common.Remove(baseId);
            people.ForEach(person => home.Add(baseId, person));
            // Only the last part of the path is kept: "a/b/pear" becomes "7001-4001?pear".
            people.ForEach(person => person.parPath = $"7001-4001?{person.parPath.Split('/')[^1]}");
        }
        foreach (var food in Records_(home).OfType<FoodSaveData>().Take(6).ToList())
        {
            // Through text and back makes a separate object, so the new number and path leave the
            // first food as it was. From 4001 comes a copy with 4401.
            var made = Records.FromText<FoodSaveData>(Records.ToText(food))!;
            made.SetId(insId: food.id.insId + 400);
            made.parPath += "2";
            home.Add(food.id.baseId, made);
        }
    }

    [Fact]
    public void Damage_costs_what_it_hits_and_nobody_is_twice_or_nowhere()
    {
        var faults = new List<string>();
        for (var seed = 0; seed < 400; seed++)
        {
            var (what, from, to) = Damage(new Random(seed));
            Open();
            var there = SaveManager.Instance.GetAllSaveData().OfType<DataMap>().SelectMany(Records_).ToLookup(record => record.id);
            var info = SaveManager.Instance.DataInfo;
            // At least 54 rather than exactly 55, as falling back on the older save is a fair
            // answer to damage.
            if (info.finNoobGuide is not [1, 2, 3] || SaveManager.Instance.DataInfo_Room.diamond < 54) faults.Add($"{seed} {what}: progress is lost");
            foreach (var (id, thing) in _things)
            {
                // The ranges are half-open: a record at 100-180 is hit by damage at 179-185, but
                // not by damage at 180-185.
                var (count, isHit) = (there[id].Count(), thing.From < to && thing.To > from);
                // A record that is merely kept as text is lost to the child, even when its own
                // class name was hit.
                if (there[id].FirstOrDefault() is KeptSaveData) faults.Add($"{seed} {what}: {id} cannot be made");
                // Being there twice is a fault whatever was hit. Being gone is allowed only to a
                // thing that was hit and is not in the older save, which leaves the new food. A
                // changed text is allowed to things that were hit.
                if (count > 1) faults.Add($"{seed} {what}: {id} is there {count} times");
                else if (count == 0 && (!isHit || _thingsBefore.Contains(id))) faults.Add($"{seed} {what}: {id} is gone");
                else if (!isHit && Written(there[id].Single()) != thing.Text) faults.Add($"{seed} {what}: {id} has changed");
            }
            if (there.Count > _things.Count) faults.Add($"{seed} {what}: {there.Count - _things.Count} are new");
            Theatre.Close();
        }
        Assert.True(faults.Count == 0, $"{faults.Count} faults\n{string.Join('\n', faults.Take(60))}");
    }

    /// Hundreds of values are wrong at once, some of them absurd.
    [Fact]
    public void Every_room_opens_and_its_things_can_be_reached()
    {
        var random = new Random(1);
        for (var left = 300; left > 0; left--)
        {
            // The remainder runs through 0, 1 and 2, so a third of the rounds spoils a class name
            // (9) and two thirds spoil a value (10 and 11).
            Damage(random, kind: 9 + left % 3);
            _whole = File.ReadAllBytes(File_);
        }
        using var visit = new Visit(_folder);
        visit.Start("StartRoom");
        var faults = new List<string>();
        foreach (var room in Enum.GetValues<RoomNameType>().Where(room => room >= RoomNameType.SelectRoom && room != RoomNameType.StartRoom))
        {
            if (SaveManager.Instance.GetSavedData(SaveManager.RoomKey(room)) is not { } map) continue;
            visit.Go($"{room}");
            Assert.Equal(room, MyGlobal.Instance.activeRoomType);
            foreach (var record in Records_(map))
                if (SpawnManager.Instance.GetUsingGoData(record.id) is not { } thing) faults.Add($"{room}: {record.id} {record.parPath} is not there");
                else if (WhyOutOfReach(thing.obj) is { } why) faults.Add($"{thing.obj.Path} {why}");
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults.Concat(visit.Errors.Where(error => !error.Contains("is left out") && !error.Contains("is kept as")))));
    }

    /// No check sum tells of it: they are gone, or the game itself has written a thing twice, or without its number.
    [Theory]
    [InlineData(true), InlineData(false)]
    public void Nobody_is_twice_or_nameless_though_the_file_is_whole(bool hasSums)
    {
        var rooms = Ship();
        PlayOn(rooms);
        Theatre.Close();
        // The list is made before copies are added, so these are not visited. Places 0, 9 and 18
        // are doubled, 5, 14 and 23 lose their number, and no place gets both.
        foreach (var (place, record) in rooms.Values.SelectMany(Records_).ToList().Index())
            if (place % 9 == 0) rooms.Values.First(map => Records_(map).Contains(record)).Add(record.id.baseId, Records.FromText<List<BaseSaveData>>($"[{Written(record)}]")![0]);
            else if (place % 9 == 5) record.SetId(0, -1);
        new Store(File_).Save(Batch(rooms, diamond: 55));
        if (!hasSums) File.WriteAllLines(File_, File.ReadAllLines(File_).Where(line => !line.StartsWith("  \"sums\"")));
        Open();
        Assert.Equal(_things.Keys.Select(id => $"{id}").Order(), SaveManager.Instance.GetAllSaveData().OfType<DataMap>().SelectMany(Records_).Select(record => $"{record.id}").Order());
    }

    static string? WhyOutOfReach(Node thing)
    {
        var (place, scale, global) = (thing.Position, thing.WorldScale, MyGlobal.Instance);
        if (MathF.Abs(scale.X) < 0.05f || MathF.Abs(scale.Y) < 0.05f || MathF.Abs(scale.X) > 20) return $"has the size {scale}";
        if (global is not { leftRange: { } left, rightDownRange: { } right }) return null;
        return place.X < left.Position.X - 2 || place.X > right.Position.X + 2 || MathF.Abs(place.Y) > 60 ? $"lies at {place}" : null;
    }

    /// Writes a damaged file. Answers with what was done and which part of the whole one it hit.
    (string What, int From, int To) Damage(Random random, int? kind = null)
    {
        var at = random.Next(_whole.Length);
        // The upper bound is a power of two from 2 to 2048, which makes short damage frequent. The
        // length is 1 to 2047, or less near the end of the file.
        var length = Math.Min(random.Next(1, 1 << random.Next(1, 12)), _whole.Length - at);
        var (what, from, to, with) = (kind ?? random.Next(13)) switch
        {
            0 => ("cut", at, _whole.Length, ""),
            1 => ("emptied", 0, _whole.Length, ""),
            2 => ("zeroed", at, at + length, new string('\0', length)),
            3 => ("left out", at, at + length, ""),
            4 => ("doubled", at + length, at + length, Encoding.Latin1.GetString(_whole, at, length)),
            5 or 6 => ("one byte", at, at + 1, ((char)(_whole[at] ^ 1 << random.Next(8))).ToString()),
            7 => ("bad letters", at, at + 2, "\xff\xfe"),
            var which => Misspell(at, which, random),
        };
        File.WriteAllBytes(File_, [.. _whole[..from], .. Encoding.Latin1.GetBytes(with), .. _whole[Math.Min(to, _whole.Length)..]]);
        File.WriteAllBytes(File_ + ".last", _before);
        // A doubled piece is inserted and covers nothing, so its range is made one byte long: put
        // in at 120 it counts as 120-121, and a record around that place counts as hit.
        return ($"{what} {from}-{to}", from, Math.Max(to, from + 1));
    }

    /// A file that is still sound JSON, with a value, a class or a key that is none.
    (string What, int From, int To, string With) Misspell(int at, int kind, Random random)
    {
        var text = Encoding.Latin1.GetString(_whole);
        string[] wrong = ["\"x\"", "7", "null", "1e30", "-1e30", "99999999999", "[]", "{}", "true"];
        var (pattern, with) = kind switch
        {
            8 => (TopKey(), "room-Nowhere"),
            9 => (ClassName(), "Nothing"),
            12 => (WholeValue(), wrong[random.Next(wrong.Length)]),
            _ => (Value(), wrong[random.Next(wrong.Length)]),
        };
        // Searching from a position still lets the look-behind see what lies before it. When
        // nothing follows, the first match in the whole text is taken.
        var found = pattern.Match(text, at) is { Success: true } ahead ? ahead : pattern.Match(text);
        return (with, found.Index, found.Index + found.Length, with);
    }

    [GeneratedRegex("(?<=\n  \")[^\"]+(?=\": )")] private static partial Regex TopKey();
    [GeneratedRegex("(?<=\n  \"[^\"]+\": ).+?(?=,?\n)")] private static partial Regex WholeValue();
    [GeneratedRegex("(?<=\"\\$t\":\")[A-Za-z_]+")] private static partial Regex ClassName();
    /// <summary>
    /// No blank after the colon and only letters or underscores in the name: this passes over the
    /// top-level entries and the class names under "$t". Lists and objects do not match either.
    /// </summary>
    [GeneratedRegex("(?<=\"[A-Za-z_]+\":)(\"[^\"]*\"|[-0-9.]+|true|false)")] private static partial Regex Value();
}
