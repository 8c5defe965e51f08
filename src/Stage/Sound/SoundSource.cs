namespace Mossmere.Stage;

/// A sound that can be had: where it is written, and how it is made from that.
sealed class SoundSource(string file, int line, int patience, Func<Recording> make)
{
    readonly Lock _making = new();
    readonly TheatreSettings _theatre = Theatre.Settings;
    volatile Recording? _recording;

    /// How many steps late it may start, because it is still being made; then the clock waits for it.
    public int Patience => patience;

    /// The step in which it was last wanted or playing.
    public long InUse { get; set; }

    /// The step in which it was last begun aloud; none when that was cut off.
    public long? Began { get; set; }

    /// What has been made of it, if it is at hand.
    public Recording? Ready => _recording;

    /// Makes it now, or waits for whoever is making it. Callable from any thread.
    public Recording Get()
    {
        if (_recording is { } ready) return ready;
        lock (_making) return _recording ??= MakeOrLog();
    }

    /// Makes it without keeping it; a fault in the text is thrown.
    public Recording Make() => make();

    public ContentFault? Check()
    {
        try { return new SoundReport(make()).Defects is { Length: > 0 } defects ? new(file, line, defects) : null; }
        catch (ContentFault fault) { return fault; }
        catch (Exception fault) when (fault is IOException or InvalidDataException) { return new(file, line, fault.Message); }
    }

    /// It will be made again when wanted.
    public void Forget() => _recording = null;

    Recording MakeOrLog()
    {
        try { return make(); }
        catch (Exception fault)
        {
            // Another may have opened meanwhile.
            Theatre.HandOver(() => { if (_theatre == Theatre.Settings) Log.Error($"No sound: {fault.Message}", file); });
            return Recording.Silence;
        }
    }
}
