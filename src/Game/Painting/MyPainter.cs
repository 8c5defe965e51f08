using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A surface that is drawn on with a brush.
public interface IPainter
{
    /// A finger wants to draw and has no brush.
    Action? onPressWithoutBrush { get; set; }

    /// None = nobody can draw.
    void TakeBrush(Brush? brush);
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

/// One brush. The chosen one stands higher and glitters; tapped again it is put away.
[NeedsChild("ps")]
public class Brush : MyCollButton
{
    const float Higher = 0.2f, HopTime = 0.15f;

    public float brushSize = 0.1f;
    public Color color = Color.White;

    MyPainter myPainter = null!;
    Node ps = null!;
    Vector3 startLocalPos;

    /// One that is chosen from the start is in use at once.
    public bool isChoosed;

    public Brush() => clickPlaySound = false;

    protected override void OnFirstFrame()
    {
        (myPainter, ps, startLocalPos) = (Node.GetAbove<MyPainter>()!, Node.Child("ps")!, Node.LocalPosition);
        myPainter.brushes.Add(this);
        OnMouseClick += () =>
        {
            AudioManager.Instance.PlaySound(SoundType.selePen);
            myPainter.ChooseBrush(this, !isChoosed);
        };
        if (isChoosed) myPainter.ChooseBrush(this, true);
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
