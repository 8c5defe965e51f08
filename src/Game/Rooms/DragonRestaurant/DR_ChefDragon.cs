using Mossmere.Stage;

namespace Mossmere.Game;

/// Counts how often the cook is tapped.
public sealed class DR_ChefDragon : Component
{
    protected override void OnFirstFrame() => this.Button().OnMouseClick += () => MyAnalytics.LogEvent("厨师龙的点击次数");
}
