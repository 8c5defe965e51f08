namespace Mossmere.Game;

/// The tab of people.
public sealed class BagBanContentVessel_Case_Chara : BagBanContentVessel_Case
{
    /// By the second piece of its object's name.
    public Goods? GetTarChara(string charaName) => childGoodss.Find(goods => CharacterPoint.NameOf(goods) == charaName);
}
