/*
 * Builds live game things from a layout text, either as a whole room (Build) or as the contents of
 * the drawer (FillDrawer). Both send the text through Fill, which places each thing under its
 * parent by way of Place and Make, and then call Settle, which leads what was made through the
 * start phases together. Make and Number record things and their numbers in fields that are not
 * cleared, and the later steps read them.
 */
using System.Numerics;
using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// Sets a room up as its layout says, in the phases in which the game builds rooms, with the first-run state of every thing.
sealed class LayoutRoom(RoomNameType room)
{
    /// The upper edge of every room's picture.
    const float Top = 5.4f;
    /// Numbers above belong to things made in play.
    const int MostOfAKind = 200;

    /// <summary>
    /// By baseId, the last number given out, so counting goes on across rooms, nested things and
    /// garments alike.
    /// </summary>
    readonly Dictionary<int, int> _numbers = [];
    /// <summary>
    /// In the order of making, the room itself first in Build. Settle walks this list, so a phase
    /// must not add to it.
    /// </summary>
    readonly List<GoData> _made = [];
    readonly List<(int Line, Node Node)> _lines = [];

    string FileName => $"layouts/{room}.txt";

    public void Build(string layout)
    {
        new Node("Main Camera").Add<Camera>();
        SaveManager.Instance.isSaveInitData = true;
        DontDestory.Instance.nextSceneName = room;
        MyGlobal.Instance.activeRoomType = room;
        Theatre.Step();

        // The room is a thing like the others: it gets a number and goes through the phases.
        // Without it nothing is filled.
        if (Make($"rooms/{room}", null, Vector3.Zero) is not { } root) return;
        root.obj.Name = room.ToString();
        EventManager.Instance.Send(EventID.SetActiveRoom, root);
        Fill(root.obj, layout);
        Settle();
        // Asked after Settle, and only of direct children of the room; what has another parent by
        // then counts as placed.
        foreach (var (line, node) in _lines)
            if (node.Parent == root.obj && node.Get<Goods>() is { } thing && !FliesOrSwims(thing) && !LiesOnFloor(thing))
                Log.Error(new ContentFault(FileName, line, $"{node.Name} lies neither on the floor nor in a place").Message);
    }

    static bool FliesOrSwims(Goods thing) => thing is LittleFairy or PetFairy or FishMove or FI_Cloud;

    /// Or in water.
    static bool LiesOnFloor(Goods thing)
    {
        // The ray starts 0.05 above the thing and may run 0.1, so a floor up to 0.05 above or
        // below its position still counts.
        const float edge = 0.05f;
        return Hits.Along(thing.pos.Flat() + new Vector2(0, edge), new(0, -1))
            .Any(hit => hit.Distance <= 2 * edge && (hit.Node.Name == MyGroundLine.ObjectName || hit.Node.Get<WaterVessel>() is not null));
    }

    /// What lies in the drawer belongs to no room.
    public void FillDrawer(string layout)
    {
        Launch.SetUp();
        SaveManager.Instance.isSaveInitData = true;
        MyGlobal.Instance.activeRoomType = DontDestory.Instance.nextSceneName = room;
        Theatre.Step();
        // A bare node has no sky, so here the pixels count from x 0.
        var shelf = new Node("shelf");
        Fill(shelf, layout);
        Settle();
        // A thing is put in before those that lie farther right.
        var right = 0;
        // Places are overwritten with x 100, 200, 300 in layout order, so each thing lies right of
        // those already put in. What is nested stays with its parent.
        foreach (var made in _made)
        {
            if (made.obj.Parent != shelf || made.entityBase is not Goods goods) continue;
            goods.pos = new(right += 100, 0, 0);
            BanShi.Instance.bagBanVessel.PutInBagBan(goods);
        }
        Theatre.Play(1);
    }

    void Fill(Node root, string layout)
    {
        // The root has depth -1 and is therefore never popped. With depths 0, 2, 2 the second 2
        // removes the first, and both hang on the thing of depth 0.
        var above = new Stack<(int Depth, Node Node)>([(-1, root)]);
        foreach (var thing in LayoutThing.ReadAll(FileName, layout))
            try
            {
                while (above.Peek().Depth >= thing.Depth) above.Pop();
                if (Place(thing, above.Peek().Node, root) is not { } node) continue;
                // Pushed before the fields are read: a bad field is logged and ends its line, but
                // the thing stays and still takes the deeper lines below it.
                above.Push((thing.Depth, node));
                _lines.Add((thing.Line, node));
                foreach (var (field, text) in thing.Fields)
                    if (field == "name") node.Name = text;
                    else Templates.Set(node, field, text);
            }
            catch (FormatException fault) { Log.Error(new ContentFault(FileName, thing.Line, fault.Message).Message); }
    }

    Node? Place(LayoutThing thing, Node parent, Node root)
    {
        if (thing.Child != "") parent = parent.Child(thing.Child) ?? throw new FormatException($"no child `{thing.Child}` in {parent.Name}");
        // Pixels belong to the room's picture even for a nested thing: 640 800 is 6.4 right of the
        // sky's x, with y and z both 5.4 - 8 = -2.6. Without pixels it starts where its parent is.
        if (Make(thing.Kind, parent, WorldOf(thing.At, root) ?? parent.Position) is not { } made) return null;
        // Multiplies the template's own scale, so 0.8 on a template of 0.5 gives 0.4; defScale
        // then has to take over the result.
        if (thing.Scale is { } scale) made.obj.LocalScale *= new Vector3(scale, scale, 1);
        if (made.entityBase is Goods goods) goods.defScale = made.obj.LocalScale;
        if (thing.Degrees is { } degrees) made.obj.LocalTurn = -degrees;
        return made.obj;
    }

    /// What stands lower stands nearer. The room's picture begins where its sky does.
    static Vector3? WorldOf(Vector2? pixels, Node root) =>
        pixels is not { } at ? null : new Vector3((root.Child("sky")?.Position.X ?? 0) + at.X / 100, Top - at.Y / 100, Top - at.Y / 100);

    GoData? Make(string kind, Node? parent, Vector3 position)
    {
        var baseId = BaseIdOf(kind);
        if (SpawnManager.Instance.CreateObject_WithoutInit(baseId, parent, position) is not { } made) return null;
        Number(made, baseId);
        _made.Add(made);
        return made;
    }

    void Number(GoData made, int baseId)
    {
        // Counts from 1 for each baseId. In a room whose enum value is 3, the second of a kind
        // gets insId 3002; the limit keeps the numbers below those of things made in play.
        var number = _numbers[baseId] = _numbers.GetValueOrDefault(baseId) + 1;
        if (number > MostOfAKind) throw new FormatException($"more than {MostOfAKind} of one kind");
        made.entityBase.saveEntity.SetId(insId: (int)room * 1000 + number);
        SaveManager.Instance.AddId(made.entityBase.saveEntity.id);
    }

    /// A garment that its wearer put on is shipped like what the layout names.
    void NumberWhatCameAlong()
    {
        SpawnManager.Instance.GetRoomData(out var things, out var common);
        foreach (var thing in things.Concat(common).Except(_made))
        {
            // The old id is read and taken back first, because Number sets a new one and registers
            // that.
            var id = thing.entityBase.saveEntity.id;
            SaveManager.Instance.RemoveId(id);
            Number(thing, id.baseId);
        }
    }

    /// By its template, "food/apple", or its own number.
    public static int BaseIdOf(string kind)
    {
        // A number is taken as it is, without a look into the tables. A name is compared with
        // loadPath behind "templates/", and the first row that fits wins.
        if (int.TryParse(kind, out var baseId)) return baseId;
        var rows = Enum.GetValues<ConfigTableType>().Where(table => ConfigTableAttribute.Of(table) is not null)
            .SelectMany(ConfigManager.Instance.GetConfigModels).OfType<ConfigModel>();
        return rows.FirstOrDefault(row => row.loadPath == "templates/" + kind)?.baseId
            ?? throw new FormatException($"no kind `{kind}`{Near.Hint(kind, rows.Select(row => row.loadPath.Replace("templates/", "")))}");
    }

    void Settle()
    {
        void ForEach(Action<IEntityBase> step)
        {
            // Everything finishes one phase, and the theatre makes a step, before anything enters
            // the next, so a thing can rely on its neighbours having come equally far.
            foreach (var made in _made) step(made.entityBase);
            Theatre.Step();
        }
        ForEach(thing => thing.InitCycle());
        ForEach(thing => thing.saveEntity.Init_FirstRun());
        NumberWhatCameAlong();
        // Before they sink in water.
        var places = _made.ToDictionary(made => made.entityBase, made => made.obj.LocalPosition);
        ForEach(thing => (thing as IInVessel)?.InitInVessel());
        ForEach(thing => ComeToRest(thing, places[thing]));
        ForEach(thing => thing.Init_DoneData());
        EventManager.Instance.Send(EventID.Init_Done);
        Theatre.Play(1);
    }

    /// In a container, at the height and depth at which it would have come to lie when a child let it go there.
    static void ComeToRest(IEntityBase thing, Vector3 place)
    {
        // The place was noted relative to the parent before InitInVessel, hence the way through
        // the vessel's space to the world. Things without a vessel are left where they are.
        if (thing is Goods { parentVessel: { } vessel } goods) goods.localPos = HitSth.SortingGoods(vessel, vessel.GetEndPosInVessel(goods, vessel.Node.ToWorld(place)), goods);
    }
}
