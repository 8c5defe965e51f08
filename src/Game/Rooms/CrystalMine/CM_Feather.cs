using System.Numerics;
using Mossmere.Stage;
using static Mossmere.Game.CrystalMineCtrl.UndergroundSwitType;

namespace Mossmere.Game;

/// The lift: a feather that carries whoever stands on it, and the view, into the cave and back.
[NeedsChild("btn")]
public sealed class CM_Feather : BasicEntity
{
    const float TripTime = 1, SlideSpeed = 30;

    /// Where it stands, above and below.
    public Vector3 upLPos, downLPos;

    /// Changes when it has arrived.
    public bool isUp = true;
    /// Where the child looked when it left the cave.
    public Vector3 camPos_save;

    CrystalMineCtrl mine = null!;
    CM_RectMoveCam rectMoveCam = null!;
    Tween? featherMoveTween, camMoveTween;

    static Node View => SceneProperty.Instance.MainCam.Node;
    Vector3 Place => isUp ? upLPos : downLPos;

    public override void InitAll()
    {
        base.InitAll();
        Node.Part<MyCollButton>("btn").OnMouseClick += SwitchUpDown;
        foreach (var seat in Node.GetAllBelow<Vessel>()) seat.onChildAddedFin += OnInFeatherFin;
        EventManager.Instance.Register(EventID.SaveRoomData_Before, SaveRoomData_Before);
        EventManager.Instance.Register(EventID.Init_Done, Init_Done);
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        mine = Node.GetAbove<CrystalMineCtrl>()!;
        rectMoveCam = mine.Node.GetBelow<CM_RectMoveCam>(inactiveToo: true)!;
        foreach (var bell in mine.inUnderGroundBtns) bell.OnMouseClick += SwitchUpDown;
        MoveCam.Instance.SetCanUse(isUp);
        rectMoveCam.SetCanTouch(!isUp);
        localPos = Place;
    }

    /// Above, the view is where the room puts it.
    void Init_Done()
    {
        if (!isUp) View.Position = rectMoveCam.Fit(camPos_save);
    }

    /// Who was only touched on it, or put back, does not want to travel.
    void OnInFeatherFin(Goods passenger)
    {
        if (passenger is not IHumanSize || passenger.IsTapped || passenger.TakenFrom == passenger.parentVessel) return;
        MyAnalytics.LogEvent("坐羽毛下沉的次数");
        SwitchUpDown();
    }

    /// Called again on the way, it begins the same way anew.
    public void SwitchUpDown()
    {
        AudioManager.Instance.PlaySound(SoundType.featherMove);
        BanShi.Instance.CloseBanShi(0, 0);
        featherMoveTween?.Kill();
        camMoveTween?.Kill();
        MoveCam.Instance.SetCanUse(false);
        if (isUp) GoDown();
        else GoUp();
    }

    void GoUp()
    {
        rectMoveCam.SetCanTouch(false);
        Travel(upLPos, View.Position with { Y = 0 }, () =>
        {
            isUp = true;
            MoveCam.Instance.SetCanUse(true);
            mine.onSwitUpDown.Raise(escapeFin);
        });
        mine.onSwitUpDown.Raise(escape);
    }

    void GoDown()
    {
        var goal = rectMoveCam.Fit(View.Position);
        camMoveTween = View.MoveXTo(goal.X, MathF.Abs(goal.X - View.Position.X) / SlideSpeed).With(Ease.InOutSine).OnComplete(() => Travel(downLPos, goal, () =>
        {
            isUp = false;
            rectMoveCam.SetCanTouch(true);
            mine.onSwitUpDown.Raise(enterFin);
        }));
        mine.onSwitUpDown.Raise(enter);
    }

    void Travel(Vector3 place, Vector3 view, Action arrived)
    {
        featherMoveTween = Node.LocalMoveTo(place, TripTime).With(Ease.InOutSine);
        camMoveTween = View.MoveTo(view, TripTime).With(Ease.InOutSine).OnComplete(arrived);
    }

    /// Whoever leaves on the way is found where it began.
    void SaveRoomData_Before()
    {
        if (isUp) camMoveTween?.Kill();
        else camMoveTween?.Rewind();
        featherMoveTween?.Kill();
        camPos_save = View.Position;
        localPos = Place;
        MoveCam.Instance.SetCanUse(true);
    }
}

public class CM_FeatherSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class CM_FeatherSaveData : BasicSaveData
{
    [OfThing] public bool isUp = true;
    [OfThing] public Vector3 camPos_save;
}
