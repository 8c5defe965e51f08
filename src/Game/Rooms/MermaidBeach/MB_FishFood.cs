using Mossmere.Stage;

namespace Mossmere.Game;

/// A pellet of fish food. In the deep sea it waits for a fish.
[NeedsChild("waterPos")]
public sealed class MB_FishFood : Crumb
{
    public MB_FishFood() => canTouch = false;

    /// Each sinks to a depth of its own.
    public override void InitCycle()
    {
        base.InitCycle();
        Node.Child("waterPos")!.SetLocalPosY(Chance.Between(2, 3.6f));
    }

    protected override bool IsEatenIn(Vessel vessel) => vessel is MB_DeepSea;
    protected override void Vanish() => Dissolve.Begin(this);
}

public class MB_FishFoodSaveEntity(EEntityType type, IEntityBase owner) : GoodsSaveEntity(type, owner);

public class MB_FishFoodSaveData : CrumbSaveData;
