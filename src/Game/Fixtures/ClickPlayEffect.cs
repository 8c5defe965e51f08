using Mossmere.Stage;

namespace Mossmere.Game;

/// A tap turns something that streams on and off: a water tap, a fountain.
public class ClickPlayEffect : MyCollButton
{
    public Particles? par;
    /// When it is turned on.
    public SoundType soundType = SoundType.none;
    public bool isPlay;

    protected override void OnFirstFrame()
    {
        OnMouseClick += OnClick;
        ChangeParStates();
    }

    public virtual void ChangeParStates()
    {
        if (isPlay) par?.Play();
        else par?.StopEmitting();
    }

    public virtual void OnClick()
    {
        isPlay = !isPlay;
        if (isPlay) AudioManager.Instance.PlaySound(soundType);
        ChangeParStates();
    }
}
