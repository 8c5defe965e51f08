using Mossmere.Stage;

namespace Mossmere.Game;

/// The fish school: comes with the room and is gone before it is saved.
public sealed class MB_FishMoveRange : BasicEntity
{
    public List<MB_Fish> fishs { get; } = [];

    public override void InitAll()
    {
        base.InitAll();
        EventManager.Instance.Register(EventID.Init_Done, Init_Done);
        EventManager.Instance.Register(EventID.SaveRoomData_Before, SaveRoomData_Before);
    }

    void Init_Done()
    {
        foreach (var kind in MermaidBeachCtrl.configModel?.seaFishData ?? [])
            for (var i = 0; i < kind.fishCount; i++)
                if (SpawnManager.Instance.CreateObject_Temp(kind.fishBaseId, Node, pos)?.entityBase is MB_Fish fish) fishs.Add(fish);
    }

    void SaveRoomData_Before()
    {
        foreach (var fish in fishs) SpawnManager.Instance.MyDestory(fish, isReal: true);
        fishs.Clear();
    }
}
