namespace Mossmere.Stage;

/// One sound as the loudspeaker's thread plays it. The game's thread only sets its wishes.
sealed class Track(bool loop)
{
    const int Chunk = 64;
    const float HalfPower = .70710678f;

    /// Level changes take some hundredths of a second, so that nothing clicks.
    static readonly float _haste = 1 - MathF.Exp(-Chunk / (.008f * Sounds.Rate));

    Recording? _recording;
    Track? _leader;
    float _level = -1;
    int _at;

    /// Nothing sounds before there is a recording.
    public Recording? Recording
    {
        get => Volatile.Read(ref _recording);
        set => Volatile.Write(ref _recording, value);
    }

    public volatile float Level;

    /// The step in which the game was done with it; it may ring on for a moment.
    public long Ended { private get; set; } = long.MaxValue;
    public bool IsOver => Ended < Clock.Steps - 60;

    public void FallInWith(Track leader) => Volatile.Write(ref _leader, leader);

    /// Takes the leader's place before any of the two moves on.
    public void FallIn()
    {
        if (Recording is not { Length: > 0 } recording || Interlocked.Exchange(ref _leader, null) is not { } leader) return;
        _at = leader._at % recording.Length;
    }

    public void AddTo(Span<float> stereo)
    {
        if (Recording is not { Length: > 0 } recording) return;
        if (_level < 0) _level = IsTornOut(recording) ? 0 : Level;
        while (stereo.Length > 0 && (loop || _at < recording.Length))
        {
            var chunk = stereo[..Math.Min(2 * Chunk, stereo.Length)];
            var next = _level + (Aim(recording) - _level) * _haste;
            Add(recording, chunk, _level, (next - _level) / Chunk);
            _level = next;
            stereo = stereo[chunk.Length..];
        }
    }

    /// A loop that is played once begins and ends in the middle of its sound: it comes and goes softly.
    bool IsTornOut(Recording recording) => recording.Loops && !loop;

    float Aim(Recording recording) =>
        IsTornOut(recording) ? Level * Math.Min(1, (recording.Length - _at) / (.2f * Sounds.Rate)) : Level;

    void Add(Recording recording, Span<float> chunk, float level, float rise)
    {
        int channels = recording.Channels, second = channels - 1;
        // One channel goes to both ears at half its power, so that it is as loud as it was measured.
        if (channels == 1) (level, rise) = (level * HalfPower, rise * HalfPower);
        for (var i = 0; i < chunk.Length; i += 2)
        {
            if (_at == recording.Length)
            {
                if (!loop) return;
                _at = 0;
            }
            chunk[i] += level * recording[_at * channels];
            chunk[i + 1] += level * recording[_at * channels + second];
            level += rise;
            _at++;
        }
    }
}
