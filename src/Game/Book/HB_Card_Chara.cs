/*
 * Adds a row of foods to the card, filled from the entry's liked and hated foods. The sites found
 * in Init are filled by SetCardData, hidden for somebody not yet found, and switched on and
 * emptied again by ResetCard.
 */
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
        // Liked foods come first, then hated ones; Zip stops at the shorter list, so surplus foods
        // are dropped and surplus sites stay empty. The row is then shifted by the middle of its
        // ends: sites at 0 and 200 move it to -100.
        var foods = foodSits.Zip([.. liked.Select(food => (food, true)), .. hated.Select(food => (food, false))]).ToList();
        foreach (var (site, (food, isFav)) in foods) site.SetFood(food, isFav);
        // They stand in the middle, however many they are.
        foodSits[0].Node.Parent!.SetLocalPosX(-(foods[0].First.Node.LocalPosition.X + foods[^1].First.Node.LocalPosition.X) / 2);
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
