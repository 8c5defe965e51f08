/*
 * Shows a food on a card as a spawned entity, which the site holds from SetFood until ResetFood
 * hands it back to SpawnManager.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A place for a food on a card. Its frame tells whether it is liked or not.
[NeedsChild("casePar/foodCase_fav"), NeedsChild("casePar/foodCase_hate")]
public sealed class HB_FoodSite : Component
{
    Node case_fav = null!, case_hate = null!;
    IEntityBase? foodEntityBase;

    /// In units.
    public Vector2 sizeRange = new(0.5f);

    public static List<HB_FoodSite> AllOf(HB_Card card)
    {
        var sites = card.Node.Child("foods")!.GetAllBelow<HB_FoodSite>(inactiveToo: true);
        sites.ForEach(site => site.Init());
        return sites;
    }

    public void Init() => (case_fav, case_hate) = (Node.Child("casePar/foodCase_fav")!, Node.Child("casePar/foodCase_hate")!);

    /// <summary>
    /// With isFav left at null both frames stay off, since null equals neither true nor false.
    /// </summary>
    public void SetFood(int tarFoodBaseId, bool? isFav = null)
    {
        // A filled site needs ResetFood first: the reference to its former food is overwritten
        // here, and ResetFood could no longer reach it.
        foodEntityBase = HB_Card_Food.CreateHBGoods(tarFoodBaseId, Node, Node.Position, sizeRange, HB_Card_Food.DisplayOrder, true);
        (case_fav.IsOn, case_hate.IsOn) = (isFav == true, isFav == false);
    }

    public void ResetFood()
    {
        if (foodEntityBase is not null) SpawnManager.Instance.MyDestory(foodEntityBase, true);
        foodEntityBase = null;
        case_fav.IsOn = case_hate.IsOn = false;
    }
}
