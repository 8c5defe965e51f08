using Mossmere.Stage;

namespace Mossmere.Workshop;

/// An open stage on a data folder of its own, for as long as something is built on it.
sealed class FreshStage : IDisposable
{
    readonly string _data = Directory.CreateTempSubdirectory("mossmere-stage").FullName;

    public FreshStage(string? assets = null) => Theatre.Open(new(assets ?? Assets.ShippedFolder, _data));

    /// Steps on until what was begun calls back.
    public static void Await(Action<Action> begin)
    {
        var isDone = false;
        begin(() => isDone = true);
        while (!isDone) Theatre.Step();
    }

    public void Dispose()
    {
        Theatre.Close();
        Directory.Delete(_data, recursive: true);
    }
}
