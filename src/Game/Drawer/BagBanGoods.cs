using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A thing the drawer can keep. In there a touch only makes it stir; it comes out when the finger has pulled it up by a unit.
public class BagBanGoods : Goods, IInBagBanStuff
{
    /// Pixels a finger must go up to take it out. The room's own units will not do: the view moves when the drawer opens and closes.
    const float PullOut = 100;

    InBagBanStuffData? _stuffData;

    // How it lies in the drawer at first; later its stuffData tells.
    public BagBanTitleType belongTitle = BagBanTitleType.magicProp;
    /// 0 = as large as a case can hold.
    public float inBagScale;
    public bool isAlignCenter = true;
    public int count;

    /// It was pulled out of the drawer.
    public Action? onDragOutBan;

    public BagBanGoods() => hitTitles = [_MyTitleEnum.bagBan];

    float FittingScale
    {
        get
        {
            const float width = 1.8f, height = 1.65f, largest = 1.15f;
            return size is { X: > 0, Y: > 0 } ? MathF.Min(largest, MathF.Min(width / size.X, height / size.Y)) * defScale.Y : 1;
        }
    }

    protected bool IsInTab => parentVessel is IBagBanContentVessel;
    internal bool IsPulledUp => touchPos.Y - startTouchPos.Y >= PullOut;

    public virtual InBagBanStuffData stuffData
    {
        get
        {
            _stuffData ??= new() { belongTitle = belongTitle, inBagScale = inBagScale > 0 ? inBagScale : FittingScale, isAlignCenter = isAlignCenter, count = count };
            if (_stuffData.id.baseId <= 0) _stuffData.id = saveEntity.id;
            if (_stuffData.width == 0) _stuffData.width = this_Coll2D?.Bounds.Size.X ?? 0;
            return _stuffData;
        }
        set => _stuffData = value;
    }

    public override void OnCollect()
    {
        (parentVessel as IBagBanContentVessel)?.Forget(this);
        base.OnCollect();
        _stuffData = null;
    }

    public override void TouchDown()
    {
        if (IsInTab)
        {
            BanShi.Instance.CloseBanshi_Coro();
            scaleTween = Node.ScaleTo(stuffData.inBagScale * MyConst.dragScale, 0.1f);
        }
        else base.TouchDown();
    }

    protected override void OnFirstTouch()
    {
        base.OnFirstTouch();
        if (stuffData.belongTitle == BagBanTitleType.magicProp) GameUI.Instance.ShowUI_DisallowMultiple(UIPanelEnum.UI_DisplayHandBookPiecePanel, saveEntity.id.baseId);
    }

    public override void OnTouchDrag()
    {
        if (!IsInTab) base.OnTouchDrag();
        else if (canMove) LeaveTab();
        else if (IsPulledUp) canMove = canEdgeMoveCam = true;
    }

    void LeaveTab()
    {
        AudioManager.Instance.PlaySound(SoundType.outBanshi);
        OutVessel(true);
        BanShi.Instance.StopScrolling();
        // Tools introduce themselves when they are taken up in the room: their panel would be in the way now.
        if (!stuffData.belongTitle.HasFlag(BagBanTitleType.magicProp)) NoteInBook();
        // A garment has given its finger to what it looks like outside.
        if (FingerID < 0) return;
        ThisSortingOrder = MyConst.DragAddSorting;
        Node.SetPosZ(MyGlobal.Instance.ondragZPos);
        onDragOutBan.Raise();
    }

    public override void TouchUp()
    {
        if (IsInTab) StayInTab();
        else base.TouchUp();
    }

    /// Also when it was let go just as it was about to come out: the next sideways touch must not pull it.
    protected void StayInTab()
    {
        canMove = canEdgeMoveCam = false;
        scaleTween = Node.ScaleTo(stuffData.inBagScale, 0.2f);
    }

    public override bool IsHitUI(Vector2 screenPos) =>
        IsInTab ? !ignoreUI && BanShi.IsHitOutside(screenPos) : base.IsHitUI(screenPos);

    public override void RebuildAnim()
    {
        if (!IsInTab)
        {
            base.RebuildAnim();
            return;
        }
        scaleTween = null;
        Node.LocalScale = default;
        scaleTween = Node.ScaleTo(stuffData.inBagScale, 0.5f);
    }

    public virtual void OnInBanShi() => canMove = canEdgeMoveCam = false;
    public virtual void OnOutBanShi() => canMove = canEdgeMoveCam = true;
}

public class BagBanGoodsSaveEntity(EEntityType type, IEntityBase owner) : GoodsSaveEntity(type, owner);

/// Its tab, and whether it stacks, are its kind's: only its being a favourite and the number come from here.
public class BagBanGoodsSaveData : GoodsSaveData
{
    const int MostStacked = 9999;

    public BagBanTitleType belongTitle;
    public int linkCount;

    public override void GenerateSaveDataFromEntity(BaseSaveEntity saveEntity)
    {
        base.GenerateSaveDataFromEntity(saveEntity);
        var stuff = ((IInBagBanStuff)saveEntity.entityBase).stuffData;
        (belongTitle, linkCount) = (stuff.belongTitle, stuff.count);
    }

    public override void ApplySaveDataToEntity(BaseSaveEntity saveEntity)
    {
        base.ApplySaveDataToEntity(saveEntity);
        var stuff = ((IInBagBanStuff)saveEntity.entityBase).stuffData;
        if (stuff.belongTitle.HasFlag(BagBanTitleType.like) != belongTitle.HasFlag(BagBanTitleType.like)) stuff.belongTitle ^= BagBanTitleType.like;
        if (stuff.count > 0) stuff.count = Math.Clamp(linkCount, 1, MostStacked);
    }
}
