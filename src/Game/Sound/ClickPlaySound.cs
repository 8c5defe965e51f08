namespace Mossmere.Game;

/// Sounds when it is tapped; tapped again, it begins anew.
public sealed class ClickPlaySound : MyCollButton
{
    public SoundType soundType = SoundType.none;

    int audioId = -1;

    public override void InitAll()
    {
        base.InitAll();
        OnMouseClick += PlayAnew;
    }

    void PlayAnew()
    {
        AudioManager.Instance.StopSound(audioId);
        audioId = AudioManager.Instance.PlaySound(soundType);
    }
}
