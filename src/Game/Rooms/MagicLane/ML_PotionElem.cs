using Mossmere.Stage;

namespace Mossmere.Game;

/// An ingredient for the cauldron. Whoever eats it only gets a puff of its colour over the head.
public sealed class ML_PotionElem : Food
{
    const float OverFairy = 2.346f;

    public ML_MagicPot.PotionTitleType titleType;
    public int potionIndex;
    /// Of the brew, and of the puff.
    public Color potionColor = Color.White;

    public ML_MagicPot.PotionInfo potionInfo => new() { titleType = titleType, potionIndex = potionIndex, potionColor = potionColor };

    public override void InitAll()
    {
        base.InitAll();
        onEatFood += OnEatFood;
    }

    void OnEatFood(Vessel vessel)
    {
        if (vessel is not CharaMouthVessel { insideVesselPar: { } eater }) return;
        var (head, place) = eater switch
        {
            Character chara when chara.First<CharaTouVessel>(_MyTitleEnum.characters_Tou)?.Node.Child("TopHeadPos") is { } top => (top, top.Position),
            BigFairy fairy => (fairy.Node, fairy.Node.ToWorld(new(0, OverFairy, 0))),
            _ => (null, default),
        };
        if (head is not null && SpawnManager.Instance.CreateObject_Temp(MyConst.ML_potionHeadEff, head, place)?.obj.GetBelow<Particles>() is { } puff) puff.StartColor = potionColor;
    }
}
