using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A food, and what it is made of.
public sealed class HB_Card_Food : HB_Card
{
    /// In front of the card.
    public const int DisplayOrder = 301;

    List<HB_FoodSite> foodSits = [];
    IEntityBase? foodEntityBase;

    protected override bool ShowsLikeness => false;

    public override void Init(HB_Category page)
    {
        base.Init(page);
        foodSits = HB_FoodSite.AllOf(this);
    }

    public override void SetCardData(HBCardDetail cardDetail)
    {
        base.SetCardData(cardDetail);
        if (cardDetail.collectData is null) return;
        var food = cardDetail.configModel.tarBaseId;
        previewImg.IsOn = false;
        foodEntityBase = CreateHBGoods(food, previewImg.Node, previewImg.Node.Position, pictureSize, DisplayOrder, true);
        foreach (var (site, part) in foodSits.Zip(FoodCompose.GetComFoodElem(food))) site.SetFood(part);
    }

    public override void ResetCard()
    {
        if (foodEntityBase is not null) SpawnManager.Instance.MyDestory(foodEntityBase, true);
        foodEntityBase = null;
        base.ResetCard();
        previewImg.IsOn = true;
        foreach (var site in foodSits) site.ResetFood();
    }

    /// A thing only to be looked at, fitted into a box around the place. Sizes are in units; the interface counts in pixels.
    /// Its base id is negative: nobody who looks for the kind in the room finds it, no save knows it, and the room never uses it again.
    public static IEntityBase? CreateHBGoods(int foodBaseId, Node parent, Vector3 pos, Vector2 sizeRange, int sortingOrder, bool isUIScale, float? clampMaxScale = null)
    {
        if (SpawnManager.Instance.CreateObject_Temp(-foodBaseId, null, pos)?.entityBase is not { } entity) return null;
        // One from the pool may have shrunk.
        entity.localScale = Vector3.One;
        var size = entity.Node.Get<Collider>()?.Bounds.Size ?? Vector2.One;
        if (entity is Goods goods)
        {
            // A fairy does not float away.
            goods.KillTweens();
            goods.SetCanTouch(false);
            goods.ThisSortingOrder = sortingOrder;
        }
        Portrait.DressUp(entity.Node, foodBaseId);
        entity.Node.SetParent(parent);
        entity.Node.SetLayerOfAll(SceneProperty.UiLayer);
        var scale = MathF.Min(MathF.Min(sizeRange.X / size.X, sizeRange.Y / size.Y), clampMaxScale ?? float.MaxValue) * (isUIScale ? 100 : 1);
        entity.localScale = new(scale);
        entity.localPos = new(0, -scale * size.Y / 2, 0);
        return entity;
    }
}
