using Mossmere.Stage;

namespace Mossmere.Game;

/// A sky that is there as long as this is.
public sealed class SceneWeather : Component
{
    public Node? sky_Obj;

    protected override void OnEnabled() => Show(true);
    protected override void OnDisabled() => Show(false);

    void Show(bool isOn)
    {
        if (sky_Obj is { IsGone: false } sky) sky.IsOn = isOn;
    }
}
