namespace Mossmere.Stage;

/// One wish under way, timed by the clock whether a loudspeaker plays it or not.
sealed class PlayingSound
{
    /// In steps.
    const int AtOnce = 4;

    readonly SoundWish _wish;
    readonly SoundSource _source;
    readonly Fader _volume;
    readonly long _start;
    bool _started, _stopsWhenFaded;

    public int Id { get; }
    public Track Track { get; }
    public bool IsOver { get; private set; }

    public PlayingSound(int id, SoundSource source, SoundWish wish)
    {
        (Id, _source, _wish, _volume, Track) = (id, source, wish, new(wish.Volume), new(wish.Loop));
        _start = Clock.Steps + Clock.StepsIn(wish.Delay);
        Track.Recording = source.Ready;
        // A loop may come in late, what answers a tap may not.
        if (Track.Recording is null && (Theatre.Settings.IsHeard || !wish.Loop)) new Task(() => Track.Recording = source.Get()).Start(wish.Loop ? Backstage.Threads : TaskScheduler.Default);
    }

    public void SetVolume(float volume, float fade) => _volume.GoTo(volume, fade);

    public void FadeAway(float fade)
    {
        _volume.GoTo(0, fade);
        _stopsWhenFaded = true;
    }

    /// A frame later: starts when its time has come, follows its place, and ends.
    public void Advance()
    {
        _source.InUse = Clock.Steps;
        _volume.Advance();
        Track.Level = _volume.Level * Nearness();
        if (!_started && Clock.Steps >= _start) Start();
        if (_stopsWhenFaded && !_volume.IsMoving) End(completed: false);
        else if (_started && !_wish.Loop && HasPlayedOut()) End(completed: true);
    }

    /// The same sound, begun by several fingers in a moment, would add up to a bang: it is heard once.
    void Start()
    {
        _started = true;
        if (!_wish.Loop && Track.Level > 0)
        {
            if (Clock.Steps - _source.Began < AtOnce) return;
            _source.Began = Clock.Steps;
        }
        Mixer.Add(Track);
    }

    bool HasPlayedOut()
    {
        var played = Clock.Steps - _start;
        if (played > _source.Patience) Track.Recording ??= _source.Get();
        return Track.Recording is { } recording && played >= Math.Max(1, MathF.Ceiling(recording.Seconds * 60));
    }

    public void End(bool completed)
    {
        if (IsOver) return;
        IsOver = true;
        Track.Ended = Clock.Steps;
        if (!completed) (Track.Level, _source.Began) = (0, null);
        if (completed) _wish.Completed.Raise();
        _wish.Ended.Raise();
    }

    /// Full within 10 units sideways of the listener, silent at 20.
    float Nearness()
    {
        if (_wish.Place is not { } place || Sounds.Listener is not { IsGone: false } listener) return 1;
        return Math.Clamp((20 - Math.Abs(place.Position.X - listener.Position.X)) / 10, 0, 1);
    }
}
