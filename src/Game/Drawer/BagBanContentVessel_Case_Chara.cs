namespace Mossmere.Game;

/// The tab of people.
public sealed class BagBanContentVessel_Case_Chara : BagBanContentVessel_Case
{
    /// By the second piece of its object's name. An animal of the same name is somebody else.
    public Character? GetTarChara(string charaName) => childGoodss.OfType<Character>().FirstOrDefault(chara => CharacterPoint.NameOf(chara) == charaName);
}
