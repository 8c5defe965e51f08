using Mossmere.Stage;

namespace Mossmere.Game;

/// On a room's root: one that is narrower than the screen becomes as wide as it, and can then hardly be pulled past its ends.
public sealed class FitLeftRightPoint : Component
{
    const float Ordinary = 1, Widened = 0.1f;

    /// How far the view can be pulled past this room's ends.
    public float camSmothDis = Ordinary;

    bool isInit;

    protected override void OnFirstFrame()
    {
        var half = SceneProperty.Instance.HalfScreenWidth_World;
        if (Node.Child("Left") is { } left && Node.Child("Right") is { } right && right.Position.X < half)
        {
            left.Position = new(-half, left.Position.Y, 0);
            right.Position = new(half, right.Position.Y, 0);
            camSmothDis = Widened;
        }
        isInit = true;
        MoveCam.Instance.smothDis = camSmothDis;
    }

    protected override void OnEnabled()
    {
        if (isInit) MoveCam.Instance.smothDis = camSmothDis;
    }

    protected override void OnDisabled() => MoveCam.Instance.smothDis = Ordinary;
}
