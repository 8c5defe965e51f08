using Mossmere.Stage;

namespace Mossmere.Game;

/// The ears of the game, of which there is one pair.
public sealed class AudioListenerCtrl : Component
{
    public static AudioListenerCtrl Init()
    {
        if (Sounds.Listener is { IsGone: false }) Log.Info("场景有个AudioListener，删了");
        return new Node("AudioListener", AudioManager.Instance.Node).Add<AudioListenerCtrl>();
    }

    protected override void OnCreated() => Sounds.Listener = Node;
}
