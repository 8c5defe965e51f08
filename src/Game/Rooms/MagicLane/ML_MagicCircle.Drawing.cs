using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// How its figures are drawn: line by line, each between two points.
public sealed partial class ML_MagicCircle
{
    /// An undirected line between two points.
    public record struct Int2(int a, int b)
    {
        public readonly bool IsLike(Int2 other) => this == other || a == other.b && b == other.a;
    }

    const float BrushSize = 0.1f, FadeTime = 2;
    const int LineOrder = 5, HintFrom = 4, HintTo = 1;

    public Color color_Inside = Color.White;

    Line? line_Inside;
    bool canDraw;
    int nowPointID = -1;

    readonly List<Line> allLines = [];
    readonly List<Int2> allPointsID = [];

    /// While the wheel is awake its points keep a finger also when nobody can draw: the view stands still.
    void SetCanDraw(bool canDraw)
    {
        this.canDraw = canDraw;
        foreach (var point in mcPoints)
        {
            point.SetCanTouch(canDraw || lit.IsOn);
            TouchFrame.Instance.RemoveTouchItem_Up(point, true);
        }
    }

    /// The first of the other points that the finger has reached and a line may still lead to.
    public MC_Point? Reached(MC_Point from, Vector3 finger) => line_Inside is null ? null
        : mcPoints.Find(point => point != from && point.this_Coll2D!.Bounds.Contains(finger.Flat()) && CanAddPointID(point));

    bool CanAddPointID(MC_Point point) => nowPointID < 0 || !allPointsID.Exists(new Int2(nowPointID, point.id).IsLike);

    public void BeginLine(MC_Point point)
    {
        if (!canDraw) return;
        nowPointID = point.id;
        line_Inside = NewLine(point.Node.LocalPosition.Flat());
        oreVessels[point.id].SelectScaleAnim();
        foreach (var other in mcPoints) other.SetCanTouch(other == point);
        Follow(point.touchPos_W);
        dragEffect.IsOn = true;
    }

    Line NewLine(Vector2 start)
    {
        var line = new Node("Line_Inside", linePar).Add<Line>();
        (line.Points, line.Width, line.Start, line.End, line.Order) = ([start, start], BrushSize, color_Inside, color_Inside, LineOrder);
        allLines.Add(line);
        return line;
    }

    public void Follow(Vector3 finger)
    {
        line_Inside?.Points[1] = linePar.ToLocal(finger).Flat();
        dragEffect.Position = finger with { Z = dragEffect.Position.Z };
    }

    /// True = the drawing has ended, well or not.
    public bool FinALine(MC_Point point)
    {
        oreVessels[point.id].SelectScaleAnim();
        line_Inside?.Points[1] = point.Node.LocalPosition.Flat();
        line_Inside = null;
        allPointsID.Add(new(nowPointID, point.id));
        nowPointID = -1;
        if (!circleDataList.Exists(IsPartOf)) Fail();
        else if (circleDataList.Find(figure => figure.circlePoints.Count == allPointsID.Count && IsPartOf(figure)) is { } figure) Succeed(figure);
        else return false;
        return true;
    }

    bool IsPartOf(ML_MagicCircleData figure) => allPointsID.TrueForAll(line => figure.circlePoints.Exists(line.IsLike));

    void Fail()
    {
        MyAnalytics.LogEvent("魔法阵画图的次数");
        AudioManager.Instance.PlaySound(SoundType.magicCircleDrawWrong);
        SetCanDraw(false);
        DestroyAllLine();
        SetCanDraw(true);
    }

    void Succeed(ML_MagicCircleData figure)
    {
        MyAnalytics.LogEvent("魔法阵画图的次数");
        AudioManager.Instance.PlaySound(SoundType.magicCircleDrawRight);
        SetCanDraw(false);
        CreateStuff(figure);
    }

    /// The finger was lifted, or goes on from the point it has reached.
    public void EndLine(bool isContact)
    {
        if (!isContact) RemoveNowLine();
        dragEffect.IsOn = false;
        if (canDraw) foreach (var point in mcPoints) point.SetCanTouch(true);
    }

    void RemoveNowLine()
    {
        nowPointID = -1;
        if (line_Inside is not { } line) return;
        line_Inside = null;
        allLines.Remove(line);
        line.Node.Remove();
    }

    void DestroyAllLine()
    {
        foreach (var line in allLines) line.Node.Remove();
        allLines.Clear();
        allPointsID.Clear();
        (line_Inside, nowPointID) = (null, -1);
    }

    void FadeHideAllLineAnim(Action done)
    {
        SetCanDraw(false);
        foreach (var line in allLines) line.FadeTo(0, FadeTime);
        Tweens.Delay(Node, FadeTime, done);
    }

    /// Shown once in a child's life.
    void HintDrawLine()
    {
        SetCanDraw(false);
        var (from, to) = (mcPoints[HintFrom].Node.LocalPosition, mcPoints[HintTo].Node.LocalPosition);
        var line = NewLine(from.Flat());
        Tweens.Value(line, () => line.Points[1].At(0), end => line.Points[1] = end.Flat(), to, 1).With(Ease.Linear).After(1).OnComplete(() => FadeHideAllLineAnim(() =>
        {
            hintDrawLine = false;
            DestroyAllLine();
            SetCanDraw(true);
        }));
    }
}

/// A point of the wheel. It stays where it is; a finger that holds it draws.
public sealed class MC_Point : TouchItem
{
    public int id;

    ML_MagicCircle magicCircle = null!;
    /// The finger has reached another point.
    bool isContact;

    public MC_Point() => canMove = true;

    public void Init(ML_MagicCircle magicCircle)
    {
        this.magicCircle = magicCircle;
        MyOnTouchDown += () => magicCircle.BeginLine(this);
        MyOnTouchUp += TouchUp;
    }

    void TouchUp()
    {
        var wasContact = isContact;
        isContact = false;
        magicCircle.EndLine(wasContact);
    }

    public override void OnTouchDragMoving(Vector3 posW) { }

    public override void OnTouchDrag()
    {
        base.OnTouchDrag();
        if (magicCircle.Reached(this, touchPos_W) is not { } next)
        {
            magicCircle.Follow(touchPos_W);
            return;
        }
        var finger = FingerID;
        isContact = true;
        if (magicCircle.FinALine(next)) return;
        TouchFrame.Instance.RemoveTouchItem_Up(this, true);
        TouchFrame.Instance.AddTouchItem_Down(next, finger);
    }
}
