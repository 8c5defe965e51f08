namespace Mossmere.Game;

/// A tool, key, egg or other thing of the drawer's magic tab.
public sealed class MagicPropConfigModel : ConfigModel
{
    public string name = "";
    /// What hatches from an egg.
    public int tarPetFairyBaseId;
    /// The word that a keyhole must carry to take this key.
    public string keyKeyword = "";
    /// What the loom makes of a cotton.
    public string tarClothesName = "";
}
