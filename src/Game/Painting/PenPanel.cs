using Mossmere.Stage;

namespace Mossmere.Game;

/// Pens and a wheel of colours for painting on a sheet. Without a pen in hand nothing is painted.
public sealed class PenPanel : Component
{
    public PickColorRing pickColorRing = null!;
    /// The bar behind which the pens stand.
    public Node banTf = null!;
    public HB_PaintImg imgPaint = null!;

    List<PP_Pen> pens = [];
    Routine? _coming;
    QuickTaps _taps;

    public PP_Pen? selePen { get; private set; }
    /// Every finger on the page paints.
    public bool IsPainting => selePen is not null && Node.IsActive;

    public void Init()
    {
        pens = banTf.GetAllBelow<PP_Pen>(inactiveToo: true);
        pickColorRing.onSeleSector += OnSeleSector;
        foreach (var pen in pens)
        {
            pen.onPenClick += OnPenClick;
            pen.Init();
        }
        pickColorRing.Init();
        imgPaint.SetCanDraw(false);
        if (Node.IsActive) StirPens();
    }

    protected override void OnEnabled() => StirPens();

    /// Whoever wants to paint with a bare finger sees what to take first.
    void StirPens()
    {
        if (selePen is not null) return;
        foreach (var (i, pen) in pens.Index()) pen.Stir(0.4f + 0.12f * i);
    }

    public void OnSeleSector(PCR_ColorSector sector)
    {
        foreach (var pen in pens) pen.SetPenColor(sector.GetColor());
        if (selePen is not null) Take(selePen);
    }

    /// A later tap puts it away, a quick second one does not.
    public void OnPenClick(PP_Pen pen)
    {
        if (_taps.GoOn() && pen == selePen) return;
        selePen = selePen == pen ? null : pen;
        foreach (var one in pens) one.SetPenSele(one == selePen);
        imgPaint.SetCanDraw(selePen is not null);
        if (selePen is null) return;
        AudioManager.Instance.PlaySound(SoundType.selePen);
        Take(selePen);
    }

    /// For a finger that paints without a pen, the first one. Until a pen is tapped, fingers still reach what lies below the sheet.
    public void TakeAny()
    {
        if (selePen is not null) return;
        OnPenClick(pens[0]);
        imgPaint.Node.Get<TouchArea>()!.IsOn = false;
    }

    void Take(PP_Pen pen)
    {
        imgPaint.SetPaintColor(pen.penColor);
        imgPaint.SetBrushSize(pen.brushSize);
    }

    /// Under a name in the data folder.
    public void SaveImage(string path)
    {
        if (imgPaint.Node.IsOn) PaintingFile.Write(path, imgPaint.drawingTexture);
    }

    /// Without such a picture the sheet is empty. A stroke that is being painted ends, and none begins before the picture has come.
    public void LoadImage(string path)
    {
        _coming?.Stop();
        imgPaint.ClearImage();
        imgPaint.Node.IsOn = false;
        _coming = Run(PaintingFile.Bring(path, painting =>
        {
            imgPaint.Node.IsOn = true;
            if (painting is not null) imgPaint.SetCanvasImage(painting);
        }));
    }
}
