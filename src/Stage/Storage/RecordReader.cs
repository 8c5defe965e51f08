/*
 * Turns JSON text into objects by reflection: RecordFields says which fields a class has, Read
 * picks a way by type, and the methods for lists, maps and records call back into it for what they
 * hold. They share one reader, which stands on the first token of a value when its method begins
 * and on the last when it returns. That reader is a struct, so a copy marks a place and assigning
 * it back rewinds. This is how a failed field is skipped and a failed record is kept as text.
 */
using System.Collections;
using System.Text;
using System.Text.Json;

namespace Mossmere.Stage;

/// Reads the JSON form of records. What cannot be read inside a record of a named class keeps its text there.
/// A null where something belongs leaves the default. Unknown fields are named on request.
/// Whoever takes note of damage gets a field that cannot be read with its default; for others it is a fault.
ref struct RecordReader(ReadOnlySpan<byte> text, string file, bool namesUnknown, Damage? damage = null)
{
    /// <summary>
    /// The reader's offsets count from the start of this text, so FaultHere can count line breaks
    /// in it and KeepText can cut a record out of it.
    /// </summary>
    readonly ReadOnlySpan<byte> _text = text;
    Utf8JsonReader _json = new(text, new JsonReaderOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });

    public object? ReadAll(Type type)
    {
        try
        {
            _json.Read();
            var value = Read(type);
            // Finds the end of the text. Anything but comments behind the value makes the reader
            // throw, and the catch turns that into a fault with file and line.
            _json.Read();
            return value;
        }
        catch (Exception fault) when (fault is not ContentFault) { throw FaultHere(fault.Message); }
    }

    /// A record that other text may follow, and where it ends.
    public object ReadOne(Type declared, out int end)
    {
        _json.Read();
        var record = ReadNamed(declared);
        // Just behind the record's last byte. Unlike ReadAll this reads no further, as what
        // follows need not be JSON.
        end = (int)_json.BytesConsumed;
        return record;
    }

    /// Whatever class it names.
    public object ReadAs(Type type)
    {
        // No class name is looked up, so the type must be one that can be created, and a fault in
        // the record itself is thrown, not kept as text.
        _json.Read();
        return ReadFields(type);
    }

    readonly ContentFault FaultHere(string what) => new(file, 1 + _text[..(int)_json.TokenStartIndex].Count((byte)'\n'), what);

    object? Read(Type type)
    {
        if (Nullable.GetUnderlyingType(type) is { } inner) return _json.TokenType == JsonTokenType.Null ? null : Read(inner);
        // Must come before the switch: the type code of an enum is that of its underlying number,
        // so one written by name would fail as an Int32.
        if (type.IsEnum) return ReadEnum(type);
        switch (Type.GetTypeCode(type))
        {
            case TypeCode.String: return _json.GetString();
            case TypeCode.Boolean: return _json.GetBoolean();
            case TypeCode.Int32: return ReadInt();
            case TypeCode.Single: return ReadFloat();
            case TypeCode.Double: return _json.GetDouble() is var wide && double.IsFinite(wide) ? wide : 0d;
            case TypeCode.Int64: return _json.GetInt64();
            case TypeCode.UInt64: return _json.GetUInt64();
            // Convert checks the range: 300 for a byte throws and does not become 44.
            case TypeCode.Byte or TypeCode.SByte or TypeCode.Int16 or TypeCode.UInt16 or TypeCode.UInt32: return Convert.ChangeType(_json.GetInt64(), type);
            case TypeCode.DateTime: return _json.GetDateTime();
        }
        if (type == typeof(TimeSpan)) return new TimeSpan(_json.GetInt64());
        if (_json.TokenType == JsonTokenType.Null && !type.IsValueType) return null;
        if (type.IsAssignableTo(typeof(IDictionary))) return ReadMap(type);
        if (type.IsAssignableTo(typeof(IList))) return ReadList(type);
        return Records.IsNamed(type) ? ReadNamed(type) : ReadFields(type);
    }

    /// Nothing on the stage is that far away or that large.
    readonly float ReadFloat()
    {
        const float Absurd = 1e7f;
        var number = _json.GetSingle();
        // Where damage is noted, 2e7 throws and counts as unreadable. Elsewhere it passes, and
        // only what is not finite, such as 1e39, becomes 0.
        if (damage is not null && MathF.Abs(number) > Absurd) throw new InvalidOperationException($"{number} is absurd");
        return float.IsFinite(number) ? number : 0;
    }

    /// Nobody has counted that far, and whoever does must not fall to the other end.
    readonly int ReadInt()
    {
        const int Most = 1_000_000_000;
        // 3000000000 does not fit and throws here; 2000000000 fits and is cut to 1000000000 where
        // damage is noted.
        var number = _json.GetInt32();
        return damage is null ? number : Math.Clamp(number, -Most, Most);
    }

    readonly object ReadEnum(Type type)
    {
        var value = _json.TokenType == JsonTokenType.String ? Enum.Parse(type, _json.GetString()!) : Enum.ToObject(type, _json.GetInt64());
        // Enum.ToObject takes any number, so membership has to be asked separately.
        return damage is null || RecordTypes.IsMember(type, value) ? value : throw new InvalidOperationException($"{value} is no {type.Name}");
    }

    IList ReadList(Type type)
    {
        Expect(JsonTokenType.StartArray);
        var item = RecordTypes.ItemOf(type);
        var list = (IList)Activator.CreateInstance(type.IsArray ? typeof(List<>).MakeGenericType(item) : type)!;
        // A null item is dropped and later ones move up. In a list of named records it goes to
        // ReadNamed instead, which keeps it as text or, without a kept class, throws.
        while (_json.Read() && _json.TokenType != JsonTokenType.EndArray)
            if ((Records.IsNamed(item) ? ReadNamed(item) : Read(item)) is { } found) list.Add(found);
        if (!type.IsArray) return list;
        var array = Array.CreateInstance(item, list.Count);
        list.CopyTo(array, 0);
        return array;
    }

    IDictionary ReadMap(Type type)
    {
        var map = (IDictionary)Activator.CreateInstance(type)!;
        var (key, value) = RecordTypes.PairOf(type);
        var isSimple = RecordTypes.IsSimpleKey(key);
        Expect(isSimple ? JsonTokenType.StartObject : JsonTokenType.StartArray);
        // Simple keys are property names; others are written as pairs, [[key, value], [key,
        // value]], so each round also steps over the pair's own brackets. Of two equal keys the
        // later value stays, and a null value adds no entry.
        while (_json.Read() && _json.TokenType is not (JsonTokenType.EndObject or JsonTokenType.EndArray))
        {
            if (!isSimple) _json.Read();
            var found = isSimple ? RecordTypes.KeyFrom(_json.GetString()!, key) : Read(key)!;
            _json.Read();
            if (Read(value) is { } content) map[found] = content;
            if (!isSimple) _json.Read();
        }
        return map;
    }

    object ReadNamed(Type declared)
    {
        var start = _json;
        try { return ReadFields(FindClass(declared)); }
        catch (Exception fault) when (fault is not JsonException && Records.KeptClassFor(declared) is not null)
        {
            // Logged before the rewind, because FaultHere takes the line from where the reader
            // stopped. Broken JSON never gets here: the record's end could not be found in it.
            Log.Error($"a record is kept as it is written: {FaultHere(fault.Message).Message}", file);
            _json = start;
            return KeepText(Records.KeptClassFor(declared)!);
        }
    }

    readonly Type FindClass(Type declared)
    {
        // Looks ahead on a copy, so that ReadFields still starts at the opening brace. The name
        // may stand behind other fields, whose values are skipped whole, so a $t inside one of
        // them does not count.
        var ahead = _json;
        while (ahead.Read() && ahead.TokenType == JsonTokenType.PropertyName)
        {
            var isName = ahead.ValueTextEquals("$t");
            ahead.Read();
            if (!isName) { ahead.Skip(); continue; }
            var name = ahead.GetString()!;
            return Records.ClassNamed(name) is { } type && type.IsAssignableTo(declared) ? type : throw new InvalidOperationException($"there is no record class {name} for a {declared.Name}");
        }
        return declared.IsAbstract ? throw new InvalidOperationException("a record does not say its class") : declared;
    }

    object ReadFields(Type type)
    {
        Expect(JsonTokenType.StartObject);
        // A value type is boxed here and its fields are set in the box; unboxing it earlier would
        // fill a copy.
        var record = Activator.CreateInstance(type)!;
        var fields = RecordFields.Of(type);
        var next = 0;
        var missing = damage is null ? null : new HashSet<RecordField>(fields);
        while (_json.Read() && _json.TokenType == JsonTokenType.PropertyName)
        {
            var field = FieldHere(fields, ref next);
            // The name alone counts: a field written as null keeps its default but is not noted as
            // missing.
            if (field is not null) missing?.Remove(field);
            if (field is null && namesUnknown) ReportUnknown(type, fields);
            _json.Read();
            if (field is null) _json.Skip();
            else ReadField(record, field);
        }
        // Half a vector is none.
        if (record is ValueType && missing?.Count > 0) throw new InvalidOperationException($"half of a {type.Name} is missing");
        // Damage.Fill later takes the noted fields from an earlier state.
        foreach (var field in missing ?? []) damage!.Note(record, field);
        return record;
    }

    void ReadField(object record, RecordField field)
    {
        var start = _json;
        try
        {
            if (Read(field.Type) is { } value) field.Set(record, value);
        }
        catch (Exception fault) when (fault is not JsonException && damage is not null && record is not ValueType)
        {
            Log.Error($"a field is left out: {FaultHere($"`{field.Name}`: {fault.Message}").Message}", file);
            damage.Note(record, field);
            // However deep the fault lay, the whole value is skipped, so ReadFields goes on at the
            // next name. Faults inside a value type go further up, so a vector is lost as a whole.
            _json = start;
            _json.Skip();
        }
    }

    readonly void ReportUnknown(Type type, RecordField[] fields)
    {
        if (_json.GetString() is { } name && name != "$t")
            Log.Error(FaultHere($"no field `{name}` on {type.Name}{Near.Hint(name, fields.Select(field => field.Name))}").Message);
    }

    /// The fields stand in the class's own order, so the next one is nearly always the right one.
    readonly RecordField? FieldHere(RecordField[] fields, ref int next)
    {
        // With fields a, b, c and no b in the text, a sets next to 1, c is found at the second try
        // and sets it to 3, and 3 % 3 begins again at a. An unknown name leaves next alone.
        for (var tried = 0; tried < fields.Length; tried++)
        {
            var place = (next + tried) % fields.Length;
            if (!_json.ValueTextEquals(fields[place].Name)) continue;
            next = place + 1;
            return fields[place];
        }
        return null;
    }

    object KeepText(Type keptClass)
    {
        var start = (int)_json.TokenStartIndex;
        var kept = (IKeptRecord)Activator.CreateInstance(keptClass)!;
        var fields = RecordFields.Of(keptClass);
        var next = 0;
        if (_json.TokenType != JsonTokenType.StartObject) _json.Skip();
        else while (_json.Read() && _json.TokenType == JsonTokenType.PropertyName)
        {
            var field = FieldHere(fields, ref next);
            _json.Read();
            var value = _json;
            try { field?.Set(kept, Read(field.Type)); }
            catch (Exception) { /* the text has it */ }
            // Whether the value was read, failed or has no field, the reader goes back and skips
            // it, so it ends on the value's last token each time.
            _json = value;
            _json.Skip();
        }
        kept.StoredText = Encoding.UTF8.GetString(_text[start..(int)_json.BytesConsumed]);
        return kept;
    }

    readonly void Expect(JsonTokenType token)
    {
        if (_json.TokenType != token) throw new InvalidOperationException($"expected {token}, found {_json.TokenType}");
    }
}
