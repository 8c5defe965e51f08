using System.Numerics;
using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// Random fingers in the real room, with room switches and restarts among them. Afterwards every thing must be there once, in a place, visible and touchable.
sealed class Monkey(string room, int seed, string? data) : IDisposable
{
    readonly Random _chance = new(seed);
    readonly Visit _visit = new(data) { Seed = seed };

    /// 1 when a thing suffered; the seed plays it again.
    public static int Run(string room, int actions, int seed, string? data)
    {
        using var monkey = new Monkey(room, seed, data);
        monkey._visit.Start(room);
        var (before, touchable) = (Things().Count, Things().Where(CanBeTouched).Select(IdOf).ToHashSet());
        for (var i = 0; i < actions; i++) monkey.Act();
        Fingers.CancelAll();
        Theatre.Play(5);
        var faults = monkey._visit.Errors.Distinct().Concat(Faults(touchable)).ToList();
        if (!Demo.IsOpen) faults.AddRange(monkey.Lost());
        else if (Things().Count != before) faults.Add($"{before} things were there, now {Things().Count}");
        foreach (var fault in faults) Console.WriteLine(fault);
        Console.WriteLine($"{Things().Count} things after {actions} actions, {faults.Count} faults, seed {seed}");
        return faults.Count > 0 ? 1 : 0;
    }

    void Act()
    {
        switch (_chance.Next(100))
        {
            case < 1: _visit.Restart(); break;
            case < 2: _visit.Kill(); break;
            case < 4 when !Demo.IsOpen: Travel(); break;
            case < 8: Fingers.PressBack(); Theatre.Play(0.3f); break;
            case < 30: Swipe(1, 0); break;
            case < 80: Swipe(1, 30); break;
            default: Swipe(3, 20); break;
        }
    }

    void Travel()
    {
        RoomNameType[] rooms = [RoomNameType.Home, RoomNameType.MagicLane, RoomNameType.FairyIsland, RoomNameType.Castle];
        _visit.Go(rooms[_chance.Next(rooms.Length)].ToString());
        _visit.Go(room);
    }

    /// Presses with some fingers, moves them for some steps and lets go.
    void Swipe(int fingers, int steps)
    {
        var ways = Enumerable.Range(0, fingers).Select(_ => (From: Grip(), To: Anywhere())).ToList();
        for (var i = 0; i < fingers; i++) Fingers.Press(i, ways[i].From);
        Theatre.Step();
        for (var step = 1; step <= steps; step++)
        {
            for (var i = 0; i < fingers; i++) Fingers.Move(i, Vector2.Lerp(ways[i].From, ways[i].To, (float)step / steps));
            Theatre.Step();
        }
        for (var i = 0; i < fingers; i++) Fingers.Release(i);
        Theatre.Play(_chance.NextSingle());
    }

    Vector2 Anywhere() => new(_chance.NextSingle() * Camera.ScreenWidth, _chance.NextSingle() * Camera.ScreenHeight);

    /// On a thing as a rule.
    Vector2 Grip() => _chance.Next(4) > 0 && Things() is { Count: > 0 } things && Aim.BoxOf(things[_chance.Next(things.Count)]) is { } box ? box.Centre : Anywhere();

    static List<Node> Things() => Demo.IsOpen
        ? Scene.FindAll<Carried>(inactiveToo: true).ConvertAll(thing => thing.Node)
        : Scene.FindAll<IEntityBase>(inactiveToo: true).FindAll(thing => thing.saveEntity is { canBeSaved: true, id.insId: > 0 }).ConvertAll(thing => thing.Node);

    static Id? IdOf(Node thing) => thing.Get<IEntityBase>()?.saveEntity.id;
    /// A pet that has waited too long for food is on its way out, and back; a piece in its door stays there, and what hides in the barrel looks out in its turn.
    static bool CanBeTouched(Node thing) => thing.Get<PetFairy>() is { LeaveTime.Ticks: 0 } || thing.Get<Goods>() is { parentVessel: SM_RockMenVessel or DR_GuaiVessel or Vessel_PRS } || thing.Parent?.GetAbove<ML_MilkTea>() is not null || HasShape(thing) && thing.Get<TouchItem>() is not { canTouch: false };

    /// An open box has another one than a shut one.
    static bool HasShape(Node thing) => thing.GetAll<Collider>() is not { Count: > 0 } shapes || shapes.Exists(shape => shape.IsOn);

    static IEnumerable<string> Faults(HashSet<Id?> touchable)
    {
        foreach (var twins in Scene.FindAll<IEntityBase>(inactiveToo: true).Select(thing => thing.saveEntity.id).Where(id => id.insId > 0).GroupBy(id => id).Where(same => same.Count() > 1))
            yield return $"{twins.Key} is there {twins.Count()} times";
        // What cooks is under the soup.
        foreach (var thing in Things().Where(thing => thing.Get<Goods>()?.parentVessel is not DR_CompFoodPotVessel))
            if (Fault(thing) is { } fault) yield return $"{thing.Path} {fault}";
            else if (touchable.Contains(IdOf(thing)) && !CanBeTouched(thing) && thing.GetAbove<ScrollView>() is null) yield return $"{thing.Path} can no longer be touched";
    }

    /// What was shipped and is neither in a room nor in the drawer nor in a dish, nor hatched, nor on its way back.
    List<string> Lost()
    {
        _visit.Restart();
        var save = SaveManager.Instance;
        HashSet<Id?> kept = [.. Things().Select(IdOf), .. save.GetAllSaveData().SelectMany(Records).SelectMany(record => (record as FoodSaveData)?.foodElemIds.Append(record.id) ?? [record.id]),
            .. Scene.FindAll<Food>(inactiveToo: true).SelectMany(food => food.foodElemIds), .. Scene.FindAll<PetFairy>(inactiveToo: true).Select(fairy => fairy.eggId),
            .. save.GetAllSaveData().SelectMany(Records).OfType<PetFairySaveData>().Select(fairy => fairy.eggId),
            .. SpawnManager.Instance.reDataDic.Values.SelectMany(waiting => waiting).Select(entry => new Id(entry.baseId, entry.insId))];
        return [.. save.GetAllInitData().SelectMany(Records).Where(record => !kept.Contains(record.id) && !MayMerge(record)).Select(record => $"{record.id} is lost: {record.parPath}")];
    }

    static IEnumerable<BaseSaveData> Records(DataMap? map) => map?.Values.SelectMany(kind => kind) ?? [];

    /// A garment is put on, equal things lie in the drawer as one with a number, the workshop makes new brooms, snow is swept away for good, seeds are eaten, berries are picked, presents unpacked, and letters thrown away.
    static bool MayMerge(BaseSaveData record) => record.id.baseId is MyConst.floorClothesId or MyConst.dragYijiaId
        || record is BagBanGoodsSaveData { linkCount: > 0 } or Ho_FlyBroomSaveData or HS_LetterSaveData || record.parPath.Contains("?look/broom/") || record is SM_SnowCreatSaveData or FI_SeedSaveData || MyConst.CA_BerryAnims.Contains(record.id.baseId) || MyConst.ML_laneGifts.Contains(record.id.baseId);

    /// What lies in something closed may be hidden with it.
    static string? Fault(Node thing)
    {
        var (place, scale) = (thing.Position, thing.WorldScale);
        if (!float.IsFinite(place.X + place.Y + place.Z)) return "is nowhere";
        if (thing.Parent is { IsActive: false }) return null;
        if (!thing.IsActive) return thing.Parent?.Get<ML_SniffHouse>() is not null || Scene.FindAll<HB_RoomPuzzleTar>().Exists(piece => piece.seekTarTf == thing) ? null : "is hidden";
        if (MathF.Abs(scale.X) < 0.05f || MathF.Abs(scale.Y) < 0.05f) return "has shrunk to nothing";
        if (thing.GetAllBelow<Drawable>() is { Count: > 0 } pictures && pictures.TrueForAll(picture => picture.Alpha < 0.05f)) return "is transparent";
        return thing.Get<Goods>() is { } goods ? FaultOfPlace(goods) : null;
    }

    /// What nothing holds lies on the floor, within the room; only fairies, birds and clouds stay in the air, a fish in the water, and a broom with its rider.
    static string? FaultOfPlace(Goods goods)
    {
        if (goods.parentVessel is not null || goods.Node.Parent != RoomBase.Instance?.GroundPar || MyGlobal.Instance is not { leftRange: { } left, rightDownRange: { } right }) return null;
        var place = goods.pos;
        if (place.X < left.Position.X - 1 || place.X > right.Position.X + 1 || place.Y < right.Position.Y - 0.1f) return "lies outside the room";
        return goods is LittleFairy or PetFairy or FishMove or FI_Cloud or FI_SeedEater_Bird or FlyBroom { broomVessel.childGoodss.Count: > 0 } || place.Y < MyGroundLine.Instance.PointFromGround(place) + 0.1f ? null : "hangs in the air";
    }

    public void Dispose() => _visit.Dispose();
}
