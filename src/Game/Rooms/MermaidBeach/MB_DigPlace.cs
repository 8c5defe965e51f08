using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The damp sand. Now and then a wet spot comes up at one of its children, and something lies below it.
public sealed class MB_DigPlace : BasicEntity
{
    const float minDis = 3;
    /// After so many spots something rare may come again.
    const int LeastBetween = 3, MostBetween = 5;

    /// Where that stands which was dug out.
    public MB_DP_Vessel? digPlaceVessel;

    /// What is still in the sand.
    public List<MB_ShovelStuffData> creStuffDatas { get; internal set; } = [];
    List<MB_DP_DigPoint> digPoints = [];
    int _spots, _nextRare = NextIn();

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        creStuffDatas = [.. (MermaidBeachCtrl.configModel?.stuffData ?? []).Select(row => row with { canCreTimes = LeftOf(row) })];
        Run(CreateDigPoints());
    }

    /// No more than there ever was; below 0 without end.
    int LeftOf(MB_ShovelStuffData row) =>
        row.canCreTimes > 0 && creStuffDatas.Find(known => known.tarBaseId == row.tarBaseId) is { } known ? Math.Clamp(known.canCreTimes, 0, row.canCreTimes) : row.canCreTimes;

    static int NextIn() => LeastBetween + Chance.Below(MostBetween - LeastBetween + 1);

    IEnumerator CreateDigPoints()
    {
        for (; ; )
        {
            yield return Wait.Seconds(Chance.Between(3.3f, 5) + (++_spots % 4 == 0 ? 1 : 0));
            digPoints.RemoveAll(point => !point.Node.IsActive);
            var place = Chance.AnyOf(Node.Children).Position;
            if (IsFree(place) && SpawnManager.Instance.CreateObject_Temp(MyConst.MB_digPoint, Node, place)?.entityBase is MB_DP_DigPoint point)
            {
                digPoints.Add(point);
                point.SprayWater(this);
            }
        }
    }

    bool IsFree(Vector3 place)
    {
        var taken = digPoints.Select(point => point.pos).Concat(digPlaceVessel!.childGoodss.Select(digPlaceVessel.PlaceOf));
        return taken.All(other => Vector2.Distance(other.Flat(), place.Flat()) > minDis);
    }

    /// The treasure first of all, then shells and toys, and every few spots something rare. None when the sand is empty.
    public MB_ShovelStuffData? ChooseStuff()
    {
        var (first, second) = (creStuffDatas.ElementAtOrDefault(0), creStuffDatas.ElementAtOrDefault(1));
        if (first is { canCreTimes: not 0 }) return first;
        var endless = creStuffDatas.FindAll(row => row.canCreTimes < 0);
        if (_spots < _nextRare && endless.Count > 0) return Chance.AnyOf(endless);
        if (second is { canCreTimes: not 0 }) return second;
        _nextRare = _spots + NextIn();
        var rare = creStuffDatas.FindAll(row => row.canCreTimes > 0);
        return rare.Count > 0 ? Chance.AnyOf(rare) : endless.Count > 0 ? Chance.AnyOf(endless) : null;
    }

    public void MinusCanCreatTimes(int tarBaseId, int minusTimes)
    {
        if (creStuffDatas.Find(row => row.tarBaseId == tarBaseId) is { canCreTimes: > 0 } row) row.canCreTimes -= minusTimes;
    }
}

public class MB_DigPlaceSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner)
{
    public override void Init_FirstRun()
    {
        base.Init_FirstRun();
        ((MB_DigPlace)entityBase).creStuffDatas = [.. (MermaidBeachCtrl.configModel?.stuffData ?? []).Select(row => row with { })];
    }
}

public class MB_DigPlaceSaveData : BasicSaveData
{
    [OfThing] public List<MB_ShovelStuffData> creStuffDatas = [];
}
