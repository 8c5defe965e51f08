/*
 * Shows one entry of the book and is used again for others. Init comes first and once; after that
 * SetCardData fills the card, and ResetCard must empty it before the next entry. SetCardData takes
 * one of two ways: a found entry gets name, stars and picture, one without collectData gets
 * SetCardUnCollect and a silhouette. Derived cards extend these same steps and call the base in
 * each.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A card of the book: a thing with its name and stars, or its shape while it is still to be found. Tapped, the thing nods and sounds as it does in a room.
[NeedsChild("previewImg"), NeedsChild("touch"), NeedsChild("nameText"), NeedsChild("levelStar"), NeedsChild("newMark")]
public class HB_Card : Component
{
    const string Unknown = "??????";

    Text nameText = null!;
    IReadOnlyList<Node> rateStars = [];
    Node newMark = null!;
    Tween? _nod;

    /// The room for the thing, in units.
    public Vector2 pictureSize = new(1.5f, 2);
    /// Of the shape of what is still to be found.
    public Color shapeColor;

    protected Sprite previewImg { get; private set; } = null!;
    protected HB_Category page { get; private set; } = null!;
    /// <summary>
    /// Stays null for an entry still to be found, which is how Nod knows to play only the plain
    /// click.
    /// </summary>
    public HBCardDetail? cardDetail { get; private set; }

    public virtual void Init(HB_Category page)
    {
        this.page = page;
        (previewImg, nameText) = (Node.Part<Sprite>("previewImg"), Node.Part<Text>("nameText"));
        (rateStars, newMark) = (Node.Child("levelStar")!.Children, Node.Child("newMark")!);
        // Each Init adds another handler, so a second one would answer every tap twice.
        Node.Part<TouchArea>("touch").Click += _ => Nod();
        ShowStars(0);
    }

    void Nod()
    {
        if (cardDetail is not null && SpawnManager.Instance.LoadAbSync(cardDetail.configModel.tarBaseId)?.Get<TouchItem>() is { } thing) thing.PlayTouchSound();
        else DontDestory.Instance.PlayClickSound();
        // A tap during a nod only sounds: the height read then would be a squashed one, say 0.9 of
        // the true height, and the thing would stay that small. A card with a preview picture has
        // no likeness to move.
        if (_nod is { HasEnded: false } || previewImg.Node.Children.FirstOrDefault() is not { } likeness) return;
        var height = likeness.LocalScale.Y;
        _nod = Tweens.Sequence(likeness).Append(likeness.ScaleYTo(height * 0.9f, 0.08f)).Append(likeness.ScaleYTo(height, 0.3f).With(Ease.OutBack));
    }

    void ShowStars(int count)
    {
        // With a count of 2 the first two stars are on; 0 puts all of them out.
        foreach (var (i, star) in rateStars.Index()) star.IsOn = i < count;
    }

    public virtual void SetCardData(HBCardDetail cardDetail)
    {
        if (cardDetail.collectData is not { } found)
        {
            SetCardUnCollect();
            Draw(cardDetail.configModel, isShape: true);
            return;
        }
        if (!found.isRead)
        {
            // The entry itself is marked as read, so the new mark shows only the first time and
            // stays until ResetCard.
            found.isRead = newMark.IsOn = true;
            UI_HandBook.Instance!.onReadedCard.Raise();
        }
        this.cardDetail = cardDetail;
        var row = cardDetail.configModel;
        nameText.Words = row.name_en;
        ShowStars(row.levelStar);
        if (row.HasPreview) previewImg.Picture = row.previewSprName;
        else if (ShowsLikeness) Draw(row, isShape: false);
    }

    /// Otherwise the card shows the thing itself.
    protected virtual bool ShowsLikeness => true;

    void Draw(HandBookConfigModel row, bool isShape)
    {
        if (Portrait.Draw(previewImg.Node, row.tarBaseId, pictureSize) is not { } likeness || !isShape) return;
        // Each part keeps its own alpha, so what is translucent stays so in the shape.
        foreach (var part in likeness.GetAllBelow<Drawable>()) (part.IsSilhouette, part.Tint) = (true, shapeColor.Fade(part.Alpha));
    }

    public virtual void SetCardUnCollect()
    {
        previewImg.Picture = page.defPreSpr;
        nameText.Words = Unknown;
    }

    public virtual void ResetCard()
    {
        cardDetail = null;
        Portrait.Clear(previewImg.Node);
        (previewImg.Picture, nameText.Words, newMark.IsOn) = ("", "", false);
        ShowStars(0);
    }
}
