using Mossmere.Stage;

namespace Mossmere.Game;

/// Sounds without end while its object is there, the quieter the farther away: a waterfall, a fire.
public sealed class St_3DSound : Component
{
    public SoundType soundType = SoundType.none;
    /// The sound moves along with this object; unless set otherwise, with its own.
    public Node? parend;
    /// Carries the sound.
    public Node? childTemp;

    int audioId = -1;

    protected override void OnCreated()
    {
        parend ??= Node;
        childTemp ??= new("temp", parend);
    }

    protected override void OnEnabled()
    {
        audioId = AudioManager.Instance.PlaySound_3D(soundType, Node.Position.Flat(), loop: true);
        if (AudioManager.Instance.GetAudioSourceItem(audioId) is not { } item) return;
        item.Node.SetParent(childTemp);
        item.Node.LocalPosition = default;
        item.Node.Position = item.Node.Position with { Z = 0 };
    }

    protected override void OnDisabled() => AudioManager.Instance.StopSound(audioId);
}
