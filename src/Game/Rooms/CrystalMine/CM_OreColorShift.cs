using Mossmere.Stage;
using static Mossmere.Game.SpOreColorType;

namespace Mossmere.Game;

/// The colours in which ore shines.
public static class CM_OreColorShift
{
    /// The main colours and the light ones.
    public static readonly IReadOnlyList<Dictionary<SpOreColorType, string>> oreColorData =
    [
        new() { [blue] = "#009DFA", [purple] = "#DF73ED", [green] = "#7FEA21", [purpleRed] = "#FF37A4", [yellow] = "#FFC600", [red] = "#FC3E37" },
        new() { [blue] = "#45D7FF", [purple] = "#FBB3FF", [green] = "#C6FF7B", [purpleRed] = "#FF83CA", [yellow] = "#FFFF12", [red] = "#FF7F87" },
    ];

    /// White for none.
    public static Color GetOreColor(SpOreColorType colorType, int mainIndex) => oreColorData[mainIndex].GetValueOrDefault(colorType, "#FFFFFF").TryParseHtmlString();
}
