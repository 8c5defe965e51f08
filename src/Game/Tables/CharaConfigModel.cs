namespace Mossmere.Game;

public enum CharaShapeType { human, orc, animal }

/// A character in one of its shapes. Rows whose names have the same second word, "human_tuzi" and "orc_tuzi", are twins.
public sealed class CharaConfigModel : ConfigModel
{
    public string name = "";
    public CharaShapeType shapeType;
    /// Worn from the first day on.
    public string clothesName = "";
    /// The name of the ornament worn from the first day on.
    public string toushiName = "";
    public string wingName = "";
}
