namespace Mossmere.Desktop;

/// What the command line asks for.
sealed record Options(bool InWindow, string DataFolder)
{
    static string UsualFolder => Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Mossmere");

    /// None, after a word on how to call it, when it cannot be understood.
    public static Options? Read(string[] args)
    {
        var options = new Options(false, UsualFolder);
        for (var i = 0; i < args.Length; i++)
            if (args[i] == "--window") options = options with { InWindow = true };
            else if (args[i] == "--data" && i + 1 < args.Length) options = options with { DataFolder = Path.GetFullPath(args[++i]) };
            else
            {
                Console.Error.WriteLine("Mossmere [--window] [--data FOLDER]");
                return null;
            }
        return options;
    }
}
