namespace Mossmere.Game;

/// Somebody, and what they like and dislike to eat.
public sealed class HB_Card_Chara : HB_Card
{
    List<HB_FoodSite> foodSits = [];

    public override void Init(HB_Category page)
    {
        base.Init(page);
        foodSits = HB_FoodSite.AllOf(this);
    }

    public override void SetCardData(HBCardDetail cardDetail)
    {
        base.SetCardData(cardDetail);
        var (liked, hated) = (cardDetail.configModel.favFoodBaseIds, cardDetail.configModel.hateFoodBaseIds);
        if (cardDetail.collectData is null || liked.Count == 0) return;
        foreach (var (site, (food, isFav)) in foodSits.Zip([.. liked.Select(food => (food, true)), .. hated.Select(food => (food, false))])) site.SetFood(food, isFav);
    }

    public override void SetCardUnCollect()
    {
        base.SetCardUnCollect();
        foreach (var site in foodSits) site.Node.IsOn = false;
    }

    public override void ResetCard()
    {
        base.ResetCard();
        foreach (var site in foodSits)
        {
            site.Node.IsOn = true;
            site.ResetFood();
        }
    }
}
