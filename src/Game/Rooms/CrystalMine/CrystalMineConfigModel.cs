namespace Mossmere.Game;

/// The mine's own row says how cut stones look, and which of them make which wand.
public sealed partial class CrystalMineConfigModel
{
    public List<CM_SpOreData> spOreData = [];
    public List<CM_WandData> wandData = [];
}

public sealed class CM_SpOreData
{
    /// In the folder of the cut stones' pictures.
    public string sprName = "";
    public SpOreShapeType shapeType;
    public SpOreColorType colorType;
}

public sealed class CM_WandData
{
    /// The wand's kind.
    public int baseId;
    public SpOreShapeType shapType;
    public SpOreColorType colorType;
    public CrystalMineCtrl.WandWorkType workType;
    /// What addEffect sets off.
    public int effectBaseId;
    /// The picture that announces it on the wand machine.
    public string slotSprName = "";
}
