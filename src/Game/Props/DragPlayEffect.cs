/*
 * Plays particles and a looping sound from touch down until touch up, or until the component is
 * disabled.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// Leaves a trail as long as it is held.
[NeedsComponent(typeof(TouchItem))]
public sealed class DragPlayEffect : Component
{
    public Particles part = null!;
    public SoundType playSound = SoundType.none;

    /// <summary>
    /// Holds -1 until the first touch; Stop passes it on even then, as when disabled untouched.
    /// </summary>
    int audioId = -1;

    protected override void OnCreated()
    {
        part.PlaysWhenShown = false;
        var item = Node.Get<TouchItem>()!;
        item.MyOnTouchDown += () =>
        {
            audioId = AudioManager.Instance.PlaySound(playSound, loop: true);
            part.Play();
        };
        item.MyOnTouchUp += Stop;
    }

    protected override void OnDisabled() => Stop();

    void Stop()
    {
        AudioManager.Instance.StopSound(audioId);
        part.StopEmitting();
    }
}
