namespace Mossmere.Game;

/// The mine's own row says how cut stones look.
public sealed partial class CrystalMineConfigModel
{
    public List<CM_SpOreData> spOreData = [];
}

public sealed class CM_SpOreData
{
    /// In the folder of the cut stones' pictures.
    public string sprName = "";
    public SpOreShapeType shapeType;
    public SpOreColorType colorType;
}
