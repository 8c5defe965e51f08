namespace Mossmere.Game;

/// The tab of people.
public sealed class BagBanContentVessel_Case_Chara : BagBanContentVessel_Case
{
    /// The very one, or else somebody called so: the second piece of an object's name. An animal of the same name is somebody else.
    public Character? GetTarChara(string charaName, Id id = default)
    {
        var people = childGoodss.OfType<Character>().ToList();
        return people.Find(chara => chara.saveEntity.id == id) ?? people.Find(chara => CharacterPoint.NameOf(chara) == charaName);
    }
}
