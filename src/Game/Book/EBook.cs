using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Turns the sheets of an open book, by themselves or by a finger that pulls a corner. Its place is the foot of the spine, around which they turn.
/// It only moves empty sheets; whoever hears onFlipFin fills the pages.
public sealed class EBook : TouchArea
{
    const float TurnTime = 0.6f, RestTime = 0.3f;
    /// Let go below this angle, a sheet falls back.
    const float FallsBack = 40;

    /// Where a finger can take hold.
    public Frame? rightCorner, leftCorner;
    /// While it paints, fingers turn no page.
    public PenPanel? penPanel;
    /// The sheet that turns from right to left, and the page that comes to light below it; what they show stands in them.
    public Node? r2lMask, r2lPic, rMask, rPic;
    /// The same from left to right.
    public Node? l2rMask, l2rPic, lMask, lPic;

    bool isFlipping, canTouch = true, l2r;
    int fingerId, addPageIndex;
    float currentAngle;

    /// How many pages on, at the end of every turn; 0 when the sheet fell back.
    public Action<int>? onFlipFin;

    public EBook()
    {
        Down += Take;
        Drag += Pull;
        Up += LetGo;
    }

    protected override void OnCreated() => HideSheets();

    /// The turn that is under way changes no page any more.
    public void ForgetTurn()
    {
        if (isFlipping && canTouch) Slide(currentAngle, 0, RestTime);
        addPageIndex = 0;
    }

    /// A page on or back by itself.
    public void DoFlip(int offset)
    {
        if (!canTouch || isFlipping) return;
        Prepare(offset < 0);
        Slide(0, offset, TurnTime);
    }

    void Prepare(bool backwards)
    {
        (l2r, currentAngle) = (backwards, 0);
        SetAngle(0);
        (backwards ? l2rMask! : r2lMask!).Parent!.IsOn = true;
    }

    void HideSheets() => r2lMask!.Parent!.IsOn = l2rMask!.Parent!.IsOn = false;

    /// The fold lies at half the angle of the sheet's edge. Backwards angles are below 0.
    void SetAngle(float angle)
    {
        currentAngle = angle;
        var (sheet, picture, below, page) = l2r ? (l2rMask!, l2rPic!, lMask!, lPic!) : (r2lMask!, r2lPic!, rMask!, rPic!);
        sheet.Turn = angle / 2;
        picture.Turn = angle - 180;
        below.Turn = angle / 2 + (l2r ? 90 : -90);
        page.Turn = 0;
    }

    void Slide(float from, int pages, float seconds)
    {
        (canTouch, addPageIndex) = (false, pages);
        AudioManager.Instance.PlaySound(SoundType.flipPage);
        SetAngle(from);
        Tweens.Value(this, () => currentAngle, SetAngle, Math.Sign(pages) * 180, seconds).With(Ease.Linear).OnComplete(EndTurn);
    }

    void EndTurn()
    {
        HideSheets();
        (canTouch, isFlipping) = (true, false);
        onFlipFin.Raise(addPageIndex);
        addPageIndex = 0;
    }

    Vector2 Local(Pointer pointer) => Node.ToLocal(pointer.Camera.ScreenToWorld(pointer.Point).At(0)).Flat();

    static bool Holds(Frame corner, Vector2 point) => corner.Local.Contains((point - corner.Node.LocalPosition.Flat()) / corner.Node.LocalScale.Flat());

    void Take(Pointer pointer)
    {
        var point = Local(pointer);
        if (!canTouch || isFlipping || penPanel!.IsPainting || !Holds(leftCorner!, point) && !Holds(rightCorner!, point)) return;
        (isFlipping, fingerId) = (true, pointer.Finger);
        Prepare(Holds(leftCorner!, point));
    }

    void Pull(Pointer pointer)
    {
        if (isFlipping && canTouch && pointer.Finger == fingerId) SetAngle(AngleOf(Local(pointer)));
    }

    /// The sheet's edge points at the finger. Below the book it lies flat on the side where the finger is.
    float AngleOf(Vector2 point)
    {
        var angle = float.RadiansToDegrees(MathF.Atan2(MathF.Max(0, point.Y), point.X));
        return l2r ? angle - 180 : angle;
    }

    void LetGo(Pointer pointer)
    {
        if (!isFlipping || !canTouch || pointer.Finger != fingerId) return;
        Slide(currentAngle, MathF.Abs(currentAngle) < FallsBack ? 0 : l2r ? -1 : 1, RestTime);
    }
}
