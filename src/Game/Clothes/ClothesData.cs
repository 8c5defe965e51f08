using System.Numerics;

namespace Mossmere.Game;

/// The parts of a garment. Each is also the name of the object that shows it on a figure.
public enum BodyEnum { CLArm, CBody, CRArm, CLLeg, CRLeg, Cape }

/// A dress holds the legs still.
public enum clothesType { normal, dress }

/// All garments by name.
public sealed class AllClothesData
{
    public Dictionary<string, ClothesData> allClothesDataDic = [];
}

public sealed class ClothesData
{
    public Dictionary<BodyEnum, ClothesPartData> clothesPosDic = [];
    public clothesType clothesType;
    public List<ClothesInset> clothesInset = [];
}

public sealed class ClothesPartData
{
    /// Empty where the garment leaves the body free.
    public string sprName = "";
    public Vector2 clothesPos;
    public bool isFlipX;
}

/// Something that comes with a garment: a lantern at the belt, say.
public sealed class ClothesInset
{
    /// Where it hangs, seen from the figure.
    public string parPath = "";
    public Vector3 lPos;
    public string loadPath = "";
}
