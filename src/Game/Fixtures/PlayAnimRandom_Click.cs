/*
 * Moves on to another animation at each tap, loops it, plays a sound and then tells its listeners.
 */
using Mossmere.Stage;

namespace Mossmere.Game;

/// Each tap begins another animation, which goes on until the next tap.
public class PlayAnimRandom_Click : Component
{
    public string[] animNames = [];
    public bool isPlayInOrder = true;
    public int nowPlayIndex;
    public SoundType[] soundType = [];
    public float delayAudio;
    public Rig? skAnim;
    /// An animation begins.
    public Action? onTargetAnimPlay;

    protected override void OnFirstFrame()
    {
        skAnim ??= Node.GetBelow<Rig>(inactiveToo: true);
        this.Button().OnMouseClick += PlayDBAmin;
    }

    public void PlayDBAmin()
    {
        // The index is stored before the play begins, so a listener of onTargetAnimPlay finds the
        // new animation's index in nowPlayIndex.
        nowPlayIndex = AnimTrigger.Next(animNames, nowPlayIndex, isPlayInOrder);
        skAnim?.Play(animNames[nowPlayIndex], loop: true);
        this.PlayOneOf(soundType, delayAudio);
        onTargetAnimPlay.Raise();
    }
}
