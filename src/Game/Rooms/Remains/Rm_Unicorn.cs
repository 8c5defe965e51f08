using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Lies down and gets up when it is tapped. It flies a loop with whoever is put on its back, and lands where it took off.
[NeedsChild("rideVessel"), NeedsAnimation(anim_toSit), NeedsAnimation(anim_sitting), NeedsAnimation(anim_toStandup), NeedsAnimation(anim_stand), NeedsAnimation(anim_fly)]
public sealed class Rm_Unicorn : Toys
{
    const string anim_toSit = "dunxia", anim_sitting = "moren", anim_toStandup = "zhanqi", anim_stand = "zhanli", anim_fly = "fei";
    /// It looks where it is carried, after so many units.
    const float TurningWay = 0.5f;
    /// Units a second.
    const float Climbing = 2, Landing = 3;
    /// The corners of the loop, for one that looks to the right: low enough that its rider stays in view.
    static readonly Vector2 Ahead = new(3.45f, 1.74f), Behind = new(-3.33f, 2.9f);

    public bool isStandup;

    /// Its shape when it stands, and when it lies.
    Collider standColl2D = null!, sitColl2D = null!;
    Rig skAnim = null!;
    MyCollButton collBtn = null!;
    Chair_RideHorse rideVessel = null!;
    float lastPosX;

    public override void InitAll()
    {
        base.InitAll();
        var shapes = Node.GetAll<Collider>();
        (standColl2D, sitColl2D) = (shapes[0], shapes[^1]);
        skAnim = Node.GetBelow<Rig>()!;
        skAnim.Completed += play => { if (play.Name is anim_toSit or anim_toStandup) RestInSight(); };
        collBtn = this.Button();
        collBtn.OnMouseClick += MouseClick;
        rideVessel = Node.Part<Chair_RideHorse>("rideVessel");
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        TakeShape();
        Rest();
        // Whoever sat on it when the room was left is back already, and does not take off.
        rideVessel.onChildAdded -= Mounted;
        rideVessel.onChildAdded += Mounted;
    }

    void Mounted(Goods rider) => Fly();

    void Rest() => skAnim.Play(isStandup ? anim_stand : anim_sitting, loop: true);

    /// Nobody is left behind it.
    void RestInSight()
    {
        Rest();
        MyGroundLine.Instance.BringForward(this);
    }

    void TakeShape()
    {
        (standColl2D.IsOn, sitColl2D.IsOn) = (isStandup, !isStandup);
        this_Coll2D = isStandup ? standColl2D : sitColl2D;
    }

    public void MouseClick()
    {
        isStandup = !isStandup;
        skAnim.Play(isStandup ? anim_toStandup : anim_toSit);
        TakeShape();
    }

    public override void TouchDown()
    {
        base.TouchDown();
        KeepSize();
        lastPosX = startTouchPos_W.X + offset.X;
    }

    public override void OnTouchDragMoving(Vector3 posW)
    {
        base.OnTouchDragMoving(posW);
        if (MathF.Abs(pos.X - lastPosX) <= TurningWay) return;
        LookRight(pos.X > lastPosX);
        lastPosX = posW.X;
    }

    public override void TouchUp()
    {
        base.TouchUp();
        KeepSize();
    }

    /// And the side to which it looks.
    void KeepSize()
    {
        scaleTween = null;
        localScale = Node.LocalScale;
    }

    void LookRight(bool right) => localScale = localScale with { X = right ? MathF.Abs(localScale.X) : -MathF.Abs(localScale.X) };

    public void Fly()
    {
        TouchFrame.Instance.RemoveTouchItem_Up(this, true);
        SetFree(false);
        KillTweens();
        var (start, right) = (endlocalPos, localScale.X > 0);
        var flight = FinishNow.Register(() =>
        {
            LookRight(right);
            SetFree(true);
        });
        Vector3 Corner(Vector2 way) => InRoom(start + new Vector3(right ? way.X : -way.X, way.Y, 0));
        var loop = Tweens.Sequence(Node);
        if (!isStandup)
        {
            MouseClick();
            loop.Pause(0.2f);
        }
        skAnim.Play(anim_fly, loop: true);
        Flap();
        loop.Pause(0.2f).Append(Way(start, Corner(Ahead), Climbing)).Call(() => Turn(!right))
            .Append(Way(Corner(Ahead), Corner(Behind), Climbing)).Call(() => Turn(right))
            .Append(Way(Corner(Behind), start, Landing));
        move_Tween = loop.OnComplete(() =>
        {
            flight.End();
            RestInSight();
        });
    }

    /// Near the room's ends the loop is narrower: its rider stays in view.
    static Vector3 InRoom(Vector3 place)
    {
        const float half = 2;
        if (MyGlobal.Instance is { leftRange.Position.X: var left, rightDownRange.Position.X: var right }) place.X = Math.Clamp(place.X, left + half, right - half);
        return place;
    }

    Tween Way(Vector3 from, Vector3 to, float speed) => Node.LocalMoveTo(to, Vector3.Distance(from, to) / speed).With(Ease.InOutSine);

    void Turn(bool right)
    {
        Flap();
        LookRight(right);
    }

    static void Flap() => AudioManager.Instance.PlaySound(SoundType.unicornFly);

    /// In the air nobody can take it, tap it, get on or fall off.
    void SetFree(bool isFree)
    {
        SetCanTouch(isFree);
        collBtn.canClick = isFree;
        rideVessel.SetFree(isFree);
    }
}

public class Rm_UnicornSaveEntity(EEntityType type, IEntityBase owner) : GoodsSaveEntity(type, owner);

public class Rm_UnicornSaveData : GoodsSaveData
{
    [OfThing] public bool isStandup;
}
