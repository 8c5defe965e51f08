using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The makers' film at the start of the program. Any tap ends it; one that cannot play ends at once.
public sealed class VimolandAnim : Component
{
    const string Film = "intro";
    const float FadeSeconds = 0.4f;

    /// None once the title is there.
    public static VimolandAnim? Instance => Scene.Find<VimolandAnim>();

    Button? btn;
    Rig? videoPlayer;
    Task _pictures = Task.CompletedTask;
    bool _hasEnded;

    /// Once, when it is over or was tapped away. Its last picture stays until Leave.
    public Action? onAnimFin;

    public bool IsPlaying => !_hasEnded && videoPlayer is { Now: not null };

    /// Gets the film ready; the first call counts.
    public void InitAnim()
    {
        if (btn is not null) return;
        (btn, videoPlayer) = (Node.FindInChild<Button>("bg") ?? this.AddOrGetComponent<Button>(), Node.GetBelow<Rig>(inactiveToo: true));
        btn.Clicked += FinAnim;
        btn.Clickable = false;
        _pictures = Pictures.Prepare(Node);
        if (videoPlayer is null) return;
        videoPlayer.Completed += _ => FinAnim();
        videoPlayer.Node.IsOn = false;
    }

    public void PlayAnim()
    {
        InitAnim();
        RoutineUtils.StartRoutine_z(PlayWhenReady());
    }

    IEnumerator PlayWhenReady()
    {
        yield return Wait.Until(() => _pictures.IsCompleted);
        btn!.Clickable = true;
        if (videoPlayer is not null) videoPlayer.Node.IsOn = true;
        if (videoPlayer?.Play(Film, blend: 0) is null) FinAnim();
    }

    public void FinAnim()
    {
        if (_hasEnded) return;
        _hasEnded = true;
        btn!.Clickable = false;
        if (videoPlayer is not null) videoPlayer.Halted = true;
        onAnimFin.Raise();
    }

    public void Leave() => Node.FadeAway(FadeSeconds);
}
