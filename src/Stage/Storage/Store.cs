using System.Text;
using System.Text.Json;

namespace Mossmere.Stage;

/// Records under keys, in one file that is replaced as a whole: after a crash it holds the old state or the new one.
public sealed class Store
{
    readonly string _file;
    readonly Dictionary<string, byte[]> _values;

    string Backup => _file + ".last";

    /// Reads the file; one that cannot be read is set aside and the last good one used.
    public Store(string file)
    {
        _file = file;
        _values = ReadFile(file) ?? ReadFile(Backup) ?? [];
    }

    public bool Has(string key) => _values.ContainsKey(key);

    /// A fresh object graph each time. A value that cannot be read is logged, gives none and stays in the file beside its successor.
    public T? Load<T>(string key)
    {
        if (!_values.TryGetValue(key, out var text)) return default;
        try { return (T?)Records.FromBytes(text, typeof(T), key); }
        catch (ContentFault fault)
        {
            Log.Error($"stored value cannot be read: {fault.Message}", _file);
            _values[key + " unread"] = text;
            return default;
        }
    }

    /// All of a batch or nothing, with the keys that go in the same stroke. A failed write is logged and stays in memory for the next one.
    public void Save(IReadOnlyDictionary<string, object> batch, params IEnumerable<string> gone)
    {
        var texts = batch.Select(pair => (pair.Key, Text: RecordWriter.ToBytes(pair.Value, pair.Value.GetType()))).ToList();
        foreach (var key in gone) _values.Remove(key);
        foreach (var (key, text) in texts) _values[key] = text;
        WriteFile();
    }

    public void Save(string key, object value) => Save(new Dictionary<string, object> { [key] = value });

    public void Delete(params string[] keys)
    {
        if (keys.Count(_values.Remove) > 0) WriteFile();
    }

    /// The same form as text, for what is shipped.
    public static T? Read<T>(string text, string key) =>
        Parse(Encoding.UTF8.GetBytes(text)).TryGetValue(key, out var value) ? (T?)Records.FromBytes(value, typeof(T), key) : default;

    public static string Write(IReadOnlyDictionary<string, object> batch) =>
        Encoding.UTF8.GetString(Join(batch.Select(pair => (pair.Key, RecordWriter.ToBytes(pair.Value, pair.Value.GetType(), indented: true))))) + "\n";

    static byte[] Join(IEnumerable<(string Key, byte[] Text)> values) => RecordWriter.ToBytes(json =>
    {
        json.WriteStartObject();
        foreach (var (key, text) in values)
        {
            json.WritePropertyName(key);
            json.WriteRawValue(text, skipInputValidation: true);
        }
        json.WriteEndObject();
    }, indented: true);

    static Dictionary<string, byte[]> Parse(ReadOnlySpan<byte> text)
    {
        var values = new Dictionary<string, byte[]>();
        var json = new Utf8JsonReader(text);
        if (!json.Read() || json.TokenType != JsonTokenType.StartObject) throw new JsonException("not a store");
        while (json.Read() && json.TokenType == JsonTokenType.PropertyName)
        {
            var key = json.GetString()!;
            json.Read();
            var start = (int)json.TokenStartIndex;
            json.Skip();
            values[key] = text[start..(int)json.BytesConsumed].ToArray();
        }
        json.Read();
        return values;
    }

    static Dictionary<string, byte[]>? ReadFile(string file)
    {
        if (!File.Exists(file)) return null;
        try { return Parse(File.ReadAllBytes(file)); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Error($"cannot be read and is set aside: {fault.Message}", file);
            SetAside(file);
            return null;
        }
    }

    static void SetAside(string file)
    {
        var number = 1;
        while (File.Exists($"{file}.unread{number}")) number++;
        try { File.Move(file, $"{file}.unread{number}"); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { Log.Fault(fault, file); }
    }

    void WriteFile()
    {
        try { DataFiles.Replace(_file, Join(_values.Select(pair => (pair.Key, pair.Value))), Backup); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { Log.Error($"cannot be written: {fault.Message}", _file); }
    }
}
