using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A film over everything, with a button that ends it at any time. It brings its own music, since the game is silent meanwhile.
[NeedsChild("closeBtn")]
public sealed class RewardFilm : Component
{
    const float FadeSeconds = 0.3f;

    Rig? _film;
    int _music = -1;
    bool _isOver;

    [Names(AssetKind.Sound)] public string music = "";

    /// Once, with whether it was watched to its end.
    public Action<bool>? onFin;

    protected override void OnFirstFrame()
    {
        _film = Node.GetBelow<Rig>(inactiveToo: true);
        Node.Part<Button>("closeBtn").Clicked += Stop;
        EventManager.Instance.Register(EventID.StartLoading, Stop);
        Run(PlayWhenReady());
    }

    IEnumerator PlayWhenReady()
    {
        var pictures = Pictures.Prepare(Node);
        yield return Wait.Until(() => pictures.IsCompleted);
        _film?.Node.IsOn = true;
        if (_film?.Play("film", blend: 0) is not { } play)
        {
            Stop();
            yield break;
        }
        play.Completed += _ => End(wasWatched: true);
        _music = Sounds.Play(music, new() { Loop = true });
    }

    void Stop() => End(wasWatched: false);

    void End(bool wasWatched)
    {
        if (_isOver) return;
        _isOver = true;
        EventManager.Instance.UnRegister(EventID.StartLoading, Stop);
        Sounds.Stop(_music, FadeSeconds);
        Node.FadeAway(FadeSeconds);
        onFin.Raise(wasWatched);
    }

    /// Whoever waits for it never waits in vain.
    protected override void OnRemoved() => Stop();
}
