namespace Mossmere.Game;

public enum FairyType { none, bigFairy, littleFairy, petFairy }

public sealed class FairyConfigModel : ConfigModel
{
    public string name = "";
    public FairyType fairyType;
    /// Worn by a big fairy from the first day on.
    public string clothesName = "";
}
