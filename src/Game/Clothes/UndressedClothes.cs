using Mossmere.Stage;
using static Mossmere.Game._MyTitleEnum;

namespace Mossmere.Game;

/// A garment that lies or is carried in a room.
[NeedsComponent(typeof(Sprite)), NeedsComponent(typeof(BoxCollider))]
public class UndressedClothes : BagBanGoods
{
    /// A name of the layout data.
    public string clothesName = "";

    Sprite clothesSR = null!;
    BoxCollider thisBoxColl2D = null!;

    public UndressedClothes()
    {
        belongTitle = BagBanTitleType.clothes;
        hitTitles = [ground, groundVessel, rock, chair, shelf, bagBan];
        hitCharaTitles = [characters_body];
    }

    public override void InitAll()
    {
        base.InitAll();
        (clothesSR, thisBoxColl2D) = (Node.Get<Sprite>()!, Node.Get<BoxCollider>()!);
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        if (clothesName != "") SetClothes(clothesName);
    }

    /// Whoever it is let go on wears it, be it on the hair or the feet.
    protected override void ToHitAllVessel()
    {
        var middle = Bounds.Around(this_Coll2D!.Bounds.Centre, new(0.6f));
        var body = MyGlobal.charaInsideVesselPars.Where(figure => IsAt(((Component)figure).Node, middle)).OrderBy(figure => ((Component)figure).Node.Position.Z)
            .Select(figure => figure.First<CharaBodyVessel>(characters_body)).FirstOrDefault(body => body is { IsActive: true, canUseVessel: true });
        if (IsTapped) LetFall();
        else if (body is not null) body.InVessel(this);
        else base.ToHitAllVessel();
    }

    /// A mannequin has no collider of its own: it is where it is seen.
    static bool IsAt(Node figure, Bounds area) =>
        figure.Get<Collider>() is { } shape ? shape.IsActive && shape.Bounds.Overlaps(area) : figure.GetAllBelow<Drawable>().Exists(picture => picture.Bounds.Overlaps(area));

    /// Shows the folded garment, and can be touched as far as it is seen.
    public void SetClothes(string clothesName)
    {
        this.clothesName = clothesName;
        if (ClothesDataConfig.Instance.GetClothesSpr(clothesName + "_hold") is not { Length: > 0 } picture) return;
        clothesSR.Picture = picture;
        var box = Pictures.Box(picture);
        (thisBoxColl2D.Offset, thisBoxColl2D.Size) = (box.Centre, box.Size);
    }
}

public class UndressedClothesSaveEntity(EEntityType type, IEntityBase owner) : GoodsSaveEntity(type, owner);

public class UndressedClothesSaveData : GoodsSaveData
{
    [OfThing] public string clothesName = "";
}
