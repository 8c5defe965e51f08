using Mossmere.Stage;

namespace Mossmere.Game;

/// The fish school: comes with the room and is gone before it is saved. Each pellet of food in the sea is for the nearest fish that is free.
public sealed class MB_FishMoveRange : BasicEntity
{
    readonly List<MB_FishFood> fishFoodsInSea = [];

    public List<MB_Fish> fishs { get; } = [];
    /// A pellet has come into the sea, or gone.
    public Action? onAddFishFood, onRemoveFishFood;

    public override void InitAll()
    {
        base.InitAll();
        EventManager.Instance.Register(EventID.Init_Done, Init_Done);
        EventManager.Instance.Register(EventID.SaveRoomData_Before, SaveRoomData_Before);
    }

    void Init_Done()
    {
        if ((RoomBase.Instance as MermaidBeachCtrl)?.fishSeaVessel is not { } sea) return;
        foreach (var kind in MermaidBeachCtrl.configModel?.seaFishData ?? [])
            for (var i = 0; i < kind.fishCount; i++)
                if (SpawnManager.Instance.CreateObject_Temp(kind.fishBaseId, Node, pos)?.entityBase is MB_Fish fish)
                {
                    fishs.Add(fish);
                    fish.fishMoveRange = this;
                    sea.SetWaterMat(fish, sea.pos.Y);
                }
        sea.childGoodss.ForEach(SeaVesselAddChild);
        sea.onChildAddedFin += SeaVesselAddChild;
        sea.onChildRemoved += SeaVesselRemoveChild;
    }

    void SeaVesselAddChild(Goods goods)
    {
        if (goods is not MB_FishFood food) return;
        fishFoodsInSea.Add(food);
        onAddFishFood.Raise();
        FindNearFish(food)?.StartMoveToEatSeed(food);
    }

    /// Eaten, or taken away from whoever was on its way.
    void SeaVesselRemoveChild(Goods goods)
    {
        if (goods is not MB_FishFood food) return;
        fishFoodsInSea.Remove(food);
        onRemoveFishFood.Raise();
        foreach (var fish in fishs.Where(fish => fish.tarFood == food)) MoveToFood(fish);
    }

    MB_Fish? FindNearFish(MB_FishFood food) => fishs.FindAll(fish => fish.tarFood is null).NearestTo(food.pos);

    MB_FishFood? FindNearFishFood(MB_Fish fish) => fishFoodsInSea.FindAll(food => !fishs.Exists(other => other.tarFood == food)).NearestTo(fish.pos);

    /// To the next pellet that nobody is after.
    public void MoveToFood(MB_Fish fish)
    {
        if (FindNearFishFood(fish) is { } food) fish.StartMoveToEatSeed(food);
        else fish.StopMoveToEatSeed();
    }

    void SaveRoomData_Before()
    {
        foreach (var fish in fishs) SpawnManager.Instance.MyDestory(fish, isReal: true);
        fishs.Clear();
    }
}
