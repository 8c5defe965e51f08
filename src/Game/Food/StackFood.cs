using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Can be put on a stack, where only its picture is seen.
public class StackFood_FoodItem : Food
{
    [Names(AssetKind.Picture)] public string stackedFoodSpr = "";
    /// What it adds to the height of a stack.
    public float stackedMoveY;

    public override bool ComplateFood() => HitSth.Instance._StackFood(this, EffectBaseIdType.smoke_Food);
}

/// A food that grows with the pictures of what is stacked on it, below its top.
[NeedsChild("UpFood")]
public class StackFood_StackTarget : Food
{
    /// Where the next one comes to lie.
    public float nextFoodY;
    public Node? stackedFoodPar;

    int nowStackCount;
    Node FoodUpItem = null!;
    BoxCollider thisBoxColl2D = null!;
    float startNextFoodY, foodUpStartLocalY;
    Vector2 thisCollStartCenter, thisCollStartSize;

    public override void InitAll()
    {
        base.InitAll();
        (FoodUpItem, thisBoxColl2D) = (Node.FindChild("UpFood")!, Node.Get<BoxCollider>()!);
        (startNextFoodY, foodUpStartLocalY) = (nextFoodY, FoodUpItem.LocalPosition.Y);
        (thisCollStartCenter, thisCollStartSize) = (thisBoxColl2D.Offset, thisBoxColl2D.Size);
        if (stackedFoodPar is null) (stackedFoodPar = new("StackedFoodPar", Node)).Add(new SortGroup { Order = 5 });
    }

    public void ToStack(StackFood_FoodItem foodItem)
    {
        var picture = new Node($"Food{++nowStackCount}", stackedFoodPar) { LocalPosition = new(0, nextFoodY, 0) };
        picture.Add(new Sprite { Picture = foodItem.stackedFoodSpr, Order = nowStackCount });
        FoodUpItem.SetLocalPosY(nextFoodY + foodUpStartLocalY);
        nextFoodY += foodItem.stackedMoveY;
        thisBoxColl2D.Offset += new Vector2(0, foodItem.stackedMoveY / 2);
        thisBoxColl2D.Size += new Vector2(0, foodItem.stackedMoveY);
        foodItem.onInTrash.Raise();
    }

    protected override void InTrashReset()
    {
        base.InTrashReset();
        (nextFoodY, nowStackCount) = (startNextFoodY, 0);
        FoodUpItem.SetLocalPosY(foodUpStartLocalY);
        (thisBoxColl2D.Offset, thisBoxColl2D.Size) = (thisCollStartCenter, thisCollStartSize);
        foreach (var picture in stackedFoodPar!.Children.ToArray()) picture.Remove();
    }
}
