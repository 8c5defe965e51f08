/*
 * Lets a found piece be dragged from the tray to its shape on the room's page. A touch lifts the
 * piece to the front, and letting go either places it or sends it back to its rest. Placing marks
 * the saved data first and then plays a sequence, whose end colours the shape, tells the tray
 * through onFinAPuzzle and removes the piece.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A found piece, to be dragged onto its shape.
public sealed class HB_RoomPuzzleItem : TouchItem
{
    /// Units within which it finds its place, and pixels that a finger needs at least.
    const float Near = 1, LeastSize = 100;
    const int HeldOrder = 100;

    Sprite SR = null!;
    Tween? scaleTween, moveTween;
    HB_RoomBan roomBan = null!;
    HBPuzzleDetail puzzleDetail = null!;

    Sprite Shape => puzzleDetail.puzzleConfig.tarPuzzleSR;
    Vector3 Rest => puzzleDetail.puzzleConfig.defLPos;

    /// It lies on the open book.
    public override bool IsHitUI(Vector2 screenPos) => roomBan.penPanel.IsPainting;

    public void Init(HB_RoomBan ban, HBPuzzleDetail detail)
    {
        (roomBan, puzzleDetail, SR, canMove) = (ban, detail, Node.Get<Sprite>()!, true);
        MyOnTouchDown += TouchDown;
        MyOnTouchUp += TouchUp;
        var (box, scale) = (Node.Get<BoxCollider>()!, detail.puzzleConfig.defScale);
        // The box is scaled along with the node, so at a scale of 0.5 it has to be 200 wide to
        // offer a finger 100.
        box.Size = Vector2.Max(box.Size, new(LeastSize / scale));
        Node.LocalScale = new(scale);
        SR.Tint = Color.White;
        LieDown();
        // Set before the event is raised, because the bookmarks count the unread pieces again when
        // they hear it.
        detail.collectData.isRead = true;
        UI_HandBook.Instance!.onReadedCard.Raise();
    }

    void LieDown()
    {
        Node.SetLocalPosZ(Rest.Z);
        // Rest.Z falls by 0.01 for each piece, so -0.03 gives order 3, and later pieces lie in
        // front of earlier ones.
        SR.Order = (int)MathF.Round(Rest.Z * -100);
    }

    void TouchDown()
    {
        scaleTween?.Kill();
        // A piece caught on its way back would otherwise still be pulled towards its rest.
        moveTween?.Kill();
        SR.Order = HeldOrder;
        offset = pos.Flat() - startTouchPos_W.Flat();
        scaleTween = Node.ScaleTo(1.1f, 0.2f);
    }

    void TouchUp()
    {
        scaleTween?.Kill();
        if (Vector2.Distance(pos.Flat(), Shape.Node.Position.Flat()) < Near) Place();
        else
        {
            scaleTween = Node.ScaleTo(puzzleDetail.puzzleConfig.defScale, 0.1f);
            LieDown();
            moveTween = Node.LocalMoveTo(Rest, 0.5f);
        }
    }

    /// It counts at once, whatever becomes of the motion.
    void Place()
    {
        puzzleDetail.collectData.isFinPuzzle = true;
        SetCanTouch(false);
        // Under the shape, local position zero is the shape's own spot and local scale 1 is its
        // size, which the sequence below ends on.
        Node.SetParent(Shape.Node);
        Tweens.Sequence(this)
            .Append(Node.LocalMoveTo(default, 0.25f).OnComplete(Cheer))
            .Append(Node.ScaleTo(0.8f, 0.3f).With(Ease.InQuad))
            .Append(Node.ScaleTo(1, 0.2f).With(Ease.OutQuad))
            .OnComplete(Finish);
    }

    void Cheer()
    {
        AudioManager.Instance.PlaySound(SoundType.HB_puzzlePutRight);
        SR.Order = 1;
        if (SpawnManager.Instance.CreatEffect(EffectBaseIdType.unlockStar, Shape.Node.Parent, SR.Bounds.Centre.At(pos.Z)) is not { entityBase: Effect stars }) return;
        stars.localScale = new(100);
        stars.Node.SetLayerOfAll(SceneProperty.UiLayer);
        stars.onCollect += () => stars.Node.SetLayerOfAll(0);
    }

    void Finish()
    {
        // Coloured before the piece goes, so that no dark shape shows in between.
        Shape.Tint = Color.White;
        roomBan.onFinAPuzzle.Raise(this);
        Node.Remove();
    }
}
