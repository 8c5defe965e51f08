using System.Collections;
using System.Numerics;
using Mossmere.Stage;

namespace Mossmere.Game;

/// Now and then, or when it is tapped, it plays one of its animations and goes back to its idle.
public class PlayAnimRandomTime : Component
{
    /// What plays at the start if none is named.
    public string startAnimName = "";
    public string[] animNames = [];
    /// By itself, not on taps.
    public bool randomPlay;
    /// Shortest and longest wait before it plays by itself, in seconds.
    public Vector2 delayTime = new(4, 7);
    /// How often it plays by itself, -1 = without end.
    public int loopsTimes = -1;
    public SoundType playSoundType = SoundType.none;
    public float soundDely;
    public Rig? skAnim;

    /// An animation begins; it has ended and the idle goes on.
    public Action? onTargetAnimPlay, onAnimBackPlay;

    public string lastAnimName { get; private set; } = "";

    protected override void OnFirstFrame()
    {
        skAnim ??= Node.GetBelow<Rig>(inactiveToo: true);
        if (skAnim is null) return;
        if (startAnimName == "") startAnimName = skAnim.Playing();
        else skAnim.Rest(startAnimName);
        skAnim.Completed += GoBack;
        if (!randomPlay) this.Button().OnMouseClick += PlayDBAmin;
    }

    protected override void OnEnabled()
    {
        if (randomPlay) Run(PlayNowAndThen());
    }

    IEnumerator PlayNowAndThen()
    {
        for (var left = loopsTimes; left != 0; left--)
        {
            yield return Wait.Seconds(Chance.Within(delayTime));
            PlayDBAmin();
        }
    }

    void GoBack(RigPlay play)
    {
        if (play.Name != lastAnimName) return;
        onAnimBackPlay.Raise();
        skAnim!.Rest(startAnimName);
    }

    /// Nothing while another animation plays.
    public void PlayDBAmin()
    {
        if (skAnim is null || skAnim.Playing() != startAnimName) return;
        if (playSoundType != SoundType.none) AudioManager.Instance.PlaySound(playSoundType, soundDely, false);
        onTargetAnimPlay.Raise();
        PlayDBAmin(Chance.AnyOf(animNames));
    }

    public void PlayDBAmin(string animName)
    {
        lastAnimName = animName;
        skAnim?.Play(animName);
    }
}
