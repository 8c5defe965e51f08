/*
 * Turns an object graph into UTF-8 JSON by recursion: Write picks a form by the value's runtime
 * type and hands lists, maps and records to methods that call it again for their contents. The
 * declared type travels along, because it alone decides whether a record carries its class's name.
 * Everything runs through ToBytes, which owns buffer and writer.
 */
using System.Buffers;
using System.Collections;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Mossmere.Stage;

/// Writes the JSON form of records.
static class RecordWriter
{
    /// <summary>
    /// The writer does not check structure, so each start written below needs its matching end.
    /// </summary>
    static readonly JsonWriterOptions _dense = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping, SkipValidation = true };
    static readonly JsonWriterOptions _indented = _dense with { Indented = true };

    public static byte[] ToBytes(object? value, Type declared, bool indented = false) =>
        ToBytes(json => Write(json, value, declared), indented);

    public static byte[] ToBytes(Action<Utf8JsonWriter> write, bool indented)
    {
        var buffer = new ArrayBufferWriter<byte>(4096);
        // Disposing flushes the writer; read earlier, the buffer could lack the last bytes.
        using (var json = new Utf8JsonWriter(buffer, indented ? _indented : _dense)) write(json);
        return buffer.WrittenSpan.ToArray();
    }

    static void Write(Utf8JsonWriter json, object? value, Type declared)
    {
        switch (value)
        {
            case null: json.WriteNullValue(); break;
            case string text: json.WriteStringValue(text); break;
            case bool flag: json.WriteBooleanValue(flag); break;
            case Enum member: json.WriteNumberValue(Convert.ToInt64(member)); break;
            case int number: json.WriteNumberValue(number); break;
            // JSON has no NaN or infinity, so these are stored as 0.
            case float number: json.WriteNumberValue(float.IsFinite(number) ? number : 0); break;
            case double number: json.WriteNumberValue(double.IsFinite(number) ? number : 0); break;
            case byte or sbyte or short or ushort or uint or long: json.WriteNumberValue(Convert.ToInt64(value)); break;
            case ulong number: json.WriteNumberValue(number); break;
            case DateTime date: json.WriteStringValue(date); break;
            case TimeSpan time: json.WriteNumberValue(time.Ticks); break;
            // Must come before the default case, which would write the fields and lose the stored
            // text.
            case IKeptRecord kept: json.WriteRawValue(kept.StoredText); break;
            case IDictionary map: WriteMap(json, map); break;
            case IList list: WriteList(json, list); break;
            default: WriteRecord(json, value, Records.IsNamed(declared)); break;
        }
    }

    static void WriteList(Utf8JsonWriter json, IList list)
    {
        var item = RecordTypes.ItemOf(list.GetType());
        json.WriteStartArray();
        foreach (var value in list) Write(json, value, item);
        json.WriteEndArray();
    }

    /// Keys that are no simple values make a list of pairs.
    static void WriteMap(Utf8JsonWriter json, IDictionary map)
    {
        // A simple key gives {"3":value}, any other [[key,value],[key,value]].
        var (keyType, valueType) = RecordTypes.PairOf(map.GetType());
        var isSimple = RecordTypes.IsSimpleKey(keyType);
        if (isSimple) json.WriteStartObject();
        else json.WriteStartArray();
        foreach (DictionaryEntry pair in map)
        {
            if (isSimple) json.WritePropertyName(RecordTypes.KeyText(pair.Key));
            else
            {
                json.WriteStartArray();
                Write(json, pair.Key, keyType);
            }
            Write(json, pair.Value, valueType);
            if (!isSimple) json.WriteEndArray();
        }
        if (isSimple) json.WriteEndObject();
        else json.WriteEndArray();
    }

    static void WriteRecord(Utf8JsonWriter json, object record, bool isNamed)
    {
        if (isNamed && json.Options.Indented)
        {
            // The inner writer is dense, so the recursion ends there and nested records stay on
            // the same line. The line break goes in as raw text before the record.
            json.WriteRawValue([(byte)'\n', .. ToBytes(dense => WriteRecord(dense, record, isNamed), indented: false)], skipInputValidation: true);
            return;
        }
        var type = record.GetType();
        json.WriteStartObject();
        if (isNamed)
        {
            // The name must lead back to exactly this class, or the record could not be read
            // again.
            if (Records.ClassNamed(type.Name) != type) throw new InvalidOperationException($"{type.Name} is not in the table of record classes");
            // Stays the first property: Store.LoadPieces searches for it and takes the character
            // before it as the record's opening brace.
            json.WriteString("$t", type.Name);
        }
        foreach (var field in RecordFields.Of(type))
        {
            json.WritePropertyName(field.Name);
            Write(json, field.Get(record), field.Type);
        }
        json.WriteEndObject();
    }
}
