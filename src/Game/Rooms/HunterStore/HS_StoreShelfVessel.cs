/*
 * Keeps a cupboard stocked with random wares and lets them be touched only while its doors are
 * open. OpenCloseShelfDoor is called from outside to open it. When a thing is taken out,
 * OnChildRemoved plans the refill, reports the thing through onGrabGoods and shuts the doors, so
 * one opening yields one thing. isDoorOpened is what newly placed wares go by.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The trader's cupboard. Only he opens it, for one thing; then it shuts, and its free places are filled again.
public sealed class HS_StoreShelfVessel : Vessel
{
    const float Beside = 0.3f, SlideTime = 1.5f, RefillTime = 2;

    public List<Node> points = [];
    public Node lDoor = null!, rDoor = null!;
    /// Where the doors stand when it is open.
    public float lDoor_openLX, rDoor_openLX;
    public Action<Goods>? onGrabGoods;

    List<HS_StoreCargoConfig> cargoConfigModels = [];
    float lDoor_closeLX, rDoor_closeLX;
    Tween? lDoorMoveXTween, rDoorMoveXTween;

    public bool isDoorOpened { get; private set; }

    /// The room's slab lies here from the beginning and comes only once.
    public override void InitAll()
    {
        base.InitAll();
        cargoConfigModels = HunterStoreConfigModel.OfRoom.storeCargoConfigModel.FindAll(cargo => cargo.cargoBaseId != MyConst.mudSlab_gift);
        (lDoor_closeLX, rDoor_closeLX) = (lDoor.LocalPosition.X, rDoor.LocalPosition.X);
        onChildRemoved += OnChildRemoved;
    }

    /// <summary>
    /// Fills first and locks afterwards, so that things already lying here are locked along with
    /// the new ones.
    /// </summary>
    public override void Init_DoneData()
    {
        base.Init_DoneData();
        FillShelf();
        SetChildGoodsCanDrag(false);
    }

    /// <summary>
    /// The place nearest to where the thing was dropped, in the cupboard's own coordinates; zero if
    /// there are no points.
    /// </summary>
    public override Vector3 GetEndPosInVessel(Goods goods, Vector3 dropPos) =>
        points.MinBy(point => Vector2.Distance(point.Position.Flat(), dropPos.Flat())) is { } nearest ? Node.ToLocal(nearest.Position) : default;

    public void FillShelf()
    {
        if (cargoConfigModels.Count == 0 || childGoodss.Count >= points.Count) return;
        // A place is free if nothing lies within 0.3 of it. FindAll finishes its list before the
        // first Put, so wares added in the loop don't affect the choice.
        foreach (var point in points.FindAll(point => !childGoodss.Exists(goods => Vector2.Distance(goods.pos.Flat(), point.Position.Flat()) <= Beside)))
            Put(Chance.AnyOf(cargoConfigModels), point.Position);
    }

    void Put(HS_StoreCargoConfig cargo, Vector3 place)
    {
        // A parcelled ware is made as a box that carries the ware's number in tarBaseId; any other
        // is made as itself.
        if (SpawnManager.Instance.CreateObject(cargo.isPackBox ? MyConst.HS_cargoPackBox : cargo.cargoBaseId, Node, place)?.entityBase is not Goods goods) return;
        if (goods is HS_CargoPackBox box) box.tarBaseId = cargo.cargoBaseId;
        InVessel_Rebuild(goods);
        goods.localPos = HitSth.SortingGoods(this, goods.localPos, goods);
        // The doors may stand open or shut when this runs, so the new ware takes over their
        // present state.
        goods.SetCanTouch(isDoorOpened);
        Effect.Puff(goods.this_Coll2D!.Bounds.Centre.At(pos.Z));
    }

    public void SetChildGoodsCanDrag(bool canTouch)
    {
        foreach (var goods in childGoodss) goods.SetCanTouch(canTouch);
    }

    public void OpenCloseShelfDoor(bool isOpen)
    {
        AudioManager.Instance.PlaySound(isOpen ? SoundType.openStoreShelfDoor : SoundType.closeStoreShelfDoor);
        isDoorOpened = isOpen;
        SetChildGoodsCanDrag(isOpen);
        Slide(ref lDoorMoveXTween, lDoor, isOpen ? lDoor_openLX : lDoor_closeLX);
        Slide(ref rDoorMoveXTween, rDoor, isOpen ? rDoor_openLX : rDoor_closeLX);
        MudSlab.ShowStarHints(this, isOpen, 0.1f);
    }

    static void Slide(ref Tween? motion, Node door, float x)
    {
        // A slide still under way is stopped first, or two motions would pull at the same door.
        motion?.Kill();
        motion = door.LocalMoveXTo(x, SlideTime).With(Ease.OutSine);
    }

    void OnChildRemoved(Goods outGoods)
    {
        // The doors need 1.5 s to shut and the refill waits 2 s, so new wares appear behind closed
        // doors.
        RoutineUtils.ThisDelayCall(this, RefillTime, FillShelf);
        onGrabGoods.Raise(outGoods);
        OpenCloseShelfDoor(false);
    }
}
