using Mossmere.Stage;

namespace Mossmere.Game;

/// The mermaid beach.
public sealed class MermaidBeachCtrl : RoomBase
{
    public enum AnimalType { mermaid, animal }

    /// Oil is rubbed off with a lemon, rubbish is sucked into a bag, plastic is cut.
    public enum AnimalHealthState { healthy, oil, trash, plastic }

    /// Sits on the cliff while no gull is out for chips.
    public Node? restingGull;
    /// Where the fish are.
    public MB_DeepSea? fishSeaVessel;
    /// How many figures have ever been put into the deep sea.
    public int putInDeepSeaTimes;

    /// The beach's egg is somewhere in the game, or on its way. Otherwise the next gull brings it.
    public bool isCreated_petFairyEgg_16 { get; set; } = true;
    public MB_MerRock? merRock => field is { IsGone: false } ? field : field = Node.GetBelow<MB_MerRock>();
    public static MermaidBeachConfigModel? configModel => ConfigManager.RowOf<MermaidBeachConfigModel>(MyConst.MermaidBeach);

    public override void InitAll()
    {
        base.InitAll();
        isCreated_petFairyEgg_16 = HaveGetted(MyConst.petFairyEgg_16);
        // Read behind the loading screen: at a concert three of them come in one frame.
        SpawnManager.Instance.LoadObj(configModel?.stuckedAnimalData.Select(row => row.tarBaseId) ?? []);
    }
}

public class MermaidBeachCtrlSaveEntity(EEntityType type, IEntityBase owner) : RoomBaseSaveEntity(type, owner);

public class MermaidBeachCtrlSaveData : RoomBaseSaveData
{
    [OfThing] public int putInDeepSeaTimes;
}
