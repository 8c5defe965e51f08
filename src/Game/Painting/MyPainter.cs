using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A surface that is drawn on with a brush.
public interface IPainter
{
    /// A finger wants to draw and has no brush.
    Action? onPressWithoutBrush { get; set; }

    Collider? this_Coll2D { get; }
    /// The finger that draws, -1 = none.
    int FingerID { get; }

    /// None = nobody can draw.
    void TakeBrush(Brush? brush);
    /// A finger that is down already draws from now on.
    void TakeFinger(int finger);
    /// What a brush that draws no lines leaves where it is let go.
    void Dab(Vector3 place) { }
    void Clean();
}

/// A drawing board with its brushes.
public class MyPainter : Component
{
    public IPainter Paint => field ??= Node.GetBelow<IPainter>()!;
    public List<Brush> brushes { get; } = [];

    protected override void OnFirstFrame() => Paint.onPressWithoutBrush += () => brushes.ForEach(brush => brush.Offer());

    public void ChooseBrush(Brush choosedBrush, bool canPaint)
    {
        foreach (var brush in brushes) brush.SetChoose(brush == choosedBrush && canPaint);
        Paint.TakeBrush(canPaint ? choosedBrush : null);
    }
}

/// One brush. The chosen one stands higher and glitters; tapped again it is put away, but not by a quick second tap.
[NeedsChild("ps")]
public class Brush : MyCollButton
{
    const float Higher = 0.2f, HopTime = 0.15f;

    public float brushSize = 0.1f;
    public Color color = Color.White;

    MyPainter myPainter = null!;
    Node ps = null!;
    Vector3 startLocalPos;
    QuickTaps _taps;

    public virtual bool DrawsLines => true;

    /// One that is chosen from the start is in use at once.
    public bool isChoosed;

    public Brush() => clickPlaySound = false;

    protected override void OnFirstFrame()
    {
        (myPainter, ps, startLocalPos) = (Node.GetAbove<MyPainter>()!, Node.Child("ps")!, Node.LocalPosition);
        myPainter.brushes.Add(this);
        OnMouseClick += Tap;
        Node.Add(new BrushGrip(this, myPainter.Paint));
        if (isChoosed) myPainter.ChooseBrush(this, true);
    }

    void Tap()
    {
        if (!_taps.GoOn() || !isChoosed) Choose(!isChoosed);
    }

    public void Choose(bool canPaint)
    {
        AudioManager.Instance.PlaySound(SoundType.selePen);
        myPainter.ChooseBrush(this, canPaint);
    }

    public void SetChoose(bool choosed)
    {
        isChoosed = ps.IsOn = choosed;
        Node.KillTweens();
        Node.LocalPosition = startLocalPos + new Vector3(0, choosed ? Higher : 0, 0);
    }

    /// Somebody wants to draw, and has no brush.
    public void Offer()
    {
        SetChoose(false);
        Node.LocalMoveYTo(startLocalPos.Y + Higher, HopTime).Loop(4, LoopKind.ThereAndBack);
    }
}

/// A finger that drags a tool from its place uses it as soon as it comes to the surface. The view stands still.
abstract class ToolGrip : TouchItem
{
    readonly MyCollButton _tool;

    protected ToolGrip(MyCollButton tool, IPainter surface) => (_tool, Surface, canMove, touchDownSoundType) = (tool, surface, true, SoundType.none);

    protected IPainter Surface { get; }

    /// Farther away than a tap.
    protected bool IsOverSurface => Surface.this_Coll2D?.Contains(touchPos_W.Flat()) == true && Vector2.Distance(startTouchPos_W.Flat(), touchPos_W.Flat()) >= _tool.canClickDis;

    public override void OnTouchDragMoving(Vector3 posW) { }
}

sealed class BrushGrip : ToolGrip
{
    readonly Brush _brush;

    public BrushGrip(Brush brush, IPainter surface) : base(brush, surface)
    {
        _brush = brush;
        MyOnTouchUp += () => { if (_brush.isChoosed && IsOverSurface) surface.Dab(touchPos_W); };
    }

    /// While another finger draws, it waits its turn.
    public override void OnTouchDrag()
    {
        if (!IsOverSurface || Surface.FingerID >= 0) return;
        if (!_brush.isChoosed) _brush.Choose(true);
        if (!_brush.DrawsLines) return;
        var finger = FingerID;
        TouchFrame.Instance.RemoveTouchItem_Up(this, false);
        Surface.TakeFinger(finger);
    }
}
