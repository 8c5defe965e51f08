namespace Mossmere.Game;

/// The fairy island. What potions are is said here.
public sealed class FairyIslandCtrl : RoomBase
{
    /// What a potion does to the pool. By itself it only colours the water.
    public class PotionInfo
    {
        /// Into the pool's lists of pictures and colours.
        public int potionIndex;
    }

    /// Whoever bathes in it takes this shape.
    public sealed class PotionInfo_ChangeShape : PotionInfo
    {
        public CharaShapeType tarShapeType;
    }

    /// Whoever bathes in it has this over his head.
    public sealed class PotionInfo_HeadEffect : PotionInfo
    {
        public int effectBaseId;
    }

    /// A bottle with a potion in it.
    public interface IFIPotion
    {
        PotionInfo potionInfo { get; }
    }
}
