using System.Collections.Concurrent;
using System.Runtime.InteropServices;

namespace Mossmere.Stage;

/// Threads for what takes long, such as painting pictures. They give way to the game and to whoever brings it onto the screen.
sealed partial class Backstage : TaskScheduler
{
    /// As Linux counts it, up to 19.
    const int Patience = 10;

    [ThreadStatic] static bool _isOne;

    readonly BlockingCollection<Task> _work = [];

    Backstage()
    {
        for (var left = MaximumConcurrencyLevel; left > 0; left--)
            new Thread(Work) { IsBackground = true, Priority = ThreadPriority.BelowNormal }.Start();
    }

    public static Backstage Threads { get; } = new();

    /// Two may paint for long; others need not wait for them.
    public override int MaximumConcurrencyLevel => Math.Max(3, Environment.ProcessorCount / 2);

    public static Task<T> Run<T>(Func<T> work) => Task.Factory.StartNew(work, CancellationToken.None, TaskCreationOptions.DenyChildAttach, Threads);

    /// Only where a run repeats it is done at once.
    public static Task Run(Action work)
    {
        var task = Task.Factory.StartNew(work, CancellationToken.None, TaskCreationOptions.DenyChildAttach, Threads);
        if (Theatre.Repeats) task.Wait();
        return task;
    }

    void Work()
    {
        // There, .NET leaves all threads alike. Where a run repeats, somebody waits for them.
        if (OperatingSystem.IsLinux() && !Theatre.Repeats) SetPriority(0, 0, Patience);
        _isOne = true;
        foreach (var task in _work.GetConsumingEnumerable()) TryExecuteTask(task);
    }

    protected override void QueueTask(Task task) => _work.Add(task);
    /// Whoever waits here for work of the same kind does it meanwhile; all of them might be waiting.
    protected override bool TryExecuteTaskInline(Task task, bool taskWasPreviouslyQueued) => _isOne && TryExecuteTask(task);
    protected override IEnumerable<Task> GetScheduledTasks() => _work;

    /// Of this thread, with two zeros.
    [LibraryImport("libc", EntryPoint = "setpriority")]
    private static partial int SetPriority(int which, int who, int value);
}
