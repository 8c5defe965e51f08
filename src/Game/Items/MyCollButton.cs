using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A thing of the room that is tapped: a collider is its button.
public class MyCollButton : BasicEntity
{
    Collider? _this_Coll2D;
    bool _isBusy;

    public bool canClick = true;
    public bool ignoreUI;
    public bool clickPlaySound = true;
    /// Units between press and release that still make a click; so many hundreds of pixels on the screen too.
    public float canClickDis = 0.3f;

    public Action? OnMouseDown_, OnMouseUp_, OnMouseClick;

    public int FingerID { get; internal set; } = -1;
    public Vector3 clickPos_W { get; private set; }
    public Vector2 mouseDownPos_W { get; internal set; }
    public Vector2 mouseUpPos_W { get; internal set; }
    public Vector2 mouseDownPos { get; internal set; }
    public Vector2 mouseUpPos { get; internal set; }

    public virtual Collider? this_Coll2D { get => _this_Coll2D ??= Node.Get<Collider>(); set => _this_Coll2D = value; }

    public override void InitAll()
    {
        base.InitAll();
        this_Coll2D ??= Node.Add<BoxCollider>();
        OnMouseDown_ += MouseDown;
        OnMouseUp_ += MouseUp;
    }

    public override void OnDele()
    {
        base.OnDele();
        OnMouseDown_ = OnMouseUp_ = OnMouseClick = null;
    }

    protected virtual void MouseDown() { }
    protected virtual void MouseUp() => DecMouseClick();

    protected virtual void DecMouseClick()
    {
        if (!canClick || Vector2.Distance(mouseDownPos_W, mouseUpPos_W) >= canClickDis || Vector2.Distance(mouseDownPos, mouseUpPos) >= canClickDis * 100) return;
        clickPos_W = mouseUpPos_W.At(0);
        if (clickPlaySound) PlayTapSound();
        OnMouseClick.Raise();
    }

    /// A thing that can be taken has a sound of its own, and was heard already if the finger has moved it.
    void PlayTapSound()
    {
        if (Node.Get<TouchItem>() is not { } thing) DontDestory.Instance.PlayClickSound();
        else if (!thing.touchOn) thing.PlayTouchSound();
    }

    /// Until its answer has ended it does not click, yet it still keeps the finger from what lies behind it.
    public void SetBusy(bool isBusy) => canClick = !(_isBusy = isBusy);

    public virtual bool CanClick() => canClick || _isBusy;
    public virtual bool IsHitUI(Vector2 screenPos) => !ignoreUI && DontDestory.IsPointerHitUI(screenPos);
}
