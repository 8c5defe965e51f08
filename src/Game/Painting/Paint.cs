using Mossmere.Stage;

namespace Mossmere.Game;

/// A sheet in a room that is painted on with the brushes beside it. Meanwhile the view stands still.
public class Paint : Daubix_TouchItem, IPainter
{
    public SoundType[] sounds = [];

    int audioId;
    bool startDraw;

    public Action? onPressWithoutBrush { get; set; }

    public Paint()
    {
        MyOnTouchDown += BeginStroke;
        MyOnTouchUp += EndStroke;
    }

    /// It may be put away in the middle of a stroke.
    public void TakeBrush(Brush? brush)
    {
        canDraw = brush is not null;
        if (brush is null) EndStroke();
        else Use(brush);
    }

    public void TakeFinger(int finger) => TouchFrame.Instance.AddTouchItem_Down(this, finger);

    /// Half its width is told in pixels of the sheet.
    protected virtual void Use(Brush brush)
    {
        SetBrushSize((int)brush.brushSize);
        SetPaintColor(brush.color);
    }

    void BeginStroke()
    {
        if (!canDraw)
        {
            onPressWithoutBrush.Raise();
            return;
        }
        startDraw = true;
        MoveCam.Instance.SetCanUse(false);
        audioId = drawMode == DrawMode.Eraser ? AudioManager.Instance.PlaySound(SoundType.eraser, loop: true)
            : sounds.Length > 0 ? AudioManager.Instance.PlaySound(Chance.AnyOf(sounds), loop: true) : -1;
    }

    void EndStroke()
    {
        if (!startDraw) return;
        startDraw = false;
        AudioManager.Instance.StopSound(audioId);
        MoveCam.Instance.SetCanUse(true);
    }

    protected override void OnDisabled() => EndStroke();

    public void Clean()
    {
        ClearImage();
        AudioManager.Instance.PlaySound(SoundType.flipPage);
    }
}
