using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A board of a room that a finger draws lines on. They stay until somebody cleans it; nothing is saved.
public class Paint_LineRenderer : MyCollButton, IPainter
{
    const float Nearest = 0.01f;

    public bool canDraw = true;
    public float brushSize = 0.1f;
    public Color choosedColor = Color.White;
    public SoundType[] sounds = [];
    /// Of the latest line; each lies over the one before.
    public int sortingOrder;

    public Action? onPressWithoutBrush { get; set; }

    Line? ren;
    int audioId;
    /// A finger draws, and the view stands still.
    bool _isDrawing;

    protected override void OnFirstFrame() => clickPlaySound = false;

    /// A new stroke begins, goes on to a point of the screen, and ends with the finger.
    protected virtual void OnStroke() { }
    protected virtual void OnPoint(Vector2 screen) { }
    protected virtual void OnStrokeDone() { }

    protected override void MouseDown()
    {
        if (!canDraw)
        {
            onPressWithoutBrush.Raise();
            return;
        }
        EndStroke();
        _isDrawing = true;
        MoveCam.Instance.SetCanUse(false);
        if (sounds.Length > 0) audioId = AudioManager.Instance.PlaySound(Chance.AnyOf(sounds), loop: true);
        NewLine(mouseDownPos_W);
        OnStroke();
    }

    void NewLine(Vector2 first)
    {
        ren = new Node("line", Node).Add<Line>();
        (ren.InWorld, ren.Order, ren.Width) = (true, ++sortingOrder, brushSize);
        ren.Start = ren.End = choosedColor;
        ren.Points.Add(first);
    }

    protected override void OnFrame()
    {
        if (!_isDrawing) return;
        if (FingerID < 0) EndStroke();
        else if (Fingers.Find(FingerID) is { IsDown: true, HasMoved: true } finger) DrawTo(finger.Point);
    }

    void EndStroke()
    {
        if (!_isDrawing) return;
        (_isDrawing, ren) = (false, null);
        AudioManager.Instance.StopSound(audioId);
        MoveCam.Instance.SetCanUse(true);
    }

    /// Beside the board the line ends; back on it, it is a new line of the same stroke.
    void DrawTo(Vector2 screen)
    {
        var point = Camera.Main.ScreenToWorld(screen);
        if (!this_Coll2D!.Contains(point)) ren = null;
        else if (ren is null) NewLine(point);
        else if (Vector2.Distance(point, ren.Points[^1]) > Nearest)
        {
            ren.Points.Add(point);
            OnPoint(screen);
        }
    }

    protected override void MouseUp()
    {
        if (!_isDrawing) return;
        DrawTo(mouseUpPos);
        EndStroke();
        OnStrokeDone();
    }

    /// A finger that goes on drawing begins a new line.
    public virtual void CleanAllLine()
    {
        ren = null;
        foreach (var line in Node.GetAllBelow<Line>(inactiveToo: true)) line.Node.Remove();
        AudioManager.Instance.PlaySound(SoundType.blackboardEraser);
    }

    void IPainter.Clean() => CleanAllLine();

    /// It may be put away in the middle of a stroke.
    public void TakeBrush(Brush? brush)
    {
        canDraw = brush is not null;
        if (brush is null) EndStroke();
        else (brushSize, choosedColor) = (brush.brushSize, brush.color);
    }

    public void TakeFinger(int finger) => TouchFrame.Instance.AddCollBtn_Down(this, finger);

    protected override void OnDisabled() => EndStroke();
}
