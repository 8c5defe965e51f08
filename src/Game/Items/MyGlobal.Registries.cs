using Mossmere.Stage;

namespace Mossmere.Game;

/// Who is in the room, for those who search it.
public sealed partial class MyGlobal
{
    /// Everybody who wears, holds and eats things.
    public static List<ICharaInsideVesselPar> charaInsideVesselPars { get; } = [];
    /// Every part of a body that takes things, by kind.
    public static Dictionary<_MyTitleEnum, List<CharaInsideVessel>> AllCharaVesselDic { get; } = [];
    public static List<Food> AllFoods { get; } = [];
    public static List<IDragHitTar> AllDragHitTars { get; } = [];
    public List<GiftPoint> giftPoints { get; } = [];

    static MyGlobal() => Theatre.Closing += () =>
    {
        charaInsideVesselPars.Clear();
        AllCharaVesselDic.Clear();
        AllFoods.Clear();
        AllDragHitTars.Clear();
        _hands.Clear();
    };

    static readonly List<CharaHandVessel> _hands = [];

    /// All hands, the frontmost first. Asked in every frame of a drag, so the list is the same one each time.
    public static List<CharaHandVessel> HandsByDepth()
    {
        _hands.Clear();
        if (!AllCharaVesselDic.TryGetValue(_MyTitleEnum.characters_hand, out var all)) return _hands;
        foreach (var vessel in all)
        {
            if (vessel is not CharaHandVessel hand) continue;
            var place = _hands.Count;
            while (place > 0 && hand.Node.Position.Z < _hands[place - 1].Node.Position.Z) place--;
            _hands.Insert(place, hand);
        }
        return _hands;
    }

    /// The thing itself, or the clothes stands that belong to a room.
    static IEnumerable<ICharaInsideVesselPar> FiguresOf(GoData copy) =>
        (copy.entityBase is MulEntity whole ? whole.toSaveEntitys.Prepend(whole) : [copy.entityBase]).OfType<ICharaInsideVesselPar>();

    void OnCreatObj(object[] args)
    {
        var copy = (GoData)args[0];
        foreach (var owner in FiguresOf(copy))
        {
            charaInsideVesselPars.Add(owner);
            foreach (var (kind, vessels) in owner.childCharaVesselDic)
            {
                if (!AllCharaVesselDic.TryGetValue(kind, out var all)) AllCharaVesselDic[kind] = all = [];
                all.AddRange(vessels.Except(all));
            }
        }
        if (copy.entityBase is Food food) AllFoods.Add(food);
        if (copy.entityBase is GiftPoint point) giftPoints.Add(point);
        AllDragHitTars.AddRange(copy.obj.GetAllBelow<IDragHitTar>().Except(AllDragHitTars));
        HB_RoomPuzzleTar.HideAllOf(copy);
    }

    void OnDeleObj(object[] args)
    {
        var copy = (GoData)args[0];
        foreach (var owner in FiguresOf(copy))
        {
            charaInsideVesselPars.Remove(owner);
            foreach (var (kind, vessels) in owner.childCharaVesselDic)
                if (AllCharaVesselDic.TryGetValue(kind, out var all) && all.RemoveAll(vessels.Contains) > 0 && all.Count == 0) AllCharaVesselDic.Remove(kind);
        }
        if (copy.entityBase is Food food) AllFoods.Remove(food);
        if (copy.entityBase is GiftPoint point) giftPoints.Remove(point);
        AllDragHitTars.RemoveAll(target => target is not Component { IsGone: false } component || component.Node.IsInside(copy.obj));
    }

    /// Nobody reaches for anything any more.
    public void ResetAllArms() => HandsByDepth().ForEach(static hand => hand.Raise(false));
}
