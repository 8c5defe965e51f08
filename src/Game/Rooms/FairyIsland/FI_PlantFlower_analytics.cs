using Mossmere.Stage;

namespace Mossmere.Game;

/// Counts how often the child plants here.
public sealed class FI_PlantFlower_analytics : Component
{
    protected override void OnFirstFrame()
    {
        if (Node.Get<Aut_FlowerLand>() is { } land) land.onSwitchStates += state => { if (state != FlowerStates.nothing) Count(); };
        else foreach (var plant in Node.GetAllBelow<DragToCreateSth>()) plant.onCreateSth += Count;
    }

    static void Count() => MyAnalytics.LogEvent("种植区的点击次数");
}
