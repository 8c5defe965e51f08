namespace Mossmere.Game;

/// The beach's own row says what is buried, who comes to the rock and who swims.
public sealed partial class MermaidBeachConfigModel
{
    /// What is first in the list is dug up first.
    public List<MB_ShovelStuffData> stuffData = [];
    public List<MB_StuckedAnimalData> stuckedAnimalData = [];
    public List<MB_SeaFishData> seaFishData = [];
}

public sealed record MB_ShovelStuffData
{
    public int tarBaseId;
    public int shovelTimes;
    /// How many more of it are in the sand; below 0 = without end.
    public int canCreTimes;
}

public sealed class MB_StuckedAnimalData
{
    public int tarBaseId;
    /// In which states (MermaidBeachCtrl.AnimalHealthState) it may come.
    public List<int> canStuckType = [];
    public MermaidBeachCtrl.AnimalType animalType;
}

public sealed class MB_SeaFishData
{
    public int fishBaseId;
    public int fishCount;
}
