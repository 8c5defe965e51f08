using System.Numerics;
using Mossmere.Stage;
using static Mossmere.Game.MermaidBeachCtrl;

namespace Mossmere.Game;

/// The rock of the mermaids. Its conch calls somebody who needs help; for each who was helped a heart fills, and for a full board the mermaids give a concert.
[NeedsChild("seat_left"), NeedsChild("seat_center"), NeedsChild("seat_right"), NeedsChild("lRock"), NeedsChild("diveInPoint"), NeedsChild("conch")]
public sealed partial class MB_MerRock : MulEntity
{
    const int BehindRock = -2, OnRock = 5, BeforeAll = 100;
    const float Bottom = -13;
    /// Where they come from, and where they leave the water, both seen from their seat.
    static readonly Vector3 Deep = new(1.33f, -7, 0), Aside = new(0.2f, 1.1f, 0);

    /// Who sat on the rock when the room was left.
    public sealed class StuckAnimalSaveData
    {
        public int tarBaseId;
        public AnimalHealthState healthState;
    }

    public MB_Scoreboard? scoreboard;

    Node seat_left = null!, seat_center = null!, seat_right = null!, diveInPoint = null!;
    Vessel lRockVessel = null!;
    MB_ConchBtn conchBtn = null!;
    /// The concert begins with the next dive.
    bool isBoardFull;

    public MB_StuckedAnimal? stuckedAnimal { get; private set; }
    public bool createdMudSlab { get; internal set; }
    public StuckAnimalSaveData? nowStuckAnimalData { get; internal set; }

    static List<MB_StuckedAnimalData> stuckedAnimalDatas => configModel?.stuckedAnimalData ?? [];

    public override void InitAll()
    {
        base.InitAll();
        (seat_left, seat_center, seat_right) = (Node.Child("seat_left")!, Node.Child("seat_center")!, Node.Child("seat_right")!);
        (lRockVessel, diveInPoint) = (Node.Part<Vessel>("lRock"), Node.Child("diveInPoint")!);
        conchBtn = Node.Part<MB_ConchBtn>("conch");
        conchBtn.OnMouseClick += () =>
        {
            MyAnalytics.LogEvent("召唤海螺的点击次数");
            SitNewMermaidOrAnimal(null, null);
        };
        foreach (var place in Places) place.onChildAddedFin += GetDown;
        scoreboard?.onWin += () => isBoardFull = true;
        EventManager.Instance.Register(EventID.SaveRoomData_Before, SaveRoomData_Before);
        EventManager.Instance.Register(EventID.DoneLoading, DoneLoading);
    }

    /// Somebody comes out of the sea and sits down.
    public void SitNewMermaidOrAnimal(AnimalType? animalType, AnimalHealthState? healthState)
    {
        AudioManager.Instance.PlaySound(SoundType.conchCall);
        RemoveGuest();
        conchBtn.SetCanUse(false);
        RoutineUtils.ThisDelayCall(this, 0.5f, () =>
        {
            var rows = stuckedAnimalDatas.FindAll(row => animalType is null || row.animalType == animalType);
            if (rows.Count == 0) return;
            AudioManager.Instance.PlaySound(SoundType.createSickMermaid);
            var row = Chance.AnyOf(rows);
            var state = healthState ?? (AnimalHealthState)Chance.AnyOf(row.canStuckType);
            if (Create(row.tarBaseId, seat_center, state) is not { } guest) return;
            stuckedAnimal = guest;
            Rise(guest, seat_center, 0, () =>
            {
                guest.SitFin();
                ClearPets();
            });
        });
    }

    /// Pets that float beside friends on the rock come out from behind the guest.
    void ClearPets()
    {
        foreach (var pet in Places.SelectMany(place => place.Node.GetAllBelow<PetFairy>()))
            if (pet.parentVessel is CharaPetFairyVessel side) side.HowDoInVessel(pet, pet.pos);
    }

    void RemoveGuest()
    {
        if (stuckedAnimal is { IsGone: false } guest) SpawnManager.Instance.MyDestory(guest, true);
        stuckedAnimal = null;
    }

    MB_StuckedAnimal? Create(int baseId, Node seat, AnimalHealthState state)
    {
        if (SpawnManager.Instance.CreateObject_Temp(baseId, seat, seat.ToWorld(Deep))?.entityBase is not MB_StuckedAnimal guest) return null;
        guest.merRock = this;
        guest.InitHealth(state);
        return guest;
    }

    void Rise(MB_StuckedAnimal guest, Node seat, float delay, Action onSeated)
    {
        guest.Swim();
        SetWet(guest);
        guest.HangBelow(Node.Parent);
        guest.ThisSortingOrder = BehindRock;
        guest.Node.MoveTo(seat.Position + Aside, 0.8f).After(delay).OnComplete(() =>
        {
            WaterVessel.SetDefMat(guest);
            guest.HangBelow(seat);
            guest.ThisSortingOrder = OnRock;
            guest.Sit();
            guest.move_Tween = guest.Node.LocalMoveTo(-guest.sitPoint.LocalPosition, 0.5f).With(Ease.InSine).OnComplete(onSeated);
        });
    }

    void SetWet(MB_StuckedAnimal guest) => WaterVessel.HideBelow(guest, diveInPoint.Position.Y);

    public void GetScoreHeart()
    {
        MyAnalytics.LogEvent("救治小动物和美人鱼的次数");
        scoreboard?.GetAHeart();
    }

    /// The first mermaid has the slab of the beach, the others have pearls.
    public int NextReward()
    {
        if (createdMudSlab && RoomBase.Instance?.HaveGetted(MyConst.mudSlab_fish) != false) return Chance.AnyOf(MyConst.MB_pearls);
        createdMudSlab = true;
        return MyConst.mudSlab_fish;
    }

    /// The first place on the small rock where nothing lies; the first of all when it is full.
    Vector3 FreeGiftPoint()
    {
        const float room = 0.4f;
        var places = lRockVessel.Node.Children.Where(child => child.Name.StartsWith("gift")).Select(child => child.Position).ToList();
        return places.FirstOrDefault(place => lRockVessel.childGoodss.TrueForAll(goods => MathF.Abs(goods.pos.X - place.X) > room), places[0]);
    }

    /// Throws a reward onto the small rock, where it can be taken.
    public void GetPearl(Goods pearlGoods)
    {
        SpawnManager.Instance.CreatEffect(EffectBaseIdType.starMove, pearlGoods.Node, pearlGoods.pos + new Vector3(0, pearlGoods.size.Y / 2, 0));
        pearlGoods.SetCanTouch(false);
        pearlGoods.ThisSortingOrder = BeforeAll;
        var end = FreeGiftPoint();
        var landing = FinishNow.Register(() => Land(pearlGoods, end));
        pearlGoods.moveX_Tween = pearlGoods.Node.MoveXTo(end.X, 1.3f).With(Ease.Linear);
        pearlGoods.moveY_Tween = pearlGoods.Node.MoveYTo(pearlGoods.pos.Y + 0.8f, 0.5f).OnComplete(() =>
            pearlGoods.moveY_Tween = pearlGoods.Node.MoveYTo(end.Y, 0.8f).With(Ease.OutBounce).OnComplete(landing.End));
    }

    void Land(Goods pearlGoods, Vector3 end)
    {
        pearlGoods.KillTweens();
        pearlGoods.SetCanTouch(true);
        pearlGoods.ThisSortingOrder = 0;
        pearlGoods.HitVessel(end.Flat());
    }

    public void AnimalDiveInWater(MB_StuckedAnimal guest)
    {
        stuckedAnimal = null;
        var isConcert = isBoardFull;
        guest.Swim();
        Dive(guest, 0, () =>
        {
            if (isConcert) return;
            AudioManager.Instance.PlayVoice_limitTimes(SoundType.c_helpedAnimal);
            conchBtn.SetCanUse(true);
        });
        if (!isConcert) return;
        isBoardFull = false;
        scoreboard?.HideAllHeart();
        StartConcert();
    }

    void Dive(MB_StuckedAnimal guest, float delay, Action onGone)
    {
        SetWet(guest);
        guest.Node.SetLocalPosZ(-0.1f);
        guest.Node.MoveYTo(guest.pos.Y + 0.5f, 0.5f).After(delay).OnComplete(() =>
        {
            AudioManager.Instance.PlaySound(SoundType.inWater);
            guest.Node.MoveYTo(Bottom, 3).With(Ease.InSine).OnComplete(() =>
            {
                SpawnManager.Instance.MyDestory(guest, true);
                onGone();
            });
        });
    }

    void SaveRoomData_Before()
    {
        if (stuckedAnimal is { IsGone: false } guest) nowStuckAnimalData = new() { tarBaseId = guest.saveEntity.id.baseId, healthState = guest.healthState };
        RemoveGuest();
    }

    /// Whoever sat here when the room was left sits here again.
    void DoneLoading()
    {
        var before = nowStuckAnimalData;
        nowStuckAnimalData = null;
        stuckedAnimal = before is null ? null : Create(before.tarBaseId, seat_center, before.healthState);
        conchBtn.SetCanUse(stuckedAnimal is null);
        if (stuckedAnimal is not { } guest) return;
        guest.ThisSortingOrder = OnRock;
        guest.localPos = -guest.sitPoint.LocalPosition;
        guest.Sit();
        guest.SitFin();
    }

    /// A board that was full when the room was left is honoured with the next dive.
    internal int heartScore
    {
        get => scoreboard?.nowScore ?? 0;
        set
        {
            scoreboard?.InitScore(value);
            isBoardFull = scoreboard is { IsFull: true };
        }
    }
}

public class MB_MerRockSaveEntity(EEntityType type, IEntityBase owner) : MulSaveEntity(type, owner)
{
    const int Coral = 8401;

    /// Whoever comes to the beach for the first time finds somebody who needs help.
    public override void Init_FirstRun()
    {
        base.Init_FirstRun();
        var rock = (MB_MerRock)entityBase;
        rock.heartScore = 0;
        rock.nowStuckAnimalData = new() { tarBaseId = Coral, healthState = AnimalHealthState.oil };
    }
}

public class MB_MerRockSaveData : MulSaveData
{
    [OfThing] public int heartScore;
    [OfThing] public bool createdMudSlab;
    [OfThing] public MB_MerRock.StuckAnimalSaveData? nowStuckAnimalData;
}
