using Mossmere.Stage;

namespace Mossmere.Game;

/// The key that goes back asks whether to stop playing, unless something in front is to be left first.
public sealed class QuitTime : Component
{
    /// The other game that the next question shows.
    int appIndex;
    QuitPanel? _panel;

    bool isShowPanel => _panel is { IsGone: false };

    protected override void OnFrame()
    {
        if (Fingers.BackPressed && !isShowPanel && !IsSomethingInFront) ShowQuitPanel();
    }

    public static bool IsSomethingInFront => GameUI.Instance.IsAnyUIShowed || Scene.Find<SettingUI>() is { IsUnfolded: true } || Scene.FindAll<BackKey>().Exists(key => key.IsInFront);

    public void ShowQuitPanel()
    {
        _panel = CPManager.MakePage<QuitPanel>("QuitPanel", Node);
        if (_panel is null) return;
        _panel.ShowQitPanel(appIndex);
        appIndex = (appIndex + 1) % _panel.appNames.Count;
    }
}
