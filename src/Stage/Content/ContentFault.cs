namespace Mossmere.Stage;

/// Something wrong in a file that a maker wrote, with the place to mend it.
public sealed class ContentFault(string file, int line, string what) : Exception($"{file}:{line}: {what}")
{
    public string File { get; } = file;
    public int Line { get; } = line;
}
