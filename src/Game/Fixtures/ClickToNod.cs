using Mossmere.Stage;

namespace Mossmere.Game;

/// Gives way a little when it is tapped, with all that stands on it. It sounds like furniture unless it says otherwise.
public sealed class ClickToNod : MyCollButton
{
    const float Pressed = 0.93f, DownTime = 0.08f, UpTime = 0.3f;

    public SoundType soundType = SoundType.putFurniture;
    /// What gives way; the button itself if none is named.
    public Node? nodding;

    Tween? _nod;

    public ClickToNod() => clickPlaySound = false;

    protected override void OnFirstFrame() => OnMouseClick += Nod;

    void Nod()
    {
        if (_nod is { HasEnded: false }) return;
        AudioManager.Instance.PlaySound(soundType);
        var node = nodding ?? Node;
        var height = node.LocalScale.Y;
        _nod = Tweens.Sequence(node).Append(node.ScaleYTo(height * Pressed, DownTime)).Append(node.ScaleYTo(height, UpTime).With(Ease.OutBack));
    }
}
