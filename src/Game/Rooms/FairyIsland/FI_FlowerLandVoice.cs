namespace Mossmere.Game;

/// Says that what grows in this bed is thirsty.
public sealed class FI_FlowerLandVoice : ClickPlayVoice
{
    Aut_FlowerLand? flowerLand;

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        flowerLand = Node.Get<Aut_FlowerLand>();
    }

    public override void OnClick()
    {
        if (flowerLand is { IsCding: false, nowStates: FlowerStates.seeding or FlowerStates.growing }) base.OnClick();
    }
}

/// Counts how often the child plants here.
public sealed class FI_PlantFlower_analytics : Mossmere.Stage.Component
{
    protected override void OnFirstFrame()
    {
        if (Node.Get<Aut_FlowerLand>() is { } land) land.onSwitchStates += state => { if (state != FlowerStates.nothing) Count(); };
        else foreach (var plant in Node.GetAllBelow<DragToCreateSth>()) plant.onCreateSth += Count;
    }

    static void Count() => MyAnalytics.LogEvent("种植区的点击次数");
}
