using Mossmere.Stage;

namespace Mossmere.Game;

/// Sounds and sparkles at each press of its thing, or of its button.
public sealed class DownPlayEffect : Component
{
    public Particles? par;
    public SoundType soundType = SoundType.none;

    protected override void OnFirstFrame()
    {
        if (Node.Get<TouchItem>() is { } item) item.MyOnTouchDown += PlayEffect;
        else this.Button().OnMouseDown_ += PlayEffect;
    }

    public void PlayEffect()
    {
        AudioManager.Instance.PlaySound(soundType);
        par?.Play();
    }
}
