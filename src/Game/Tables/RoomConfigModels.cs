namespace Mossmere.Game;

// The things of each room. Fields of its own belong to the room.

public sealed partial class FairyIslandConfigModel : ConfigModel { public string name = ""; }
public sealed partial class SelectRoomConfigModel : ConfigModel { public string name = ""; }
public sealed partial class HomeConfigModel : ConfigModel { public string name = ""; }
public sealed partial class MermaidBeachConfigModel : ConfigModel { public string name = ""; }
public sealed partial class MagicLaneConfigModel : ConfigModel { public string name = ""; }
public sealed partial class RemainsConfigModel : ConfigModel { public string name = ""; }
public sealed partial class CastleConfigModel : ConfigModel { public string name = ""; }
public sealed partial class DragonRestaurantConfigModel : ConfigModel { public string name = ""; }
public sealed partial class SnowMountainConfigModel : ConfigModel { public string name = ""; }
public sealed partial class CrystalMineConfigModel : ConfigModel { public string name = ""; }
public sealed partial class HunterStoreConfigModel : ConfigModel { public string name = ""; }
