using Mossmere.Stage;

namespace Mossmere.Game;

/// A flower to carry about, which opens and shuts when it is tapped.
public sealed class DR_BlueFlower : Toys
{
    const string Opening = "chu", Closing = "shou";

    public bool isZhan = true;

    Rig skAnim = null!;

    public override void InitAll()
    {
        base.InitAll();
        skAnim = Node.GetBelow<Rig>()!;
        this.Button().OnMouseClick += OnClickFlower;
    }

    /// Shows its state without a motion: as the other one begins.
    public override void Init_DoneData()
    {
        base.Init_DoneData();
        skAnim.Play(isZhan ? Closing : Opening, blend: 0)?.Speed = 0;
    }

    public void OnClickFlower()
    {
        isZhan = !isZhan;
        skAnim.Play(isZhan ? Opening : Closing);
    }
}

public class DR_BlueFlowerSaveEntity(EEntityType type, IEntityBase owner) : GoodsSaveEntity(type, owner);

public class DR_BlueFlowerSaveData : GoodsSaveData
{
    [OfThing] public bool isZhan = true;
}
