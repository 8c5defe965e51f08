using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Goes into a cup of milk tea, to its bottom or on top.
[NeedsChild("point")]
public sealed class ML_MT_Snack : Food, ML_MilkTea.IMilkTeeElem
{
    public ML_MilkTea.SnackType snackType;

    /// Comes to lie where the cup has its place.
    public Vector3 Point => Node.Child("point")!.LocalPosition;
}

/// A straw. The cup keeps only its picture.
[NeedsChild("straw")]
public sealed class ML_MT_Straw : Toys, ML_MilkTea.IMilkTeeElem
{
    public string SprName => Path.GetFileName(Node.Part<Sprite>("straw").Picture);
}
