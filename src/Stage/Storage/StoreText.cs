using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Mossmere.Stage;

/// The text of a store's file: a line for each key, after one with their check sums.
/// So it shows what is no longer as it was written, and a break costs only the value it is in.
sealed class StoreText
{
    const string SumsKey = "sums";

    public Dictionary<string, byte[]> Values { get; private set; } = [];
    /// The values with all that stands behind them, where the file is no whole JSON any more.
    public Dictionary<string, byte[]> Parts { get; } = [];
    /// Keys whose values are not as they were written, or gone.
    public List<string> Damaged { get; } = [];
    public bool IsDamaged { get; private set; }
    /// It can tell a value that is lost from one that never was.
    public bool KnowsItsKeys { get; private set; }

    public StoreText() { }

    public StoreText(ReadOnlySpan<byte> text)
    {
        try { Values = Parse(text); }
        catch (Exception fault) when (fault is JsonException or InvalidOperationException)
        {
            IsDamaged = true;
            ReadParts(text);
        }
        CompareSums();
    }

    public static byte[] Write(Dictionary<string, byte[]> values)
    {
        var sums = SumsOf(values);
        return Join(values.Select(pair => (pair.Key, pair.Value)).Prepend((SumsKey, RecordWriter.ToBytes(sums, sums.GetType()))));
    }

    public static byte[] Join(IEnumerable<(string Key, byte[] Text)> values) => RecordWriter.ToBytes(json =>
    {
        json.WriteStartObject();
        foreach (var (key, text) in values)
        {
            json.WritePropertyName(key);
            json.WriteRawValue(text, skipInputValidation: true);
        }
        json.WriteEndObject();
    }, indented: true);

    public static Dictionary<string, byte[]> Parse(ReadOnlySpan<byte> text)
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

    static string SumOf(byte[] text) => Convert.ToHexString(SHA256.HashData(text))[..16];

    void ReadParts(ReadOnlySpan<byte> text)
    {
        for (int at = NextKey(text, 0), next; at >= 0; at = next)
        {
            next = NextKey(text, at + 3);
            var value = text[(at + 3)..(next < 0 ? text.Length : next)];
            var key = Encoding.UTF8.GetString(text[(text[..at].LastIndexOf((byte)'"') + 1)..at]);
            Parts[key] = value.ToArray();
            Add(key, value);
        }
    }

    /// Where the next key ends. Only keys stand between spaces, see Join.
    static int NextKey(ReadOnlySpan<byte> text, int from)
    {
        while (text[from..].IndexOf("\": "u8) is >= 0 and var way)
        {
            from += way;
            if (text[..from].LastIndexOf((byte)'"') is > 0 and var start && text[start - 1] == ' ') return from;
            from += 3;
        }
        return -1;
    }

    /// Behind a whole value may stand one whose key is damaged; its sum will tell which it is.
    void Add(string key, ReadOnlySpan<byte> value)
    {
        if (LengthOfWhole(value) is not { } length) return;
        Values[key] = value[..length].ToArray();
        var rest = value[length..];
        if (rest.IndexOf((byte)'{') is >= 0 and var more) Add(key + " rest", rest[more..]);
    }

    static int? LengthOfWhole(ReadOnlySpan<byte> text)
    {
        try
        {
            var json = new Utf8JsonReader(text);
            json.Read();
            json.Skip();
            return (int)json.BytesConsumed;
        }
        catch (JsonException) { return null; }
    }

    /// A file that is whole and has no sums is taken as it is. One whose sums are damaged may be damaged anywhere.
    void CompareSums()
    {
        Parts.Remove(SumsKey);
        var hasSums = Values.Remove(SumsKey, out var text);
        if (text is null || ReadSums(text) is not { } sums)
        {
            if (IsDamaged |= hasSums) Damaged.AddRange(Values.Keys.Union(Parts.Keys));
            return;
        }
        KnowsItsKeys = true;
        foreach (var (key, sum) in sums)
            if (!IsAsWritten(key, sum) && !FindRenamed(key, sum, sums)) Damaged.Add(key);
        foreach (var key in Values.Keys.Except(sums.Keys).ToList()) Values.Remove(key);
        IsDamaged |= Damaged.Count > 0;
    }

    bool IsAsWritten(string key, string sum) => Values.TryGetValue(key, out var value) && SumOf(value) == sum;

    /// Only the key was damaged, the value is whole.
    bool FindRenamed(string key, string sum, Dictionary<string, string> sums)
    {
        if (Values.Keys.FirstOrDefault(other => !sums.ContainsKey(other) && IsAsWritten(other, sum)) is not { } found) return false;
        Values.Remove(found, out var value);
        Values[key] = value!;
        return IsDamaged = true;
    }

    static Dictionary<string, string> SumsOf(Dictionary<string, byte[]> values)
    {
        var sums = values.ToDictionary(pair => pair.Key, pair => SumOf(pair.Value));
        sums[SumsKey] = SumOf(sums);
        return sums;
    }

    static string SumOf(Dictionary<string, string> sums) => SumOf(Encoding.UTF8.GetBytes(string.Join(' ', sums)));

    /// None when they are damaged themselves.
    static Dictionary<string, string>? ReadSums(byte[] text)
    {
        try
        {
            var sums = (Dictionary<string, string>?)Records.FromBytes(text, typeof(Dictionary<string, string>), SumsKey);
            return sums?.Remove(SumsKey, out var own) == true && SumOf(sums) == own ? sums : null;
        }
        catch (ContentFault) { return null; }
    }
}
