using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// Looks through everything that is shipped, makes every thing once, and names each fault with its place.
public sealed class Check
{
    readonly List<string> _counts = [];

    /// Prints the faults and how much there is of each kind; 1 when there is a fault, else 0.
    public static int Run(string? assets = null) => new Check().RunAll(assets ?? Assets.ShippedFolder);

    int RunAll(string assets)
    {
        var faults = Faults.Tell(() => CheckAll(assets));
        Assets.IsThorough = false;
        Console.WriteLine(string.Join(", ", _counts.Append($"{faults} faults")));
        return faults > 0 ? 1 : 0;
    }

    void CheckAll(string assets)
    {
        foreach (var (room, layout) in Bake.Layouts(assets)) Bake.RoomText(assets, room, layout);
        using var stage = new FreshStage(assets);
        Assets.IsThorough = true;
        CheckPictures();
        CheckRigs();
        CheckSounds();
        CheckTables();
        CheckRecords();
        CheckTemplates();
        CheckThings();
        CheckRooms();
    }

    void Count(string what, int number) => _counts.Add($"{number} {what}");

    static List<IConfigModel> Rows() =>
        [.. Enum.GetValues<ConfigTableType>().Where(table => ConfigTableAttribute.Of(table) is { joinTableType: ConfigTableType.none }).SelectMany(ConfigManager.Instance.GetConfigModels)];

    void CheckPictures()
    {
        var pictures = Assets.Addresses("art", ".svg").Select(address => address["art/".Length..]).ToList();
        Count("pictures", pictures.Count);
        Parallel.ForEach(pictures, picture =>
        {
            if (Pictures.Fault(picture) is { } fault) Log.Error(fault);
        });
    }

    /// Those in the base folder are no whole figures.
    void CheckRigs()
    {
        var rigs = Assets.Addresses("rigs", ".rig").Where(address => !address.StartsWith("rigs/base/", StringComparison.Ordinal)).ToList();
        Count("rigs", rigs.Count);
        foreach (var address in rigs) _ = new Rig { File = address }.Names;
    }

    void CheckSounds()
    {
        Count("sounds", Sounds.Addresses.Count());
        foreach (var fault in Sounds.Check()) Log.Error(fault.Message);
        const string table = "general/sounds/soundsPath.json";
        if (!Assets.Exists(table)) return;
        foreach (var name in Enum.GetValues<SoundType>().Where(static name => name != SoundType.none))
            if (AudioManager.Instance.GetAudioClip(name) is not { } clip || !Sounds.Exists(clip)) Log.Error($"there is no sound for `{name}`", table);
    }

    void CheckTables()
    {
        var rows = Rows();
        Count("rows", rows.Count);
        foreach (var row in rows.OfType<ConfigModel>().Where(row => row.loadPath != "" && !Leads(row.loadPath))) Log.Error($"there is no `{row.loadPath}`", $"{row.baseId}");
    }

    /// A thing whose kind is not listed is saved as what it builds on, without its own state.
    static void CheckRecords()
    {
        foreach (var saved in typeof(BaseSaveEntity).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(BaseSaveEntity)) && !type.IsAbstract))
            if (saved.Name.Replace("SaveEntity", "").TrimEnd('_') is var kind && !Enum.TryParse<EEntityType>(kind, out _))
                Log.Error($"no `{kind}` in EEntityType, so nothing is kept in it", saved.Name);
    }

    /// To a template, a file or a folder of pictures.
    static bool Leads(string address) =>
        Assets.Exists(address + ".xml") || Assets.Exists(address) || Assets.Addresses($"art/{address}", ".svg").Any();

    /// Those in the base folder are no whole things.
    void CheckTemplates()
    {
        var templates = Assets.Addresses("templates", ".xml").Where(address => !address.StartsWith("templates/base/", StringComparison.Ordinal)).ToList();
        Count("templates", templates.Count);
        foreach (var address in templates) Assets.Load<Node>(address);
    }

    /// Makes each kind, lets it live a little, and makes it again from its record: it must come back as it was and leave nothing behind.
    void CheckThings()
    {
        new Node("Main Camera").Add<Camera>();
        var room = new Node("Home");
        room.Add<RoomBase>();
        EventManager.Instance.Send(EventID.SetActiveRoom, new GoData(0, room));
        _ = MyGlobal.Instance;
        Theatre.Step();
        var kinds = Rows().OfType<ConfigModel>().Where(row => !row.loadPath.StartsWith("templates/rooms/", StringComparison.Ordinal) && Assets.Exists(row.loadPath + ".xml")).ToList();
        Count("things", kinds.Count);
        foreach (var row in kinds) LeavesNothing(row.loadPath, () =>
        {
            if (SpawnManager.Instance.CreateObject(row.baseId, room) is not { } thing) return;
            if (thing.entityBase is Goods goods && goods.hitTitles.Contains(_MyTitleEnum.bagBan) && BagBanVessel.TabOf(goods) == 0)
                Log.Error("may go into the drawer, but has no tab there", row.loadPath);
            if (thing.entityBase is Goods { Node: var node } && node.GetSortingOrder() is null)
                Log.Error("would lie behind everything in a box: its picture is on another object, so it needs a <SortGroup/>", row.loadPath);
            CheckSight.CanBeTouched(thing.obj);
            Theatre.Play(0.5f);
            var record = RecordOf(thing);
            Remove(thing);
            if (MakeAgain(row.baseId, record) is not { } again) return;
            if (RecordOf(again) != record) Log.Error($"{record} came back as {RecordOf(again)}", row.loadPath);
            Remove(again);
        });
        room.Remove();
    }

    /// Visits each room as a child does: all that is shipped with it must be there, and go when it is left.
    void CheckRooms()
    {
        var rooms = Enum.GetValues<RoomNameType>().Where(room => Assets.Exists($"general/initData/{SaveManager.RoomKey(room)}.json")).ToList();
        Count("rooms", rooms.Count);
        var wants = new CheckWants();
        foreach (var room in rooms) LeavesNothing(room.ToString(), () =>
        {
            MyGlobal.Instance.activeRoomType = DontDestory.Instance.nextSceneName = room;
            FreshStage.Await(done => SaveManager.Instance.ReadData(false, isAsync: true, done.Invoke));
            foreach (var record in SaveManager.Instance.GetInitData(SaveManager.RoomKey(room))!.Values.SelectMany(records => records))
                if (SpawnManager.Instance.GetUsingGoData(record.id) is null) Log.Error($"{record.id} is not there: {record.parPath}", room.ToString());
            CheckFixtures(MyGlobal.Instance.activeRoom_Tf!);
            CheckSight.HidesNobody(MyGlobal.Instance.activeRoom_Tf!);
            CheckSight.FitsItsPlace(MyGlobal.Instance.activeRoom_Tf!);
            wants.Look(SaveManager.RoomKey(room), MyGlobal.Instance.activeRoom_Tf);
            Theatre.Play(1);
            FreshStage.Await(done => SaveManager.Instance.SaveData(isDeleRoom: true, done.Invoke));
        });
        if (rooms.Count == 0) return;
        CheckPeople.Look([.. rooms.Select(SaveManager.RoomKey), SaveManager.commonDataKey]);
        wants.Look(SaveManager.commonDataKey);
        wants.Report();
    }

    /// A fixture of the room's own template is set up, and has a record, only if a list names it. What belongs to another thing is that thing's matter.
    static void CheckFixtures(Node room)
    {
        var listed = room.GetAllBelow<MulEntity>(true).SelectMany(mul => mul.toSaveEntitys).ToHashSet();
        foreach (var fixture in room.GetAllBelow<IEntityBase>(true))
            if (fixture.saveEntity.id.baseId == 0 && HasSetUp(fixture) && !listed.Contains(fixture) && OwnerOf(fixture) == room)
                Log.Error($"{fixture.GetType().Name} stands in no toSaveEntityList", fixture.Node.Path);
    }

    /// Its class does something when it is put to use: the method is more than a return.
    static bool HasSetUp(IEntityBase thing) => new[] { nameof(IEntityBase.InitCycle), nameof(IEntityBase.Init_DoneData) }
        .Any(step => thing.GetType().GetMethod(step)?.GetMethodBody()?.GetILAsByteArray() is { Length: > 1 });

    /// The thing it is part of: the nearest that was made by itself.
    static Node? OwnerOf(IEntityBase part)
    {
        var above = part.Node;
        while (above is not null && above.Get<IEntityBase>()?.saveEntity.id.baseId is null or 0) above = above?.Parent;
        return above;
    }

    static string RecordOf(GoData thing) => Records.ToText(thing.entityBase.saveEntity.GenSaveData());

    static void Remove(GoData thing)
    {
        SpawnManager.Instance.MyDestory(thing.entityBase, isReal: true);
        Theatre.Step();
    }

    static GoData? MakeAgain(int baseId, string record)
    {
        var entry = new CrEntity(baseId, Records.FromText<BaseSaveData>(record)!);
        var making = Routines.Start(null, new RoomBuilder([entry], _ => { }).CreatRoomEntity());
        while (!making.IsFinished) Theatre.Step();
        return entry.goData;
    }

    static void LeavesNothing(string what, Action visit)
    {
        var before = Names();
        visit();
        if (Names().Except(before).ToList() is [_, ..] left) Log.Error($"leaves behind {string.Join(", ", left)}", what);
    }

    /// Every object with its number, but for the managers.
    static List<string> Names() =>
        [.. Scene.Roots.Where(root => !root.Name.StartsWith("Singleton of ", StringComparison.Ordinal) && root.Name[0] != '[')
            .SelectMany(Aim.WithAllBelow).Select(node => $"{node.Path} {node.Number}")];
}
