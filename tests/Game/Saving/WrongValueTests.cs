using System.Collections;
using System.Numerics;
using System.Reflection;
using Mossmere.Stage;
using Mossmere.Workshop;
using SkiaSharp;

namespace Mossmere.Game.Tests;

/// The whole save can be read, and much of what it says cannot be true. Every room opens all the same, looks like itself and has its things in reach;
/// and nothing of it is written back.
public sealed class WrongValueTests
{
    const int Wide = 32, High = 18;

    /// A room as it should be: what a finger reaches in it, and how it looks from afar.
    sealed record Healthy(HashSet<Id> InReach, SKColor[] Look);

    static Dictionary<string, Healthy>? _healthy;

    static readonly string[] _rooms = [.. Enum.GetValues<RoomNameType>().Where(room => room >= RoomNameType.SelectRoom).Select(room => room.ToString())];

    [Theory]
    [InlineData(0), InlineData(1), InlineData(2), InlineData(3), InlineData(4), InlineData(5)]
    public void Every_room_is_whole_whatever_its_records_say(int turn)
    {
        _healthy ??= OnSave(_ => { }, visit => Tour(visit).ToDictionary(room => room, _ => new Healthy(InReach(), Look())));
        var faults = OnSave(new Spoiler(turn).Spoil, visit =>
        {
            var found = new List<string>();
            foreach (var room in Tour(visit))
            {
                found.AddRange(_healthy[room].InReach.Except(InReach()).Where(id => SpawnManager.Instance.GetReData(id) is null).Select(id => $"{room}: {id} is out of reach"));
                if (Likeness(_healthy[room].Look, Look()) is < 0.5f and var like) found.Add($"{room} looks like itself by {like}");
            }
            found.AddRange(visit.Errors.Where(error => !_misread.Any(error.Contains)));
            var known = visit.Errors.Count;
            SaveManager.Instance.GetAllSaveData();
            return found.Concat(visit.Errors.Skip(known).Select(error => $"still {error}")).ToList();
        });
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// Balls behind the fronts of their cups, a chest still in the sand, a cloud that hangs low.
    [Fact]
    public void What_is_in_an_odd_place_is_not_brought_back()
    {
        var strays = new List<string>();
        void Note(LogEntry entry) { if (entry.Text.Contains("is brought back")) strays.Add($"{entry.Place} {entry.Text}"); }
        Log.Written += Note;
        try
        {
            using var visit = new Visit();
            visit.Start("FairyIsland");
            var cloud = Scene.FindAll<FI_Cloud>().Single();
            cloud.TouchDown();
            cloud.pos = cloud.pos with { Y = -4 };
            cloud.TouchUp();
            Theatre.Play(2);
            foreach (var room in new[] { "Remains", "MermaidBeach", "Remains", "MermaidBeach", "FairyIsland" }) visit.Go(room);
            Assert.Equal(-4, Scene.FindAll<FI_Cloud>().Single().pos.Y, 0.01f);
            Assert.Empty(strays);
        }
        finally { Log.Written -= Note; }
    }

    /// Nothing hangs in the air where a shelf was, nor beside the rooms because its record names no place.
    [Theory]
    [InlineData("HunterStore", "15001-9001?place/rack/", true), InlineData("HunterStore", "15001-9001?place/rack/", false)]
    [InlineData("common", "Main Camera/BanShi/Ban/ScrollView/content_food/", false)]
    public void What_has_lost_its_place_lies_where_it_was_at_first(string where, string place, bool hasName) => OnSave(record =>
    {
        if (record is GoodsSaveData goods && goods.parPath.StartsWith(place)) (goods.parPath, goods.lPos) = (hasName ? goods.parPath.Replace("rack", "old_rack") : "", default);
    }, visit =>
    {
        visit.Go("HunterStore");
        var things = SaveManager.Instance.GetInitData(where == "common" ? where : "room-" + where)!.Values.SelectMany(kind => kind).Where(record => record.parPath.StartsWith(place)).ToList();
        Assert.NotEmpty(things);
        Assert.All(things, record => Assert.Equal(record.parPath, SaveCtrl.GetHierarchyPath(SpawnManager.Instance.GetUsingGoData(record.id)!.entityBase.saveEntity)));
        return true;
    });

    /// The cap lay in a chest that a save has not got, and has its place where that would wait to be dug out: high above the beach.
    [Fact]
    public void What_hangs_above_the_room_comes_down() => OnSave(record =>
    {
        if (record is GoodsSaveData { id.baseId: 1526 } cap) (cap.parPath, cap.lPos) = ("8001-5001?place/dig_sand/mul/mermaid_cap", default);
    }, visit =>
    {
        visit.Go("MermaidBeach");
        Theatre.Play(1);
        Assert.True(SpawnManager.Instance.GetUsingGoData(1526, 5001)!.obj.Position.Y < Camera.Main.Node.Position.Y);
        return true;
    });

    /// What the log says of a value that is none, and of a kind of thing that is none.
    static readonly string[] _misread = ["is left out", "there is no template for", "没这个键"];

    static IEnumerable<string> Tour(Visit visit)
    {
        foreach (var room in _rooms)
        {
            visit.Go(room);
            Theatre.Play(1);
            yield return room;
        }
    }

    /// Plays on what is shipped, changed before.
    static T OnSave<T>(Action<object> change, Func<Visit, T> play)
    {
        var folder = Directory.CreateTempSubdirectory("wrong").FullName;
        try
        {
            Theatre.Open(new(Assets.ShippedFolder, folder));
            var batch = new Dictionary<string, object> { [SaveManager.dataKey] = MyDataInfo.GetInitData(), [SaveManager.dataKey_Room] = MyDataInfo_Room.GetInitData() };
            foreach (var key in _rooms.Select(room => SaveManager.roomDataKey + room).Append(SaveManager.commonDataKey))
            {
                var map = SaveManager.Instance.GetInitData(key)!;
                foreach (var record in map.Values.SelectMany(kind => kind)) change(record);
                batch[key] = map;
            }
            change(batch[SaveManager.dataKey]);
            change(batch[SaveManager.dataKey_Room]);
            Theatre.Close();
            new Store(Path.Combine(folder, "save.json")).Save(batch);
            using var visit = new Visit(folder);
            visit.Start("StartRoom");
            return play(visit);
        }
        finally { Directory.Delete(folder, recursive: true); }
    }

    /// What the drawer has, and in the room what a finger can take, at once or after it has moved something else aside. Fish swim about.
    static HashSet<Id> InReach() => [.. BanShi.Instance.Node.GetAllBelow<Goods>(inactiveToo: true)
        .Concat(RoomBase.Instance!.Node.GetAllBelow<Goods>().FindAll(goods => goods is { canTouch: true } and not FishMove && IsInReach(goods)))
        .Select(goods => goods.saveEntity.id).Where(id => id.insId > 0)];

    static bool IsInReach(Goods goods)
    {
        if (goods.this_Coll2D is not { IsActive: true, Bounds: var box }) return false;
        var points = from y in new[] { 0, 0.6f, -0.6f } from x in new[] { 0, 0.6f, -0.6f } select box.Centre + box.Extents * new Vector2(x, y);
        return points.Any(point => Hits.At(point) is [var front, ..] && front.Node.GetAbove<Goods>() is not null);
    }

    static SKColor[] Look()
    {
        using var picture = Painter.Take(Wide, High);
        using var pixels = SKBitmap.FromImage(picture);
        return pixels.Pixels;
    }

    /// The share of the picture that has about its colour.
    static float Likeness(SKColor[] one, SKColor[] other)
    {
        static int Away(SKColor a, SKColor b) => Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue);
        return one.Zip(other).Count(pair => Away(pair.First, pair.Second) < 60) / (float)one.Length;
    }

    /// Gives each value of a record something absurd in its turn, and now and then nothing; the pose of every fifth thing, and of every part, suffers in one point.
    sealed class Spoiler(int turn)
    {
        static readonly (string Field, object Value)[] _poses =
        [
            ("lPos", new Vector3(5000, 900, 0)), ("lPos", new Vector3(0, 40, 0)), ("lPos", new Vector3(-300, 0, 0)), ("lPos", new Vector3(0, 0, 90)),
            ("lScale", Vector3.Zero), ("lScale", new Vector3(400)), ("lScale", new Vector3(0.01f)), ("lEulerAngle", new Vector3(0, 0, 180)),
            ("order", -30000), ("order", int.MaxValue), ("order", -1),
        ];

        int _values, _things;

        public void Spoil(object record)
        {
            if (record is BasicSaveData thing && (thing.id == Id.None || thing is RoomBaseSaveData || _things++ % 5 == turn % 5))
            {
                var (name, value) = _poses[(_things + turn) % _poses.Length];
                typeof(BasicSaveData).GetField(name)!.SetValue(record, value);
            }
            foreach (var field in record.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public))
                if (!field.IsInitOnly && field.DeclaringType != typeof(BasicSaveData) && field.DeclaringType != typeof(BaseSaveData)) field.SetValue(record, Wrong(field.GetValue(record)));
        }

        object? Wrong(object? value)
        {
            switch (value)
            {
                case Enum: return Enum.ToObject(value.GetType(), Choose(Convert.ToInt32(value), 9, -1, 99));
                case int number: return Choose(number, -1, -50, 9, 999, int.MaxValue);
                case long number: return Choose(number, -1, long.MinValue, long.MaxValue);
                case float number: return Choose(number, 0, -300, 5000, 9e6f);
                case Vector3 place: return Choose(place, default, new(5000, 900, 0), new(-300, 0, 0));
                case DateTime date: return Choose(date, DateTime.MinValue, DateTime.MaxValue);
                case List<BaseSaveData> parts: parts.ForEach(Spoil); break;
                case IList list: return WrongList(list);
                case not (null or string or bool or IDictionary or ValueType): Spoil(value); break;
            }
            return value;
        }

        IList WrongList(IList list)
        {
            for (var i = 0; i < list.Count; i++) list[i] = Wrong(list[i]);
            if (list.Count == 0) return list;
            switch (Choose(0, 1, 2, 3))
            {
                case 1: list.Clear(); break;
                case 2: list.RemoveAt(0); break;
                case 3: for (var i = 0; i < 50; i++) list.Add(list[i]); break;
            }
            return list;
        }

        T Choose<T>(T right, params T[] wrong) => (turn + _values++) % (wrong.Length + 1) is var at && at < wrong.Length ? wrong[at] : right;
    }
}
