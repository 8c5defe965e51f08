using System.Globalization;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The diamond counter.
public sealed class DiamondPanel : Component
{
    protected override void OnFirstFrame() => UpdateShowDiamond(0);

    /// Adds to the stored balance and shows it.
    public void UpdateShowDiamond(int addCount)
    {
        var info = SaveManager.Instance.DataInfo_Room;
        info.diamond += addCount;
        if (Node.FindChild("diamondText")?.Get<Text>() is { } text) text.Words = info.diamond.ToString(CultureInfo.InvariantCulture);
    }
}
