using System.Numerics;
using Mossmere.Stage;
using Mossmere.Workshop;

namespace Mossmere.Game.Tests;

/// A bare room as wide as the screen, with the game's real things in it and one finger.
/// Its floor begins at y -2.5 and reaches down to -5.
public sealed class Playroom : IDisposable
{
    readonly FreshStage _stage;
    Vector2 _finger;
    int _made;

    public List<string> Errors { get; } = [];
    public Node Room { get; }

    public Playroom()
    {
        Log.Written += Note;
        _stage = new();
        new Node("Main Camera").Add<Camera>();
        Room = new("Home");
        Room.Add<RoomBase>();
        new Node("Left", Room) { Position = new(-9.6f, -5, 0) };
        new Node("Right", Room) { Position = new(9.6f, -5, 0) };
        new Node(MyGroundLine.ObjectName, Room) { Position = new(0, -2.5f, 0) }.Add(new BoxCollider { Size = new(40, 0.02f) });
        MyGlobal.Instance.activeRoomType = DontDestory.Instance.nextSceneName = RoomNameType.Home;
        _ = TouchFrame.Instance;
        Theatre.Step();
        EventManager.Instance.Send(EventID.SetActiveRoom, new GoData(7001, Room));
    }

    public void Dispose()
    {
        _stage.Dispose();
        Log.Written -= Note;
    }

    void Note(LogEntry entry)
    {
        if (entry.Level == LogLevel.Error) Errors.Add($"{entry.Place} {entry.Text}");
    }

    /// By its template, "food/apple", and numbered like a thing that was there from the first day.
    public G Make<G>(string kind, float x, float y = -4) where G : class
    {
        var made = SpawnManager.Instance.CreateObject(LayoutRoom.BaseIdOf(kind), Room, new(x, y, y))!.entityBase;
        SaveManager.Instance.RemoveId(made.saveEntity.id);
        made.saveEntity.SetId(insId: 4000 + ++_made);
        SaveManager.Instance.AddId(made.saveEntity.id);
        return (G)made;
    }

    /// A seat for one; those of one bench stand side by side.
    public Chair Stool(float x, Node? bench = null)
    {
        var stool = new Node("stool", bench ?? Room) { Position = new(x, -3.4f, -3.4f) };
        stool.Add(new BoxCollider { Size = new(1.6f, 3), Offset = new(0, 1.5f) });
        _ = new Node("point", stool) { LocalPosition = new(0, 0.7f, 0) };
        var seat = stool.Add<Chair>();
        seat.InitAll();
        return seat;
    }

    public Character Person(string name, float x, string garment = "")
    {
        var person = Make<Character>("figures/" + name, x);
        if (garment != "") person.bodyVessel!.ChangeClothes(garment, null, true);
        return person;
    }

    /// Takes a thing by its middle, or so far beside it.
    public void Press(TouchItem thing, Vector2 beside = default)
    {
        _finger = thing.this_Coll2D!.Bounds.Centre + beside;
        Fingers.Press(0, Screen);
        Theatre.Play(0.1f);
        Assert.True(thing.FingerID == 0, $"{thing.Node.Name} is not what the finger takes");
    }

    public void Carry(Vector2 to, float seconds = 0.3f)
    {
        var (from, steps) = (_finger, (int)(seconds * 60));
        for (var i = 1; i <= steps; i++)
        {
            _finger = Vector2.Lerp(from, to, (float)i / steps);
            Fingers.Move(0, Screen);
            Theatre.Step();
        }
    }

    public void LetGo()
    {
        Fingers.Release(0);
        Theatre.Play(0.05f);
    }

    /// Its middle comes over the point.
    public void Drag(Goods thing, Vector2 to, Vector2 by = default)
    {
        Press(thing, by);
        Carry(to);
        Carry(to - thing.this_Coll2D!.Bounds.Centre + _finger, 0.1f);
        LetGo();
    }

    public void Drag(Goods thing, Node to) => Drag(thing, to.Position.Flat());

    /// The room is left and entered again: whatever is under way is finished, everything is written, removed and built anew.
    public void LeaveAndReturn()
    {
        FinishNow.RunAll();
        EventManager.Instance.Send(EventID.SaveRoomData_BeforeB);
        EventManager.Instance.Send(EventID.SaveRoomData_Before);
        SpawnManager.Instance.GetRoomData(out var things, out _);
        var records = things.ConvertAll(thing => (thing.entityBase.saveEntity.id.baseId, Text: Records.ToText(thing.entityBase.saveEntity.GenSaveData())));
        foreach (var thing in things)
            if (SpawnManager.Instance.IsLive(thing)) SpawnManager.Instance.MyDestory(thing.entityBase, isReal: true);
        Theatre.Step();
        var kept = records.ConvertAll(record => new CrEntity(record.baseId, Records.FromText<BaseSaveData>(record.Text)!));
        var building = Routines.Start(null, new RoomBuilder(kept, lost => Errors.Add($"lost {lost.baseId}")).CreatRoomEntity());
        while (!building.IsFinished) Theatre.Step();
        Theatre.Play(1);
    }

    /// The only live thing of its kind.
    public static G Only<G>(int baseId) where G : class => (G)Assert.Single(SpawnManager.Instance.GetUsingCacheBaseId(baseId) ?? []).entityBase;

    Vector2 Screen => Camera.Main.WorldToScreen(_finger);
}
