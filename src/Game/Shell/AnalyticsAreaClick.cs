using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Logs an event whenever a finger comes down on its object's collider.
public sealed class AnalyticsAreaClick : Component
{
    /// Also when the interface lies over it.
    public bool ignoreUI;
    public string click_analyticsStr = "";

    protected override void OnFirstFrame() => TouchFrame.Instance.onTouchDown += OnTouchDown;
    protected override void OnRemoved() => TouchFrame.Instance.onTouchDown -= OnTouchDown;

    void OnTouchDown(Vector2 touchPos)
    {
        var world = SceneProperty.Instance.MainCam.ScreenToWorld(touchPos);
        if (IsActive && Node.Get<Collider>()?.Contains(world) == true && !IsHitUI(touchPos)) MyAnalytics.LogEvent(click_analyticsStr);
    }

    bool IsHitUI(Vector2 screenPos) => !ignoreUI && DontDestory.IsPointerHitUI(screenPos);
}
