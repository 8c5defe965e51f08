using Mossmere.Stage;

namespace Mossmere.Game;

/// A postcard with a picture of its own, which is kept in a file of the card's number.
[NeedsChild("owlTake")]
public sealed class HS_PostCardCard : Toys, HS_Owl.IOwlLetter
{
    /// As it is seen in the room, in pixels. The copy shown there is twice as fine.
    const int Width = 108, Height = 84;

    bool _isKept;

    public Sprite SR { get; private set; } = null!;
    /// None = a blank card.
    public LivePicture? tex2D { get; private set; }
    public Node owlTakeTf => field ??= Node.FindChild("owlTake")!;

    public override void InitAll()
    {
        base.InitAll();
        SR = Node.Get<Sprite>()!;
    }

    public void SetCardTex(LivePicture? tex2D)
    {
        (this.tex2D, _isKept) = (tex2D, false);
        SR.Live = tex2D?.Resized(2 * Width, 2 * Height);
        SR.Size = tex2D is null ? null : new(Width, Height);
    }

    public string GetImgSavePath() => $"postCard{saveEntity.id.insId}{MyConst.imageFileExtension}";

    /// A likeness in a thought bubble has no file: numbers are used again, and it would show an old card.
    public override void Init_DoneData()
    {
        base.Init_DoneData();
        if (saveEntity.canBeSaved) Run(PaintingFile.Bring(GetImgSavePath(), Show, new(0.5f, 0)));
    }

    /// A new card has one by now. The file may be that of a card that had its number before.
    void Show(LivePicture? painting)
    {
        if (painting is null || tex2D is not null) return;
        SetCardTex(painting);
        _isKept = true;
    }

    /// Wherever it is: it may travel with the child.
    public override void SaveRoomData_Before()
    {
        base.SaveRoomData_Before();
        if (tex2D is null || _isKept || !saveEntity.canBeSaved) return;
        PaintingFile.Write(GetImgSavePath(), tex2D);
        _isKept = true;
    }

    public override void OnCollect()
    {
        base.OnCollect();
        SetCardTex(null);
    }
}
