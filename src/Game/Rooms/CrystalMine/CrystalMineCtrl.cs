namespace Mossmere.Game;

/// The mine, above the ground and below.
public sealed class CrystalMineCtrl : RoomBase
{
    /// What a gem wand does.
    public enum WandWorkType { turnHuge, turnMini, turnInvisibly, addEffect }

    public static CrystalMineConfigModel? configModel => ConfigManager.Instance.GetConfigModelItem(MyConst.CrystalMine) as CrystalMineConfigModel;
}
