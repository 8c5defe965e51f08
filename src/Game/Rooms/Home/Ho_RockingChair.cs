/*
 * The chair has a single endless swing, made in InitAll and only paused and resumed afterwards.
 * The seat's events drive it: the first to come starts it, and it rests when the last has gone. A
 * tap on an empty chair starts it for a limited time. The seat itself decides who fits, makes them
 * sit or stand, and moves them into place.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Rocks and creaks as long as something is on it, and once when it is tapped. What rocks hangs below its child "chair".
[NeedsChild("chair"), NeedsComponent(typeof(Ho_RC_Vessel)), NeedsComponent(typeof(MyCollButton))]
public sealed class Ho_RockingChair : BasicEntity
{
    const float Forward = -12.41f, SwingTime = 2;

    Ho_RC_Vessel chairVessel = null!;
    MyCollButton _button = null!;
    Tween rotateTween = null!;
    /// <summary>
    /// The creak now playing, kept so that it can be stopped; -1 before the first.
    /// </summary>
    int audioId = -1;

    public override void InitAll()
    {
        base.InitAll();
        chairVessel = Node.GetBelow<Ho_RC_Vessel>(inactiveToo: true)!;
        chairVessel.onChildAdded += ChildAdded;
        chairVessel.onChildRemoved += _ => RestIfEmpty();
        _button = Node.GetBelow<MyCollButton>(inactiveToo: true)!;
        _button.OnMouseClick += RockOnce;
        rotateTween = Node.Child("chair")!.LocalTurnTo(Forward, SwingTime).Sway();
        // Paused at once, or an empty chair would rock from the start.
        rotateTween.Pause();
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        // Covers whoever was already seated when the room was loaded.
        if (chairVessel.childGoodss.Count > 0) Rock();
    }

    public override void OnDele()
    {
        base.OnDele();
        // The creak is looped and would outlast the chair.
        AudioManager.Instance.StopSound(audioId);
    }

    void ChildAdded(Goods goods)
    {
        // The newcomer is already counted: 1 means the chair was empty, at 2 it is rocking
        // already.
        if (chairVessel.childGoodss.Count != 1) return;
        MyAnalytics.LogEvent("把人放到摇椅的次数");
        Rock();
    }

    void Rock()
    {
        rotateTween.Resume();
        // Stops the former loop before its id is overwritten; after that nothing could stop it.
        AudioManager.Instance.StopSound(audioId);
        audioId = AudioManager.Instance.PlaySound_3D(SoundType.enterRotateChair, Node.Position.Flat(), true);
    }

    void RockOnce()
    {
        // An occupied chair is rocking already, and the delayed end is not for it.
        if (chairVessel.childGoodss.Count > 0) return;
        _button.SetBusy(true);
        Rock();
        // Twice 2 seconds: once forward and once back, so the chair stops about where it began.
        RoutineUtils.ThisDelayCall(this, 2 * SwingTime, () =>
        {
            _button.SetBusy(false);
            // Whoever sat down in these 4 seconds keeps it rocking, since this checks the seat
            // again.
            RestIfEmpty();
        });
    }

    void RestIfEmpty()
    {
        if (chairVessel.childGoodss.Count > 0) return;
        rotateTween.Pause();
        AudioManager.Instance.StopSound(audioId);
    }
}

/// The rocking chair's seat, for one person and for things.
[NeedsChild("humanPoint"), NeedsChild("stuffPoint")]
public class Ho_RC_Vessel : Vessel
{
    const float SitTime = 0.5f;

    Node humanPoint = null!, stuffPoint = null!;

    /// <summary>
    /// Two places, of which CanInVessel gives one to a person and one to something else.
    /// </summary>
    public Ho_RC_Vessel() => (Mytitle, maxCount, onlyInclude) = (_MyTitleEnum.chair, 2, true);

    public override void InitAll()
    {
        base.InitAll();
        (humanPoint, stuffPoint) = (Node.Child("humanPoint")!, Node.Child("stuffPoint")!);
        onChildAdded += goods => Seat(goods, true);
        onChildRemoved_B += goods => Seat(goods, false);
    }

    protected virtual void Seat(Goods goods, bool sits)
    {
        // Goods that are neither kind simply lie there.
        if (goods is ISitChair person) { if (sits) person.SitDown(); else person.StandUp(); }
        else if (goods is BigFairy fairy) { if (sits) fairy.SitDown(); else fairy.StandUp(); }
    }

    public override bool InitInVessel(Goods goods)
    {
        if (!base.InitInVessel(goods)) return false;
        // Goods put in this way need their pose too, but only if the base took them.
        Seat(goods, true);
        return true;
    }

    /// One person, and one animal or thing: a second would hide the first.
    public override bool CanInVessel(Goods goods) =>
        (goods is IHumanSize || goods.hitTitles.Contains(_MyTitleEnum.shelf)) && !childGoodss.Exists(sitter => sitter is IHumanSize == goods is IHumanSize) && base.CanInVessel(goods);

    public override void HowDoInVessel(Goods goods, Vector3 dropPos)
    {
        goods.ThisSortingOrder = 0;
        if (goods is IHumanSize)
        {
            // A person glides to the seat without a drop, so onChildAddedFin has to be raised here
            // when the move ends.
            goods.move_Tween = goods.Node.LocalMoveTo(humanPoint.LocalPosition, SitTime).OnComplete(() => onChildAddedFin.Raise(goods));
            goods.rotateTween = goods.Node.LocalAnglesTo(humanPoint.LocalAngles, SitTime);
        }
        else
        {
            // Before the legs of whoever sits there.
            goods.Node.SetLocalPosZ(stuffPoint.LocalPosition.Z);
            HitSth.Instance.DropAnim_Nomal(goods, PlaceOfStuff(dropPos), this);
        }
    }

    /// <summary>
    /// Here the drop position plays no part; a derived seat may use it.
    /// </summary>
    protected virtual Vector3 PlaceOfStuff(Vector3 dropPos) => stuffPoint.LocalPosition;
}
