namespace Mossmere.Game;

// Tables whose rows have nothing but a name.

/// What belongs to the drawer.
public sealed class BagBanConfigModel : ConfigModel { public string name = ""; }

public sealed class ReturnGoodsPointConfigModel : ConfigModel { public string name = ""; }

/// The garments' shared templates and data.
public sealed class ClothesConfigModel : ConfigModel { public string name = ""; }

/// Hats, wings and other ornaments; a character's row names them.
public sealed class PeiShiConfigModel : ConfigModel { public string name = ""; }

public sealed class EffectConfigModel : ConfigModel { public string name = ""; }

/// What several rooms share.
public sealed class OthersConfigModel : ConfigModel { public string name = ""; }
