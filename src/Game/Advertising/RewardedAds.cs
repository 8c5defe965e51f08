using Mossmere.Stage;

namespace Mossmere.Game;

/// Short films that earn something.
public sealed class RewardedAds : SceneSingleton<RewardedAds>
{
    /// Runs the call only when the film was watched to its end.
    public void ShowAds(CallBack? onReward) => Log.Warn("no film is there yet");
}
