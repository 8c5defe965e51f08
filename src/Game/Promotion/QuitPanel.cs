/*
 * The page that asks whether to quit, with a picture of another game that leads to its details.
 * `ShowQitPanel` chooses the game by its place in the two lists and lets the panel pop up.
 */
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Stop playing, or play on? Beside it another game of the makers.
[NeedsChild("panel/infoImg"), NeedsChild("panel/cancelBtn"), NeedsChild("panel/quitBtn"), NeedsChild("panel/downloadBtn")]
public sealed class QuitPanel : Component
{
    /// One for each picture.
    public List<string> appNames = [];
    /// <summary>
    /// In the same order as `appNames`: one index picks both the picture shown and the name opened.
    /// </summary>
    [Names(AssetKind.Picture)] public List<string> appSprs = [];

    int nowAppIndex;

    protected override void OnCreated()
    {
        // Cancelling removes the page instead of hiding it; `QuitTime` sees that it is gone and
        // can make a new one.
        Node.FindButton("cancelBtn", Node.Remove);
        Node.FindButton("quitBtn", Host.Quit);
        // The index is read at the tap, so the button follows whatever `ShowQitPanel` set last.
        Node.FindButton("downloadBtn", () => AppDetailsCtrl.Instance.Open(appNames[nowAppIndex]));
    }

    public void ShowQitPanel(int nowIndex)
    {
        nowAppIndex = nowIndex;
        Node.Part<Sprite>("infoImg").Picture = appSprs[nowIndex];
        var panel = Node.Child("panel")!;
        panel.LocalScale = Vector3.Zero;
        panel.ScaleTo(1, 0.3f).With(Ease.OutBack);
    }
}
