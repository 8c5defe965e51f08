using Mossmere.Stage;

namespace Mossmere.Game;

/// Plays one animation forwards and, at the next tap, back again. It rests where that ends.
public class PlayDBAnimFB : Component
{
    public string startAnimName = "";
    public string animName = "";
    /// The next play runs forwards.
    public bool isForword = true;
    /// With isForword, at the end of every play and every turn of the idle.
    public Action<bool>? onAnimFinished;
    public Rig? skAnim;

    public bool isPlayDone { get; private set; } = true;

    protected override void OnFirstFrame()
    {
        skAnim ??= Node.GetBelow<Rig>(inactiveToo: true);
        if (skAnim is null) return;
        skAnim.Rest(startAnimName == "" ? skAnim.Playing() : startAnimName);
        skAnim.Completed += _ =>
        {
            onAnimFinished.Raise(isForword);
            isPlayDone = true;
        };
        Node.Get<TouchItem>()?.MyOnTouchClick += PlayDBAmin;
    }

    public void PlayDBAmin()
    {
        if (!isPlayDone || skAnim is null) return;
        var reached = skAnim.Now?.Time ?? 0;
        if (skAnim.Play(animName, backwards: !isForword) is not { } play) return;
        if (!isForword) play.Time = reached;
        (isPlayDone, isForword) = (false, !isForword);
    }
}
