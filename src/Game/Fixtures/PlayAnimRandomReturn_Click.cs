using Mossmere.Stage;

namespace Mossmere.Game;

/// A prop that plays its next animation once when it is tapped, and goes back to its idle.
public class PlayAnimRandomReturn_Click : MyCollButton
{
    public string[] animNames = [];
    public bool isPlayInOrder = true;
    public int nowPlayIndex;
    public SoundType[] soundType = [];
    public float delayAudio;
    /// Deaf until the animation has ended.
    public bool isWaitFin = true;
    /// The first below if none is named.
    public Rig? skAnim;

    string startAnimName = "";

    protected override void OnFirstFrame()
    {
        skAnim ??= Node.GetBelow<Rig>(inactiveToo: true);
        if (skAnim is null) return;
        startAnimName = skAnim.Playing();
        skAnim.Completed += play => { if (play.Name == animNames[nowPlayIndex]) ResetSkAnim(); };
        OnMouseClick += PlayDBAmin;
    }

    public virtual void ResetSkAnim()
    {
        skAnim?.Rest(startAnimName);
        // Somebody else may have locked a button that does not wait.
        if (isWaitFin) SetBusy(false);
    }

    /// Something else happens to it: what it answered to a tap is over.
    public void PlayInstead(string animName)
    {
        ResetSkAnim();
        skAnim?.PlayOnce(animName, startAnimName);
    }

    public virtual void PlayDBAmin()
    {
        nowPlayIndex = AnimTrigger.Next(animNames, nowPlayIndex, isPlayInOrder);
        if (skAnim?.Play(animNames[nowPlayIndex]) is null) return;
        SetBusy(isWaitFin);
        this.PlayOneOf(soundType, delayAudio);
    }
}
