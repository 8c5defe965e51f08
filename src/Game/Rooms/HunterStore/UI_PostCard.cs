using Mossmere.Stage;

namespace Mossmere.Game;

/// The table on which a postcard is made: pictures to choose from, stickers, and pens to paint over all that.
[NeedsChild("card/board"), NeedsChild("card/picCam"), NeedsChild("penPanel"), NeedsChild("tagPanel"), NeedsChild("confirmBtn"), NeedsChild("backBtn")]
public sealed class UI_PostCard : UIBase
{
    /// No camera on the screen shows it.
    const int PhotoLayer = 6;

    public HB_PaintImg paintImg = null!;

    Action<LivePicture>? onTakePic;
    IDisposable? _pending;
    Camera picCam = null!;
    Frame board = null!;

    /// The card without what is painted over it.
    public Node cardTf { get; private set; } = null!;
    public Bounds Board => board.Bounds;

    public override void InitAll()
    {
        base.InitAll();
        cardTf = panelTf.Child("card")!;
        (board, picCam) = (cardTf.Part<Frame>("board"), cardTf.Part<Camera>("picCam"));
        FindButton("backBtn", ClosePanel);
        FindButton("confirmBtn", ConfirmCard);
        panelTf.Part<PenPanel>("penPanel").Init();
        PaintFrom(cardTf.Part<TouchArea>("board"), panelTf.Part<PenPanel>("penPanel"));
        panelTf.Part<HS_PC_TagPanel>("tagPanel").Init(this);
    }

    /// A finger paints without a pen, too: the card passes it on to the sheet above, which lets fingers through until a pen is tapped.
    void PaintFrom(TouchArea card, PenPanel pens)
    {
        card.Down += finger => Interface.Send(paintImg.Node, sheet => sheet.Down, finger);
        card.Drag += finger =>
        {
            pens.TakeAny();
            Interface.Send(paintImg.Node, sheet => sheet.Drag, finger);
        };
        card.Up += finger => Interface.Send(paintImg.Node, sheet => sheet.Up, finger);
    }

    /// With whoever takes the finished picture.
    public override void Show(object[] args)
    {
        base.Show(args);
        onTakePic = args.FirstOrDefault() as Action<LivePicture>;
        _pending = FinishNow.Register(CloseThis);
    }

    /// Whoever leaves in the middle of it, in whatever way, has the card, too. The next one begins anew.
    public override void Hide()
    {
        _pending?.Dispose();
        if (onTakePic is not null && !IsBlank) ConfirmCard();
        SpawnManager.Instance.MyDestory(this, true);
    }

    bool IsBlank => paintImg.drawingTexture.IsClear && !cardTf.GetAllBelow<HS_PC_CardSticker>().Exists(sticker => sticker.IsOnCard);

    public void ClosePanel() => CloseThis();

    public void ConfirmCard()
    {
        MyAnalytics.LogEvent("制作明信片的次数");
        var (picture, taken) = (TakePicture(), onTakePic);
        MergeTexture(picture, paintImg.drawingTexture);
        onTakePic = null;
        ClosePanel();
        taken.Raise(picture);
    }

    LivePicture TakePicture()
    {
        var (layer, drawing) = (cardTf.Layer, paintImg.drawingTexture);
        cardTf.SetLayerOfAll(PhotoLayer);
        (picCam.LayerMask, picCam.HalfHeight) = (1 << PhotoLayer, Board.Extents.Y);
        var picture = LivePicture.Of(picCam, drawing.Width, drawing.Height, new(0.5f, 0));
        cardTf.SetLayerOfAll(layer);
        return picture;
    }

    /// Paints the one over the other, of the same size, as far as there is card below.
    public static void MergeTexture(LivePicture card, LivePicture drawing)
    {
        for (var y = 0; y < card.Height; y++)
        {
            var below = card.Row(y);
            var above = drawing.Row(y);
            for (var x = 0; x < below.Length; x++)
            {
                var (paint, paper) = (above[x], below[x]);
                byte Mix(byte over, byte under) => (byte)((over * paint.A + under * (255 - paint.A) + 127) / 255);
                if (paint.A > 0) below[x] = new(Mix(paint.R, paper.R), Mix(paint.G, paper.G), Mix(paint.B, paper.B), paper.A);
            }
        }
        card.Change(0, 0, card.Width, card.Height);
    }
}
