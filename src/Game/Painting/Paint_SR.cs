using Mossmere.Stage;

namespace Mossmere.Game;

/// A sheet whose brushes paint in many ways.
public sealed class Paint_SR : Paint
{
    /// Takes on the colour in use.
    public Sprite? colorImg;

    protected override void Use(Brush brush)
    {
        SetBrushSize((int)(brush.brushSize * texWidth / this_Coll2D!.Bounds.Size.X));
        SetDrawMode(((Brush_SR)brush).drawMode);
        if (drawMode != DrawMode.Default) return;
        SetPaintColor(brush.color);
        colorImg?.Tint = brush.color;
    }
}

/// Half its width is told in units of the room. Only a plain brush has a colour of its own; the others use that of the last one.
public sealed class Brush_SR : Brush
{
    public DrawMode drawMode;

    public override bool DrawsLines => drawMode is not (DrawMode.FloodFill or DrawMode.CustomBrush);
}

/// A drawing board that keeps what is painted on it.
public sealed class MyPainter_SR : MyPainter
{
    /// Its name in the data folder.
    public string file = "";

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        Sheet.Node.IsOn = false;
        Run(PaintingFile.Bring(file, painting =>
        {
            Sheet.Node.IsOn = true;
            if (painting is not null) Sheet.SetPainting(painting);
            EventManager.Instance.Register(EventID.SaveRoomData_Before, Save);
        }));
    }

    public Paint_SR Sheet => (Paint_SR)Paint;

    void Save() => PaintingFile.Write(file, Sheet.drawingTexture);
}

/// A button that takes back what was done last on the sheet to which it belongs. Quick taps after the first do not take back more, calm ones do.
[NeedsComponent(typeof(MyCollButton))]
public sealed class UndoStroke : Component
{
    const float Calm = 0.3f;

    QuickTaps _taps;

    protected override void OnFirstFrame()
    {
        var sheet = Node.GetAbove<MyPainter_SR>()!.Sheet;
        Node.Get<MyCollButton>()!.OnMouseClick += () =>
        {
            if (!_taps.GoOn(Calm)) sheet.DoUndo();
        };
    }
}
