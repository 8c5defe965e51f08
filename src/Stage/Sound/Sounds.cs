namespace Mossmere.Stage;

/// How to play a sound, beyond its address.
public sealed record SoundWish
{
    public bool Loop { get; init; }
    public float Delay { get; init; }
    public float Volume { get; init; } = 1;
    /// Full within 10 units sideways of the listener, silent at 20; null = everywhere.
    public Node? Place { get; init; }
    /// Only at a natural end.
    public Action? Completed { get; init; }
    /// After whichever end, so that no wait hangs.
    public Action? Ended { get; init; }
}

/// Plays sounds by address: "effects/click1", "voice/c_Home", "music/home_bg". Timed by the clock, so everything runs the same without a loudspeaker.
public static class Sounds
{
    static readonly List<PlayingSound> _playing = [];
    static Task<SoundLibrary> _library = Task.FromResult(new SoundLibrary());
    static int _lastId;

    static SoundLibrary Library => _library.Result;

    /// Told the address of every sound that begins.
    public static event Action<string>? Began;

    /// An id unique in the run, or -1 when there is no such sound: then no callback ever comes.
    public static int Play(string address, SoundWish? wish = null)
    {
        if (Library.Want(address) is not { } source)
        {
            Log.Warn($"There is no sound `{address}`{Near.Hint(address, Library.Sources.Keys)}");
            return -1;
        }
        var sound = new PlayingSound(++_lastId, source, wish ?? new());
        _playing.Add(sound);
        Began?.Invoke(address);
        sound.Advance();
        return sound.Id;
    }

    /// With a fade it is still playing until that is over.
    public static void Stop(int id, float fade = 0)
    {
        if (Find(id) is not { } sound) return;
        if (fade > 0) sound.FadeAway(fade);
        else sound.End(completed: false);
    }

    public static bool IsPlaying(int id) => Find(id) is not null;

    /// In seconds; 0 when there is no such sound. What has not been made yet is made now.
    public static float Length(string address) => Library.Want(address)?.Get().Seconds ?? 0;

    public static bool Exists(string address) => Library.Sources.ContainsKey(address);

    public static void SetVolume(int id, float volume, float fade = 0) => Find(id)?.SetVolume(volume, fade);

    /// From now on a loop plays at the same place as another one that began earlier.
    public static void FallIn(int id, int with)
    {
        if (Find(id) is { } sound && Find(with) is { } leader) sound.Track.FallInWith(leader.Track);
    }

    /// Renders ahead, beside the thread.
    public static void Prepare(IEnumerable<string> addresses)
    {
        if (!Theatre.Settings.IsHeard) return;
        SoundSource[] wanted = [.. addresses.Select(Library.Want).OfType<SoundSource>()];
        new Task(() => { foreach (var source in wanted) source.Get(); }).Start(Backstage.Threads);
    }

    /// The ears; sideways distance to it counts.
    public static Node? Listener { get; set; }

    /// The loudspeaker pulls: fills stereo samples at Rate, from its own thread.
    public const int Rate = 48000;
    public static void Mix(Span<float> stereo) => Mixer.Mix(stereo);

    /// For makers: every sound there is, by address.
    public static IEnumerable<string> Addresses => Library.Sources.Keys;

    /// For makers: what is wrong with the recipes, scores and clips, with the place to mend it.
    public static List<ContentFault> Check()
    {
        var faults = new List<ContentFault>(Library.Faults);
        Parallel.ForEach(Library.Sources.Values, source =>
        {
            if (source.Check() is { } fault) lock (faults) faults.Add(fault);
        });
        return faults;
    }

    /// For makers: how a sound measures.
    public static SoundReport? Measure(string address) =>
        Library.Sources.TryGetValue(address, out var source) ? new(source.Make()) : null;

    internal static void Open(string assetFolder) => _library = Task.Run(() => SoundLibrary.Read(assetFolder));

    internal static void Clear()
    {
        _playing.Clear();
        Mixer.Clear();
        Listener = null;
    }

    internal static void RunFrame()
    {
        for (int i = 0, count = _playing.Count; i < count; i++)
            if (!_playing[i].IsOver) _playing[i].Advance();
        _playing.RemoveAll(static sound => sound.IsOver);
        Mixer.RunFrame();
    }

    static PlayingSound? Find(int id)
    {
        foreach (var sound in _playing)
            if (sound.Id == id && !sound.IsOver) return sound;
        return null;
    }
}
