using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A little fairy, once she was caught, and what she likes.
[NeedsChild("fairyNameText"), NeedsChild("favoriteText"), NeedsChild("fairyImage"), NeedsChild("favPar")]
public sealed class CG_Card : Component
{
    /// The room for each thing, and between two, in units; and for the fairy.
    public Vector2 sizeRange = new(0.8f), fairySize = new(1.7f, 1.9f);
    public float spacing = 0.3f;

    readonly List<IEntityBase> creFavEntitys = [];
    Text fairyNameText = null!;
    Sprite fairyImage = null!;
    Node favPar = null!;
    string defPreSpr = "";

    public void Init()
    {
        (fairyNameText, fairyImage) = (Node.Part<Text>("fairyNameText"), Node.Part<Sprite>("fairyImage"));
        (favPar, defPreSpr) = (Node.Child("favPar")!, fairyImage.Picture);
        Node.Part<Text>("favoriteText").Words = "Favorite Things";
    }

    public void SetCardData(HandBookConfigModel row)
    {
        fairyNameText.Words = row.name_en;
        if (SaveManager.Instance.DataInfo_Room.wasCaptureLittleFairys.Contains(row.tarBaseId))
        {
            fairyImage.Picture = "";
            // Her feet are where the shape has its own.
            Portrait.Draw(fairyImage.Node, row.tarBaseId, fairySize)?.LocalPosition += new Vector3(0, 50 * fairySize.Y, 0);
        }
        foreach (var (i, baseId) in (row.favFoodBaseIds ?? []).Index()) ShowFavourite(baseId, i - (row.favFoodBaseIds!.Count - 1) / 2f);
    }

    /// So many places from the middle.
    void ShowFavourite(int baseId, float place)
    {
        if (HB_Card_Food.CreateHBGoods(baseId, favPar, favPar.Position, sizeRange, HB_Card_Food.DisplayOrder, true) is not { } thing) return;
        creFavEntitys.Add(thing);
        thing.localPos = thing.localPos with { X = place * (sizeRange.X + spacing) * 100 };
    }

    public void ResetCard()
    {
        foreach (var thing in creFavEntitys) SpawnManager.Instance.MyDestory(thing, false);
        creFavEntitys.Clear();
        Portrait.Clear(fairyImage.Node);
        fairyImage.Picture = defPreSpr;
    }
}
