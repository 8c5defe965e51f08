using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// Counts the things of the game, and tells which of them suffered.
static class Census
{
    public static List<Node> Things() => Demo.IsOpen
        ? Scene.FindAll<Carried>(inactiveToo: true).ConvertAll(thing => thing.Node)
        : Scene.FindAll<IEntityBase>(inactiveToo: true).FindAll(thing => thing.saveEntity is { canBeSaved: true, id.insId: > 0 }).ConvertAll(thing => thing.Node);

    public static HashSet<Id?> Touchable() => [.. Things().Where(CanBeTouched).Select(IdOf)];

    static Id? IdOf(Node thing) => thing.Get<IEntityBase>()?.saveEntity.id;

    static bool CanBeTouched(Node thing) => IsAway(thing) || HasShape(thing) && thing.Get<TouchItem>() is not { canTouch: false };

    /// For good reason, and not for ever.
    static bool IsAway(Node thing) =>
        // A pet that has waited too long for food flies off, and comes back.
        thing.Get<PetFairy>() is { LeaveTime.Ticks: 0 }
        // A piece in its door stays there, and what hides in the barrel looks out in its turn.
        || thing.Get<Goods>() is { parentVessel: SM_RockMenVessel or DR_GuaiVessel or Vessel_PRS }
        // Gems stay in the star wheel and in a mirror, and in the mole until it has cut them. A sniffer at home comes out by itself.
        || thing.Get<Goods>() is { parentVessel: MC_OreVessel or ML_SniffHouse }
        || thing.Parent is { } place && (place.GetAbove<CM_OreMirror>() is not null || place.GetAbove<CM_OreShapeShift>() is not null)
        // Whoever is small on a play board holds on to everything until he leaves it.
        || thing.Get<Goods>() is { parentVessel: CharaInsideVessel } && thing.GetAbove<MiniPlayVessel>() is not null
        // What is in a cup of tea goes with the cup.
        || thing.Parent?.GetAbove<ML_MilkTea>() is not null;

    /// An open box has another one than a shut one.
    static bool HasShape(Node thing) => thing.GetAll<Collider>() is not { Count: > 0 } shapes || shapes.Exists(shape => shape.IsOn);

    /// What is there twice, nowhere, hidden, or can no longer be touched.
    public static IEnumerable<string> Faults(HashSet<Id?> touchable)
    {
        var ids = Scene.FindAll<IEntityBase>(inactiveToo: true).Select(thing => thing.saveEntity.id).Where(id => id.insId > 0);
        foreach (var twins in ids.GroupBy(id => id).Where(same => same.Count() > 1)) yield return $"{twins.Key} is there {twins.Count()} times";
        // What cooks is under the soup.
        foreach (var thing in Things().Where(thing => thing.GetAbove<DR_CompFoodPotVessel>() is null))
            if (Fault(thing) is { } fault) yield return $"{thing.Path} {fault}";
            else if (touchable.Contains(IdOf(thing)) && !CanBeTouched(thing) && thing.GetAbove<ScrollView>() is null) yield return $"{thing.Path} can no longer be touched";
    }

    static string? Fault(Node thing)
    {
        var (place, scale) = (thing.Position, thing.WorldScale);
        if (!float.IsFinite(place.X + place.Y + place.Z)) return "is nowhere";
        // What lies in something closed may be hidden with it.
        if (thing.Parent is { IsActive: false }) return null;
        if (!thing.IsActive) return MayHide(thing) ? null : "is hidden";
        if (MathF.Abs(scale.X) < 0.05f || MathF.Abs(scale.Y) < 0.05f) return "has shrunk to nothing";
        if (thing.GetAllBelow<Drawable>() is { Count: > 0 } pictures && pictures.TrueForAll(picture => picture.Alpha < 0.05f)) return "is transparent";
        return thing.Get<Goods>() is { } goods ? FaultOfPlace(goods) : null;
    }

    /// At home, or until the magnifying glass finds it.
    static bool MayHide(Node thing) => thing.Parent?.Get<ML_SniffHouse>() is not null || Scene.FindAll<HB_RoomPuzzleTar>().Exists(piece => piece.seekTarTf == thing);

    /// What nothing holds lies on the floor, within the room.
    static string? FaultOfPlace(Goods goods)
    {
        if (goods.parentVessel is not null || goods.Node.Parent != RoomBase.Instance?.GroundPar) return null;
        if (MyGlobal.Instance is not { leftRange: { } left, rightDownRange: { } right }) return null;
        var place = goods.pos;
        if (place.X < left.Position.X - 1 || place.X > right.Position.X + 1 || place.Y < right.Position.Y - 0.1f) return "lies outside the room";
        return StaysUp(goods) || place.Y < MyGroundLine.Instance.PointFromGround(place) + 0.1f ? null : "hangs in the air";
    }

    /// Or in the water.
    static bool StaysUp(Goods goods) => goods is LittleFairy or PetFairy or FishMove or FI_Cloud or FI_SeedEater_Bird or FlyBroom { broomVessel.childGoodss.Count: > 0 };

    /// What was shipped and is nowhere any more: neither in a room nor in the drawer nor in a dish, nor hatched, nor in another shape, nor on its way back.
    public static IEnumerable<string> Lost()
    {
        var save = SaveManager.Instance;
        var stored = save.GetAllSaveData().SelectMany(Records).ToList();
        HashSet<Id?> kept =
        [
            .. Things().Select(IdOf), .. stored.Select(record => record.id),
            .. Scene.FindAll<Food>(inactiveToo: true).SelectMany(dish => dish.foodElemIds), .. stored.OfType<FoodSaveData>().SelectMany(dish => dish.foodElemIds),
            .. Scene.FindAll<PetFairy>(inactiveToo: true).Select(fairy => fairy.eggId), .. stored.OfType<PetFairySaveData>().Select(fairy => fairy.eggId),
            .. SpawnManager.Instance.reDataDic.Values.SelectMany(waiting => waiting).Select(entry => new Id(entry.baseId, entry.insId)),
        ];
        return save.GetAllInitData().SelectMany(Records).Where(record => !kept.Contains(record.id) && !MayBeGone(record) && !HasChangedShape(record, kept))
            .Select(record => $"{record.id} is lost: {record.parPath}");
    }

    static IEnumerable<BaseSaveData> Records(DataMap? map) => map?.Values.SelectMany(kind => kind) ?? [];

    static bool MayBeGone(BaseSaveData record) => record switch
    {
        // Equal things lie in the drawer as one with a number.
        BagBanGoodsSaveData { linkCount: > 0 } => true,
        // The workshop makes new brooms, of new parts.
        Ho_FlyBroomSaveData => true,
        { parPath: var path } when path.Contains("?look/broom/") => true,
        // Snow is swept away, and ice bursts.
        SM_SnowCreatSaveData or SM_IceSaveData => true,
        // What the bin takes and does not give back: letters, seeds, and whatever the trader gave.
        GoodsSaveData { canRebuild: false, id.baseId: var kind } when KindOf(kind)?.hitTitles.Contains(_MyTitleEnum.trash) == true => true,
        // Garments are put on.
        { id.baseId: MyConst.floorClothesId or MyConst.dragYijiaId } => true,
        // Berries are picked, and presents unpacked.
        { id.baseId: var kind } => MyConst.CA_BerryAnims.Contains(kind) || MyConst.ML_laneGifts.Contains(kind),
    };

    static Goods? KindOf(int baseId) => ConfigManager.RowOf<ConfigModel>(baseId) is { } row ? Assets.Load<Node>(row.loadPath)?.Get<Goods>() : null;

    /// Whoever takes another shape is made anew in it, and who was an animal may be the person again that was in it.
    static bool HasChangedShape(BaseSaveData record, HashSet<Id?> kept)
    {
        if (record is not (CharaSaveData or Chara_AnimalSaveData)) return false;
        List<int> shapes = [record.id.baseId, .. CharaShapeCtrl.GetOtherShapes(record.id.baseId).Select(row => row.baseId)];
        return kept.Any(id => id is { } other && shapes.Contains(other.baseId) && (record is Chara_AnimalSaveData || SpawnManager.IsMadeInPlay(other)));
    }
}
