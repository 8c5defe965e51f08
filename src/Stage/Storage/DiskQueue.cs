namespace Mossmere.Stage;

/// Writes beside the game, since the disk may take half a second: one thing after the other, as they were asked for.
public sealed class DiskQueue
{
    Task _last = Task.CompletedTask;

    public void Add(Action write)
    {
        var before = _last;
        _last = Theatre.Beside(() =>
        {
            Task.WaitAny(before);
            write.Raise();
        });
    }

    /// To be called before the program ends.
    public void Finish() => Task.WaitAny(_last);
}
