/*
 * Swaps a figure for its twin, a row with the same name part and another shape. SwitchShape notes
 * the seat, empties it and hands over to FromAnimal or FromPerson, which make the twin, dress it
 * and seat it. A person who becomes an animal is not destroyed but kept in the animal's
 * packVessel, where FromAnimal looks for it on the way back.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// Exchanges a figure for itself in another shape. Outfit and held things come along; whoever becomes an animal waits inside it.
public static class CharaShapeCtrl
{
    static List<CharaConfigModel> Rows => [.. ConfigManager.Rows<CharaConfigModel>()];
    static CharaConfigModel? RowOf(int baseId) => ConfigManager.RowOf<CharaConfigModel>(baseId);
    static int BaseIdOf(Goods goods) => goods.saveEntity.id.baseId;

    /// The character's name without its shape.
    static string NameOf(CharaConfigModel row) => row.name.Split('_')[1];

    /// The same character in its other shapes.
    public static List<CharaConfigModel> GetOtherShapes(int charaBaseId) => RowOf(charaBaseId) is { } own
        ? Rows.FindAll(row => row.shapeType != own.shapeType && NameOf(row) == NameOf(own))
        : [];

    /// Only when there is exactly one such twin.
    public static bool CanSwitchShape(Goods goods, CharaShapeType tarShapeType, out int? tarShapeBaseId)
    {
        tarShapeBaseId = goods is IChara && RowOf(BaseIdOf(goods)) is { } own && own.shapeType != tarShapeType ? TwinOf(own, tarShapeType)?.baseId : null;
        return tarShapeBaseId is not null;
    }

    /// <summary>
    /// Names are compared by their second part between underscores, so "a_b_c" and "d_b_e" match on
    /// "b". No match, or two of them, gives null.
    /// </summary>
    static CharaConfigModel? TwinOf(CharaConfigModel own, CharaShapeType shape) =>
        Rows.FindAll(row => row.shapeType == shape && NameOf(row) == NameOf(own)) is [var only] ? only : null;

    /// Gives the figure that now stands in the room; none, and nothing has changed, when there is no such shape.
    public static Goods? SwitchShape(Goods goods, CharaShapeType tarShapeType, int? tarShapeBaseId)
    {
        if (RowOf(BaseIdOf(goods)) is not { } old) return null;
        // A given id is taken as it is, without comparing name or shape; only without one is the
        // twin searched for.
        if ((tarShapeBaseId is { } baseId ? RowOf(baseId) : TwinOf(old, tarShapeType)) is not { } target)
        {
            Log.Error($"找到不是一个符合的人{goods}   {tarShapeType}");
            return null;
        }
        var place = goods.parentVessel;
        // Read while the figure still sits there, because Make later copies this pos to the twin.
        if (place is not null) goods.pos = place.PlaceOf(goods);
        TouchFrame.Instance.RemoveTouchItem_Up(goods, false);
        if (UI_HandBook.UnlockTar(target.baseId)) GameUI.Instance.ShowUI_DisallowMultiple(UIPanelEnum.UI_DisplayHandBookPiecePanel, target.baseId);
        if (place is not null) goods.OutVessel(true);
        // Listeners still meet the old figure, already out of its seat, before any twin is made.
        EventManager.Instance.Send(EventID.OnSwitchShape_Before, goods, old.shapeType, target.shapeType);
        return goods is Chara_Animal animal ? FromAnimal(animal, target, place) : FromPerson(goods, target, place);
    }

    static Goods? FromAnimal(Chara_Animal animal, CharaConfigModel target, Vessel? place)
    {
        var packed = animal.packVessel.childGoodss.FirstOrDefault() as Character;
        packed?.OutVessel(true);
        // Person to animal and back ends here: the very same person returns, still wearing and
        // holding its things. A third shape needs a new twin, dressed from the packed person.
        if (packed is not null && RowOf(BaseIdOf(packed))?.shapeType == target.shapeType)
        {
            PutBack(packed, place);
            SpawnManager.Instance.MyDestory(animal, true);
            return packed;
        }
        if (Make(target, animal, place) is not { } twin) return null;
        // Must come before packed is destroyed, as its held things are moved over, not copied.
        Dress(twin, packed, target);
        SpawnManager.Instance.MyDestory(animal, true);
        if (packed is not null) SpawnManager.Instance.MyDestory(packed, true);
        PutBack(twin, place);
        return twin;
    }

    static Goods? FromPerson(Goods person, CharaConfigModel target, Vessel? place)
    {
        if (Make(target, person, place) is not { } twin) return null;
        if (person is IInBagBanStuff old && twin is IInBagBanStuff made) made.stuffData.belongTitle = old.stuffData.belongTitle;
        if (twin is Chara_Animal animal)
        {
            // Small animals carried by the person are set down first, or they would be packed away
            // along with it.
            foreach (var small in person.Node.GetAllBelow<Chara_Animal>(inactiveToo: true))
            {
                small.OutVessel(false);
                small.HitVessel();
            }
            animal.packVessel.InVessel_Rebuild(person);
        }
        else
        {
            Dress(twin, person as Character, target);
            SpawnManager.Instance.MyDestory(person, true);
        }
        // Animals are too big for a miniature board, and cannot hold on to a rope.
        if (place is MiniPlayVessel or Vessel_Rope && !place.CanInVessel(twin)) twin.HitVessel();
        else place?.InVessel(twin);
        return twin;
    }

    static Goods? Make(CharaConfigModel target, Goods old, Vessel? place)
    {
        // Made without a parent or position; both come from the seat or the old figure just below.
        // The parent is set before localAngle, which is relative to it.
        if (SpawnManager.Instance.CreateObject(target.baseId)?.entityBase is not Goods twin) return null;
        twin.HangBelow(place?.Node ?? old.Node.Parent);
        (twin.pos, twin.localAngle) = (old.pos, old.localAngle);
        return twin;
    }

    static void PutBack(Goods figure, Vessel? place)
    {
        // Without a seat the comparison is null == true, which is false, so the figure drops where
        // it is.
        if (place?.CanInVesselTitle(figure) == true) place.InVessel(figure);
        else figure.HitVessel();
    }

    /// Nobody was inside: it comes in the outfit of its row.
    static void Dress(Goods twin, Character? from, CharaConfigModel target)
    {
        if (twin is not Character to) return;
        // A person who was undressed stays so, because the row's outfit is used only when from is
        // null.
        to.bodyVessel?.ChangeClothes(from is null ? target.clothesName : from.bodyVessel?.clothesName, null, true);
        if (from is not null) MoveHeld(from, to);
    }

    /// Into the place of the same name; what finds none falls beside.
    static void MoveHeld(Character from, Character to)
    {
        foreach (var place in from.childVessel)
            foreach (var held in place.childGoodss.ToArray())
            {
                held.OutVessel(true);
                // Matched by node name at any depth, and only where that node carries a Vessel.
                if (to.Node.FindInChild(node => node.Name == place.Node.Name && node.Get<Vessel>() is not null)?.Get<Vessel>() is { } same) same.InVessel(held);
                else held.HitVessel();
            }
    }
}
