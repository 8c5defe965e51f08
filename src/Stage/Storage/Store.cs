namespace Mossmere.Stage;

/// Records under keys, in one file that is replaced as a whole: after a crash it holds the old state or the new one.
public sealed class Store
{
    /// Reads the file; one that cannot be read is set aside and the last good one used.
    public Store(string file) => throw new NotImplementedException();

    public bool Has(string key) => throw new NotImplementedException();
    /// A fresh object graph each time.
    public T? Load<T>(string key) => throw new NotImplementedException();
    /// All of a batch or nothing. A failed write is logged and stays in memory for the next one.
    public void Save(IReadOnlyDictionary<string, object> batch) => throw new NotImplementedException();
    public void Save(string key, object value) => Save(new Dictionary<string, object> { [key] = value });
    public void Delete(params string[] keys) => throw new NotImplementedException();

    /// The same form as text, for what is shipped.
    public static T? Read<T>(string text, string key) => throw new NotImplementedException();
    public static string Write(IReadOnlyDictionary<string, object> batch) => throw new NotImplementedException();
}
