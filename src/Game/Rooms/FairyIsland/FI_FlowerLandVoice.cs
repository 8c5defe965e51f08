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
