using Mossmere.Stage;

namespace Mossmere.Game;

/// A sign that turns upside down, and with it the little room in the cupboard beside it, whose door falls shut.
public sealed class ML_GravityDoorPlate : MyCollButton
{
    public Node gravityVessel = null!;
    public OpenCloseShelf doorOpenCloseShelf = null!;
    /// It stands upright.
    public bool isForward = true;

    Tween? rotateTween;

    float Angle => isForward ? 0 : 180;

    public override void InitAll()
    {
        base.InitAll();
        doorOpenCloseShelf.onOpenCloseShelf += _ => MyAnalytics.LogEvent("点击颠倒门的次数");
        OnMouseClick += OnClick;
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        Node.LocalTurn = gravityVessel.LocalTurn = Angle;
    }

    void OnClick()
    {
        AudioManager.Instance.PlaySound(SoundType.sign_69);
        isForward = !isForward;
        rotateTween?.Kill();
        rotateTween = Node.LocalTurnTo(Angle, 0.5f);
        gravityVessel.LocalTurn = Angle;
        if (doorOpenCloseShelf.isOpened) doorOpenCloseShelf.ChangeState(false, false);
    }
}

public class ML_GravityDoorPlateSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class ML_GravityDoorPlateSaveData : BasicSaveData
{
    [OfThing] public bool isForward = true;
}
