/*
 * Flies between the children of the lane's plumetSitPointPar, with the goal as its parent, so that
 * a flight ends at local position 0. Init_DoneData seats it, and SendLetter then looks for post in
 * the moving vessel. If there is some, the owl waits out of sight until loading closes; Deliver
 * then flies it in and ends _delivery on the way, which drops the letters. A tap runs OnClick
 * instead. Fly marks the owl busy, and Rest frees it at the end of the flight.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The lane's post owl. It flies from moon to moon when it is tapped, and brings what was posted in the store.
[NeedsChild("letterPar"), NeedsAnimation("fei"), NeedsAnimation("moren")]
public sealed class ML_Plumet : MyCollButton
{
    const float AboveScreen = 7, Aside = 10, DeliveryTime = 4, DropTime = 2, Apart = 1;
    const int EggFlight = 3;

    public int nowSitPointIndex;
    /// In units a second.
    public float moveSpeed = 2;

    Rig skAnim = null!;
    Node letterPar = null!;
    List<Node> sitPoints = [];
    /// In this visit.
    int nowFlyTimes;
    Tween? moveTween;
    /// What hangs at its feet has to be dropped yet.
    Unfinished? _delivery;

    static MagicLane? Lane => RoomBase.Instance as MagicLane;

    public override void InitAll()
    {
        base.InitAll();
        (skAnim, letterPar) = (Node.GetBelow<Rig>()!, Node.Child("letterPar")!);
        OnMouseClick += OnClick;
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        sitPoints = [.. Lane?.plumetSitPointPar.Children ?? []];
        if (sitPoints.Count == 0) return;
        // A stored index may lie beyond the perches there are now: with 3 of them, 5 becomes 2.
        nowSitPointIndex = Math.Clamp(nowSitPointIndex, 0, sitPoints.Count - 1);
        Node.SetParent(sitPoints[nowSitPointIndex]);
        localPos = default;
        SendLetter();
    }

    /// It has all letters and postcards with it that wait outside the rooms. It sets off when the child can see it.
    void SendLetter()
    {
        // FindAll makes a new list, so Take can pull letters out of the vessel during the loop.
        var post = ModuleManager.Instance.movingVesselModule?.movingVessel.childGoodss.FindAll(goods => goods is HS_Owl.IOwlLetter) ?? [];
        if (post.Count == 0) return;
        foreach (var letter in post) Take(letter);
        _delivery = FinishNow.Register(DropLetters);
        SetBusy(true);
        Node.SetPosY(AboveScreen);
        // It comes from the side opposite to the sign of the perch's x: for a perch at -3 it
        // starts 10 to the right of it.
        Node.SetLocalPosX(sitPoints[nowSitPointIndex].LocalPosition.X < 0 ? Aside : -Aside);
        EventManager.Instance.Register(EventID.CloseLoading, Deliver);
    }

    void Take(Goods letter)
    {
        var pose = ((HS_Owl.IOwlLetter)letter).owlTakeTf;
        letter.OutVessel(true);
        letter.KillTweens();
        letter.SetCanTouch(false);
        letter.HangBelow(letterPar);
        (letter.localPos, letter.localAngle, letter.localScale) = (pose.LocalPosition, default, pose.LocalScale);
    }

    void Deliver()
    {
        EventManager.Instance.UnRegister(EventID.CloseLoading, Deliver);
        Fly();
        Node.LocalMoveYTo(0, DeliveryTime);
        moveTween = Node.LocalMoveXTo(0, DeliveryTime).With(Ease.Linear).OnComplete(Rest);
        // The sideways flight is even, so after 2 of its 4 seconds the owl has 5 of the 10 units
        // left to the perch.
        RoutineUtils.ThisDelayCall(this, DropTime, () => _delivery?.End());
    }

    /// Side by side, so that each is seen.
    void DropLetters()
    {
        var post = letterPar.GetAllBelow<Goods>();
        foreach (var (place, letter) in post.Index())
        {
            letter.SetCanTouch(true);
            letter.OutVessel(true);
            // Shifted evenly to both sides of where they hang: three letters by -1, 0 and 1, two
            // by -0.5 and 0.5.
            letter.HitVessel(letter.pos.Flat() + new Vector2(Apart * (place - (post.Count - 1) / 2f), 0));
        }
    }

    void OnClick()
    {
        if (sitPoints.Count < 2) return;
        var next = Chance.AnyOf(sitPoints.FindAll(point => point != sitPoints[nowSitPointIndex]));
        nowSitPointIndex = sitPoints.IndexOf(next);
        nowFlyTimes++;
        // The new parent comes first, because Fly and the flight time both read the local
        // position, which is now the way still to go: 6 units at speed 2 take 3 seconds.
        Node.SetParent(next);
        Fly();
        moveTween?.Kill();
        moveTween = Node.LocalMoveTo(default, Node.LocalPosition.Flat().Length() / moveSpeed).With(Ease.Linear).OnComplete(Rest);
        // Equal and not "at least", so the third flight by tap can bring an egg and the fourth
        // cannot.
        if (nowFlyTimes == EggFlight && Lane is { isCreated_petFairyEgg_12: false }) LayEgg();
    }

    void Fly()
    {
        SetBusy(true);
        skAnim.Node.SetLocalScaleX(Node.LocalPosition.X < 0 ? -1 : 1);
        AudioManager.Instance.PlaySound(SoundType.ml_clickOwl);
        skAnim.Play("fei", loop: true);
    }

    void Rest()
    {
        SetBusy(false);
        skAnim.Play("moren", loop: true);
    }

    void LayEgg()
    {
        (SpawnManager.Instance.CreateObject(MyConst.petFairyEgg_12, MyGlobal.Instance.activeRoom_Tf, pos)?.entityBase as Goods)?.HitVessel();
        Effect.Puff(pos);
    }
}

public class ML_PlumetSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class ML_PlumetSaveData : BasicSaveData
{
    [OfThing] public int nowSitPointIndex;
}
