using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Workshop;

/// Nobody exists twice on the first day: who is there as an animal waits inside it, and nowhere else.
static class CheckPeople
{
    public static void Look(IEnumerable<string> places)
    {
        var things = places.SelectMany(place => SaveManager.Instance.GetInitData(place)?.Values.SelectMany(records => records).Select(record => (Place: place, Record: record)) ?? []).ToList();
        LookForFairies(things.Where(thing => thing.Record is BigFairySaveData).Select(thing => thing.Record.id.baseId));
        var everybody = things.Select(one => (one.Place, one.Record, Row: ConfigManager.RowOf<CharaConfigModel>(one.Record.id.baseId)))
            .Where(one => one.Row is not null);
        foreach (var name in everybody.GroupBy(one => one.Row!.name.Split('_')[1]))
        {
            var (animals, people) = (name.Where(one => one.Record is Chara_AnimalSaveData).ToList(), name.Where(one => one.Record is not Chara_AnimalSaveData).ToList());
            foreach (var animal in animals)
                if (!people.Exists(person => SaveCtrl.AnchorOf(person.Record.parPath) == animal.Record.id))
                    Log.Error($"{animal.Row!.name} carries nobody: a line `packVessel: figures/human_{name.Key}` below it packs its person in", animal.Place);
            if (people.Count > 1) Log.Error($"{name.Key} is there more than once: {string.Join(", ", people.Select(person => $"{person.Place} {person.Record.parPath}"))}");
        }
    }

    /// The telescope brings down whom it shows.
    static void LookForFairies(IEnumerable<int> there)
    {
        if (SpawnManager.Instance.CreateObject_Temp(MyConst.Ho_telescopeCanvas, null) is not { } sky) return;
        var spotted = sky.obj.GetAllBelow<Ho_Te_Stuff>(inactiveToo: true).ConvertAll(spot => spot.tarBaseId);
        SpawnManager.Instance.MyDestory(sky.entityBase, true);
        foreach (var twin in there.Concat(spotted).GroupBy(baseId => baseId).Where(same => same.Count() > 1))
            Log.Error($"{ConfigManager.RowOf<FairyConfigModel>(twin.Key)?.name} is there more than once");
    }
}
