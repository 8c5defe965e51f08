using Mossmere.Game;
using Mossmere.Stage;

namespace Mossmere.Desktop;

/// The program from its start to its orderly end.
public static class App
{
    /// Opens window and stage, lets the caller put something on the stage, and plays until the window is closed.
    public static int Run(string[] args, Action start)
    {
        if (Options.Read(args) is not { } options) return 2;
        Log.Written += Tell;
        using var copy = OneCopy.In(options.DataFolder);
        if (copy is null) return 0;
        Theatre.Open(new(Assets.ShippedFolder, options.DataFolder, Seed: null));
        // First of all, so that it also tells what the computer lacks.
        new Node("log").Add<MyLogSave>();
        using var window = Window.Open(options.InWindow);
        if (window is not null)
        {
            Host.Language = FamilyLanguage.Read();
            start.Raise();
            window.Show();
        }
        Theatre.Close();
        return window is null ? 1 : 0;
    }

    /// Whoever started the game from a terminal sees there what is wrong.
    static void Tell(LogEntry entry)
    {
        if (entry.Level != LogLevel.Info) Console.Error.WriteLine($"{entry.Place} {entry.Text}".TrimStart());
    }
}
