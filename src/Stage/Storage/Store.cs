using System.Text;

namespace Mossmere.Stage;

/// Records under keys, in one file that is replaced as a whole: after a crash it holds the old state or the new one.
/// The state before is kept beside it. What is damaged is taken from there, and the damaged file is set aside.
public sealed class Store
{
    readonly string _file;
    readonly StoreText _text;
    readonly Lazy<StoreText> _earlier;
    /// The file is there, but nobody could look into it: nothing may take its place.
    readonly bool _isHeld;
    /// The backup is better than the file.
    bool _isDamaged;
    readonly DiskQueue _disk = new();

    string Backup => _file + ".last";
    Dictionary<string, byte[]> Values => _text.Values;

    public Store(string file)
    {
        _file = file;
        _earlier = new(() => ReadFile(Backup, out _) ?? new());
        var found = ReadFile(file, out _isHeld);
        (_text, IsKept) = (found ?? new(), !_isHeld);
        if (_text.IsDamaged) SetAside();
        if (found is null || _text.IsDamaged) TakeFromBackup();
    }

    void TakeFromBackup()
    {
        foreach (var (key, text) in _earlier.Value.Values)
            if ((!_text.KnowsItsKeys || Damaged.Contains(key)) && Values.TryAdd(key, text)) _text.Damaged.Add(key);
    }

    /// Keys whose values were not as they were written when the store was opened, or gone.
    public IReadOnlyList<string> Damaged => _text.Damaged;

    /// False when what was saved last did not reach the disk.
    public bool IsKept { get; private set; }

    public bool Has(string key) => Values.ContainsKey(key);

    /// A fresh object graph each time. What cannot be read is logged and taken from the state before;
    /// a whole value also stays in the file beside its successor.
    public T? Load<T>(string key)
    {
        if (!Values.TryGetValue(key, out var text)) return default;
        try
        {
            var damage = new Damage();
            var value = (T?)Records.FromBytes(text, typeof(T), key, damage);
            if (damage.IsAny) damage.Fill(value, LoadEarlier<T>(key));
            return value ?? LoadEarlier<T>(key);
        }
        catch (ContentFault fault)
        {
            Log.Error($"stored value cannot be read: {fault.Message}", _file);
            Values[key + " unread"] = text;
            return LoadEarlier<T>(key);
        }
    }

    /// From the state before.
    public T? LoadEarlier<T>(string key)
    {
        try { return _earlier.Value.Values.TryGetValue(key, out var text) ? (T?)Records.FromBytes(text, typeof(T), key, new()) : default; }
        catch (ContentFault) { return default; }
    }

    /// Every record that can still be read in a value, however broken that is.
    public List<T> LoadPieces<T>(string key, Damage damage) where T : class
    {
        var pieces = new List<T>();
        var text = _text.Parts.GetValueOrDefault(key) ?? Values.GetValueOrDefault(key) ?? [];
        for (var at = 0; text.AsSpan(at).IndexOf("\"$t\""u8) is >= 0 and var next;)
        {
            at += next;
            // Another program may have laid out the file anew.
            var start = text.AsSpan(0, at).TrimEnd(" \r\n\t"u8).Length - 1;
            try
            {
                pieces.Add((T)new RecordReader(text.AsSpan(start), key, namesUnknown: false, damage).ReadOne(typeof(T), out var end));
                at = start + end;
            }
            catch (Exception) { at++; }
        }
        return pieces;
    }

    /// All of a batch or nothing, with the keys that go in the same stroke. A failed write is logged and stays in memory for the next one.
    public void Save(IReadOnlyDictionary<string, object> batch, params IEnumerable<string> gone)
    {
        var texts = batch.Select(pair => (pair.Key, Text: RecordWriter.ToBytes(pair.Value, pair.Value.GetType()))).ToList();
        foreach (var key in gone) Values.Remove(key);
        foreach (var (key, text) in texts) Values[key] = text;
        WriteFile();
    }

    public void Save(string key, object value) => Save(new Dictionary<string, object> { [key] = value });

    /// The same form as text, for what is shipped.
    public static T? Read<T>(string text, string key) =>
        StoreText.Parse(Encoding.UTF8.GetBytes(text)).TryGetValue(key, out var value) ? (T?)Records.FromBytes(value, typeof(T), key) : default;

    public static string Write(IReadOnlyDictionary<string, object> batch) =>
        Encoding.UTF8.GetString(StoreText.Join(batch.Select(pair => (pair.Key, RecordWriter.ToBytes(pair.Value, pair.Value.GetType(), indented: true))))) + "\n";

    static StoreText? ReadFile(string file, out bool isHeld)
    {
        isHeld = false;
        try
        {
            var latest = DataFiles.LatestAt(file, static text => new StoreText(text) is { IsDamaged: false, KnowsItsKeys: true });
            return File.Exists(latest) ? new(DataFiles.ReadPatiently(latest)) : null;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            isHeld = true;
            Log.Error($"cannot be opened, so nothing is kept: {fault.Message}", file);
            return null;
        }
    }

    void SetAside()
    {
        _isDamaged = true;
        var number = 1;
        while (File.Exists($"{_file}.unread{number}")) number++;
        Log.Error($"is damaged and set aside as unread{number}: {string.Join(", ", Damaged)}", _file);
        try { File.Copy(_file, $"{_file}.unread{number}"); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { Log.Fault(fault, _file); }
    }

    /// To be called before the program ends.
    public void Finish() => _disk.Finish();

    void WriteFile()
    {
        var values = new Dictionary<string, byte[]>(Values);
        _disk.Add(() =>
        {
            IsKept = !_isHeld && TryWrite(values);
            if (IsKept) _isDamaged = false;
        });
    }

    bool TryWrite(Dictionary<string, byte[]> values)
    {
        try
        {
            DataFiles.Replace(_file, StoreText.Write(values), _isDamaged ? null : Backup);
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Error($"cannot be written: {fault.Message}", _file);
            return false;
        }
    }
}
