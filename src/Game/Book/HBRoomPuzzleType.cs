/*
 * Gives every hidden book piece a number of its own, which HBPuzzleCollectData keeps as its
 * puzzleType. No value is written out, so a number is just the place in the list, counted from 0,
 * and the order of the names is what must not change.
 */
namespace Mossmere.Game;

/// The hidden book pieces: the room's word, then the piece's. Numbers are saved: append only.
public enum HBRoomPuzzleType
{
    /// <summary>
    /// This is 0, and so what a puzzleType holds before anything is assigned to it.
    /// </summary>
    none,
    /// <summary>
    /// The home pieces are 1 to 15. A name put in behind them would move fairyIsland_ZiWangHua from
    /// 16 to 17, and a saved 16 would then mean another piece.
    /// </summary>
    home_YeZiDeng, home_FenHua, home_YiZiHongHua, home_XiangKuang, home_YiZi, home_TianTianQuan, home_HongHuLu, home_LuoBoKuang,
    home_FenMoGu, home_FengLingCao, home_FenMianHua, home_LiWuHe, home_LvYuanDeng, home_SaoBa, home_LanYuanDeng,
    fairyIsland_ZiWangHua, fairyIsland_LongZiHua, fairyIsland_LiWuHe, fairyIsland_HuangMoGu, fairyIsland_PingGuo,
    fairyIsland_XiangJiao, fairyIsland_HuiNiao, fairyIsland_HuangShiLaiMu, fairyIsland_ZiShiRenHua, fairyIsland_BaiMoGu,
    castle_HouZi, castle_PingGuo, castle_JuZi, castle_LiWuHe, castle_YiZi, castle_QiZi, castle_ZhuoHua, castle_TianWenJing,
    castle_Ding,
    crystalMine_GuaHuo, crystalMine_Deng, crystalMine_ChaJu, crystalMine_KuangShi1, crystalMine_KuangShi2, crystalMine_LiWuHe,
    crystalMine_KuangShi3, crystalMine_HuoShanMoGu, crystalMine_HuoBa,
    dragonRestaurant_ZiHua, dragonRestaurant_XiaoPiaoJi, dragonRestaurant_MoGuYi, dragonRestaurant_MuYi1,
    dragonRestaurant_LanSeHua, dragonRestaurant_MoFaQiu, dragonRestaurant_XiaoHongLong, dragonRestaurant_MuYi2,
    dragonRestaurant_BeiZi, dragonRestaurant_ZiHuaPing, dragonRestaurant_MuTong, dragonRestaurant_XiangChang,
    mermaidBeach_LianHua, mermaidBeach_LanMianHua, mermaidBeach_ZiHua, mermaidBeach_YeZiShu, mermaidBeach_YeGuo,
    mermaidBeach_HaiXing, mermaidBeach_BaiJiuShengQuan, mermaidBeach_ShanHu, mermaidBeach_DaBeiKeDeng,
    hunterStore_XinLongZi, hunterStore_Paizi, hunterStore_YuMaoBi, hunterStore_MoGu, hunterStore_GaoLaZhu, hunterStore_TianPing,
    hunterStore_XingXingLongZi,
    snowMountain_SongShu1, snowMountain_LanXueQiaoYi, snowMountain_XueKuai1, snowMountain_XueKuai2, snowMountain_ShuDun,
    snowMountain_MianHuaBingKuai, snowMountain_XueKuai3, snowMountain_LiWuHe, snowMountain_ShuiPiao, snowMountain_SongShu2,
    /// <summary>
    /// A new piece goes after magicLane_Hua, which is 95, whatever its room; so a room's pieces
    /// need not stay side by side.
    /// </summary>
    magicLane_ChiBangSaoBa, magicLane_LiWuDui, magicLane_XiuXiuJia, magicLane_SangShen, magicLane_NaiCha, magicLane_LuDeng1,
    magicLane_XiaoChouPai, magicLane_tangPingZi, magicLane_ZiMianHua, magicLane_LuDeng2, magicLane_HeiQiuLongZi,
    magicLane_TiShiZhi, magicLane_LaZhu, magicLane_Hua,
}
