using Mossmere.Stage;

namespace Mossmere.Game;

/// The tray with the brushes of a drawing board.
public sealed class CA_GuessPaint : Component
{
    public CA_GuessPaint_LineRender Paint_lineRender => field ??= Node.GetBelow<CA_GuessPaint_LineRender>()!;
    public List<CA_GuessPaint_Brush> brushes { get; } = [];

    protected override void OnFirstFrame() => Paint_lineRender.onPressWithoutBrush += () => brushes.ForEach(brush => brush.Offer());

    public void ChooseBrush(CA_GuessPaint_Brush choosedBrush, bool canPaint)
    {
        foreach (var brush in brushes) brush.SetChoose(false);
        Paint_lineRender.SetCanDraw(canPaint);
        if (!canPaint) return;
        choosedBrush.SetChoose(true);
        (Paint_lineRender.brushSize, Paint_lineRender.choosedColor) = (choosedBrush.brushSize, choosedBrush.color);
    }
}

/// One brush. The chosen one stands higher and glitters; tapped again it is put away.
[NeedsChild("ps")]
public sealed class CA_GuessPaint_Brush : MyCollButton
{
    const float Higher = 0.2f, HopTime = 0.15f;

    public float brushSize = 0.1f;
    public Color color = Color.White;

    CA_GuessPaint myPainter = null!;
    Node ps = null!;
    System.Numerics.Vector3 startLocalPos;

    public bool isChoosed { get; private set; }

    protected override void OnFirstFrame()
    {
        (myPainter, ps, startLocalPos) = (Node.GetAbove<CA_GuessPaint>()!, Node.Child("ps")!, Node.LocalPosition);
        myPainter.brushes.Add(this);
        OnMouseClick += () => myPainter.ChooseBrush(this, !isChoosed);
    }

    public void SetChoose(bool choosed)
    {
        isChoosed = ps.IsOn = choosed;
        Node.KillTweens();
        Node.LocalPosition = startLocalPos + new System.Numerics.Vector3(0, choosed ? Higher : 0, 0);
    }

    /// Somebody wants to draw, and has no brush.
    public void Offer()
    {
        SetChoose(false);
        Node.LocalMoveYTo(startLocalPos.Y + Higher, HopTime).Loop(4, LoopKind.ThereAndBack);
    }
}
