/*
 * Shows one order as small goods on a card that a tap turns over. NewMenu empties the card, then
 * spawns the ordered food on the front and, for a composed dish, its first two elements on the
 * back. FlipMenu swaps the sides while the card has no width. ClearMenu destroys the shown goods
 * and resets the card, before a new order as well as before the room is saved.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// A card on the counter: what somebody ordered, in the colour of the paper it goes into. That of a dish shows on its back what the dish is made of.
[NeedsChild("center"), NeedsChild("back/lu"), NeedsChild("back/rd")]
public sealed class DR_FoodMenu : MyCollButton
{
    const float TurnTime = 0.1f;

    Sprite SR = null!;
    BoxCollider centerColl2D = null!, backLUColl2D = null!, backRDColl2D = null!;
    Node backTf = null!;
    Goods? foodGoods;
    /// <summary>
    /// While it is empty the card has no back to show, and FlipMenu only lets it twitch.
    /// </summary>
    readonly List<Goods> backFoodGoodsList = [];
    Sequence? scaleSeq;
    bool isForward = true;

    public DragonRestaurant.PackPaperType paperType { get; private set; }
    /// 0 = nobody has ordered.
    public int foodBaseId { get; private set; }

    public override void InitAll()
    {
        base.InitAll();
        SR = Node.Get<Sprite>()!;
        backTf = Node.Child("back")!;
        centerColl2D = Box("center");
        (backLUColl2D, backRDColl2D) = (Box("back/lu"), Box("back/rd"));
        OnMouseClick += FlipMenu;
        EventManager.Instance.Register(EventID.SaveRoomData_BeforeB, SaveRoomData_BeforeB);
    }

    BoxCollider Box(string child) => Node.Child(child)!.Get<BoxCollider>()!;

    /// No save keeps an order.
    public void SaveRoomData_BeforeB() => ClearMenu();

    public void NewMenu(DragonRestaurant.PackPaperType paperType, int foodBaseId, string picture)
    {
        // Must come first: the fields below are overwritten, and the goods of the last order could
        // then no longer be destroyed.
        ClearMenu();
        (this.paperType, this.foodBaseId, SR.Picture) = (paperType, foodBaseId, picture);
        foodGoods = Show(foodBaseId, centerColl2D);
        // A food that is not composed, or has fewer than two known elements, keeps only its front.
        // Elements after the second are not shown.
        if (foodGoods is not Food { foodInfo.foodType: FoodStateType.compose } || FoodCompose.GetComFoodElem(foodBaseId) is not [var first, var second, ..]) return;
        foreach (var (element, box) in new[] { (first, backLUColl2D), (second, backRDColl2D) })
            if (Show(element, box) is { } shown) backFoodGoodsList.Add(shown);
    }

    static Goods? Show(int baseId, BoxCollider box)
    {
        if (SpawnManager.Instance.CreateObject_Temp(baseId)?.entityBase is not Goods food) return null;
        FitInBoxColl2D(box, food);
        return food;
    }

    /// Only a picture: it can neither be touched nor take anything in.
    public static void FitInBoxColl2D(BoxCollider box, Goods goods)
    {
        goods.SetCanTouch(false);
        foreach (var collider in goods.Node.GetAllBelow<Collider>(inactiveToo: true)) collider.IsOn = false;
        // Shrinks but never enlarges. Goods of 4 by 3 in a box of 2 by 2 get min(1, 0.5, 0.67) =
        // 0.5, and are then lowered by 0.5 * 0.5 * 3 = 0.75, half their new height.
        var fit = MathF.Min(1, MathF.Min(box.Size.X / goods.size.X, box.Size.Y / goods.size.Y));
        goods.Node.SetParent(box.Node);
        (goods.localScale, goods.localAngle, goods.localPos) = (new(fit), default, new(0, -0.5f * fit * goods.size.Y, 0));
    }

    public void ClearMenu()
    {
        // OfType also drops the null that foodGoods is when nothing was shown on the front.
        foreach (var shown in backFoodGoodsList.Append(foodGoods).OfType<Goods>()) SpawnManager.Instance.MyDestory(shown, true);
        backFoodGoodsList.Clear();
        (foodGoods, foodBaseId) = (null, 0);
        scaleSeq?.Kill();
        // A turn changes only X, so Y still holds the full width even when the turn was cut short.
        Node.LocalScale = Node.LocalScale with { X = Node.LocalScale.Y };
        isForward = true;
        ShowSide();
        // A turn that was cut short may not reach its last step, which would have unlocked the
        // card.
        canClick = true;
    }

    void ShowSide() => (centerColl2D.Node.IsOn, backTf.IsOn) = (isForward, !isForward);

    public void FlipMenu()
    {
        canClick = false;
        AudioManager.Instance.PlayVoice_limitTimes(SoundType.c_clickFoodMenu, null);
        var full = Node.LocalScale.Y;
        scaleSeq = Tweens.Sequence(Node);
        // Without a back it narrows to 0.8 of its width and widens again, 0.2 seconds in all. With
        // one it closes to 0, where the swap cannot be seen.
        if (backFoodGoodsList.Count == 0) scaleSeq.Append(Narrow(0.8f * full, Ease.InOutQuad)).Append(Narrow(full, Ease.InOutQuad));
        else scaleSeq.Append(Narrow(0, Ease.InQuad)).Call(() =>
        {
            isForward = !isForward;
            ShowSide();
        }).Append(Narrow(full, Ease.OutQuad));
        scaleSeq.Call(() => canClick = true);
    }

    Tween Narrow(float width, Ease ease) => Node.ScaleXTo(width, TurnTime).With(ease);
}
