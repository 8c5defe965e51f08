/*
 * Shows a found thing as a real object made by CreateHBGoods, with a picture of its use beside it.
 * The object belongs to the card from SetCardData until ResetCard hands it back, so a card must be
 * reset before it is filled again.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A magic thing, and what it is for.
[NeedsChild("detailImg")]
public sealed class HB_Card_Prop : HB_Card
{
    Sprite detailImg = null!;
    Vector2 _detailPlace;
    IEntityBase? preEntityBase;

    /// In pixels.
    public Vector2 detailSize = new(200, 110);

    protected override bool ShowsLikeness => false;

    public override void Init(HB_Category page)
    {
        base.Init(page);
        detailImg = Node.Part<Sprite>("detailImg");
        // Remembered before any picture is fitted, so that each Fit starts from the same place.
        _detailPlace = detailImg.Node.LocalPosition.Flat();
    }

    public override void SetCardData(HBCardDetail cardDetail)
    {
        base.SetCardData(cardDetail);
        if (cardDetail.collectData is null) return;
        // Only the sprite goes off, not its node, since the object is hung below that node.
        previewImg.IsOn = false;
        preEntityBase = HB_Card_Food.CreateHBGoods(cardDetail.configModel.tarBaseId, previewImg.Node, previewImg.Node.Position, pictureSize, HB_Card_Food.DisplayOrder, true);
        detailImg.Picture = cardDetail.configModel.detailSprName;
        Portrait.Fit(detailImg, _detailPlace, detailSize);
    }

    public override void SetCardUnCollect()
    {
        base.SetCardUnCollect();
        // There is no use to show yet, but the sprite must be on for the default picture.
        detailImg.IsOn = false;
        previewImg.IsOn = true;
    }

    public override void ResetCard()
    {
        // Handed back before the base clears the node it hangs from.
        if (preEntityBase is not null) SpawnManager.Instance.MyDestory(preEntityBase, false);
        preEntityBase = null;
        base.ResetCard();
        detailImg.IsOn = previewImg.IsOn = true;
        detailImg.Picture = "";
    }
}
