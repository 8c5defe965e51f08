namespace Mossmere.Stage;

/// Plays the notes of a score, some seconds at a time: a whole piece would need eighty megabytes on the way.
sealed class Performance : IDisposable
{
    /// In samples: what is played at a time, and how long the last notes of it may ring on.
    const int Stretch = 16 * Sounds.Rate, Ring = 6 * Sounds.Rate;

    /// Music has time: it is usually made while a room opens.
    static readonly ParallelOptions _workers = new() { TaskScheduler = Backstage.Threads, MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 2) };

    readonly Tape _left = new(Stretch + Ring), _right = new(Stretch + Ring), _room = new(Stretch + Ring);
    readonly (Tape Tape, Func<ScorePart, float> Gain)[] _channels;
    readonly Scratch[] _scratches = [.. Enumerable.Range(0, 2 * _workers.MaxDegreeOfParallelism).Select(static _ => new Scratch())];
    readonly Echoes _echoes = new(1.5f, .2f);
    Rumble _leftRumble, _rightRumble;

    Performance() => _channels =
    [
        (_left, static part => MathF.Cos((1 + part.Pan) * MathF.PI / 4)), (_right, static part => MathF.Sin((1 + part.Pan) * MathF.PI / 4)), (_room, static part => part.Room),
    ];

    public static Recording Of(List<ScoreNote> notes, int length, bool loops)
    {
        var result = new Recording(length, 2, loops);
        using var performance = new Performance();
        // The end of a loop rings on into its start.
        if (loops) performance.Play(notes, Math.Max(0, length - Ring), length);
        for (int from = 0, to; from < length; from = to)
        {
            to = Math.Min(from + Stretch, length);
            performance.Play(notes, from, to, result);
        }
        return result;
    }

    void Play(List<ScoreNote> notes, int from, int to, Recording? recording = null)
    {
        Play(notes.FindAll(note => note.Place >= from && note.Place < to), from);
        Span<float> left = _left.Samples[..(to - from)], right = _right.Samples[..(to - from)];
        _echoes.Answer(_room.Samples[..(to - from)], left, right);
        foreach (ref var sample in left) sample = _leftRumble.TakeOut(sample);
        foreach (ref var sample in right) sample = _rightRumble.TakeOut(sample);
        recording?.Write(from, left, right);
        foreach (var (tape, _) in _channels) tape.MoveOn(to - from);
    }

    /// A note that comes back is made once. Many are made side by side, but always added in the same order.
    void Play(List<ScoreNote> notes, int from)
    {
        foreach (var some in notes.GroupBy(static note => (note.Part, note.Key, note.Held, note.Strength)).Chunk(_scratches.Length))
        {
            Parallel.For(0, some.Length, _workers, i => some[i].First().Play(_scratches[i]));
            Parallel.ForEach(_channels, _workers, channel =>
            {
                for (var i = 0; i < some.Length; i++)
                    foreach (var note in some[i])
                        Samples.Add(channel.Tape.Samples, _scratches[i].Samples, note.Place - from, note.Gain * channel.Gain(note.Part), loops: false);
            });
        }
    }

    public void Dispose()
    {
        foreach (var (tape, _) in _channels) tape.Dispose();
        foreach (var scratch in _scratches) scratch.Dispose();
    }
}
