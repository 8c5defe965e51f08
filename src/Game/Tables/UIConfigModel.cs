/*
 * Pairs a name with a panel type, which starts at the enum's zero value.
 */
namespace Mossmere.Game;

public sealed class UIConfigModel : ConfigModel
{
    public string name = "";
    public UIPanelEnum panelType;
}
