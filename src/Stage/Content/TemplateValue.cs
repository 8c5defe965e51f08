/*
 * Turns text into a boxed value of the type a field asks for. Parse picks the reader by type and
 * ends in a FormatException when none fits. Lists go round again: Items cuts the text into pieces,
 * Parse reads each as the item type, and List builds the array or list from the results.
 */
using System.Collections;
using System.Globalization;
using System.Numerics;

namespace Mossmere.Stage;

/// Turns what a maker writes in an attribute into a field's value.
static class TemplateValue
{
    public static object? Parse(string text, Type type)
    {
        // An int? is read as an int; no text stands for null.
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string)) return text;
        if (type == typeof(bool)) return bool.TryParse(text, out var flag) ? flag : throw new FormatException($"`{text}` is neither true nor false");
        if (type == typeof(float)) return Numbers.Read(text);
        if (type == typeof(Vector2)) return Numbers.ReadAll(text, 2, 2) is var flat ? new Vector2(flat[0], flat[1]) : default;
        if (type == typeof(Vector3)) return Place(text);
        if (type == typeof(Bounds)) return Numbers.ReadAll(text, 4, 4) is var box ? new Bounds(new(box[0], box[1]), new(box[2], box[3])) : default;
        if (type == typeof(Color)) return Colour(text);
        if (type.IsEnum) return Member(text, type);
        // bool and float are primitives too, so their branches must stay above this one.
        if (type.IsPrimitive || type == typeof(double)) return Whole(text, type);
        if (type.IsAssignableTo(typeof(IList))) return Items(text, type);
        throw new FormatException($"a {type.Name} cannot be written in a template");
    }

    /// x, y and perhaps a depth.
    public static Vector3 Place(string text) => Numbers.ReadAll(text, 2, 3) is var at ? new(at[0], at[1], at.Length > 2 ? at[2] : 0) : default;

    /// One number for both directions, or one each.
    public static Vector3 Scale(string text) => Numbers.ReadAll(text, 1, 3) is [var all] ? new(all, all, 1) : Place(text) with { Z = 1 };

    /// <summary>
    /// A number out of range, such as 300 for a byte, ends in the same FormatException as text that
    /// is no number.
    /// </summary>
    static object Whole(string text, Type type)
    {
        try { return Convert.ChangeType(text.Trim(), type, CultureInfo.InvariantCulture); }
        catch (Exception fault) when (fault is FormatException or OverflowException) { throw new FormatException($"`{text}` is no {type.Name}"); }
    }

    static object Member(string text, Type type)
    {
        // Flags are joined by their bits: two words worth 1 and 2 give 3. TryParse takes numbers
        // as well as names.
        var sum = 0L;
        foreach (var word in Numbers.Words(text))
            sum |= Enum.TryParse(type, word, ignoreCase: true, out var member) ? Convert.ToInt64(member)
                : throw new FormatException($"no `{word}` in {type.Name}{Near.Hint(word, Enum.GetNames(type))}");
        return Enum.ToObject(type, sum);
    }

    /// "#RRGGBB[AA]", or a colour of the pictures: "berry", "berry.light", "ink/40".
    static Color Colour(string text) => Color.TryParse(text, out var color) ? color : Color.From(Hues.Color(text));

    static object Items(string text, Type type)
    {
        var item = type.IsArray ? type.GetElementType()! : type.GetGenericArguments()[0];
        return List(type, item, [.. Pieces(text, item).Select(piece => Parse(piece, item))]);
    }

    /// <summary>
    /// An array has its full length from the start and is filled by index, as its Add would throw.
    /// Other types need a constructor without parameters and grow by Add.
    /// </summary>
    public static object List(Type type, Type item, object?[] values)
    {
        var list = type.IsArray ? Array.CreateInstance(item, values.Length) : (IList)Activator.CreateInstance(type)!;
        for (var i = 0; i < values.Length; i++)
            if (type.IsArray) list[i] = values[i];
            else list.Add(values[i]);
        return list;
    }

    /// Texts with blanks are set apart by commas, vectors are as many numbers as they need.
    static IEnumerable<string> Pieces(string text, Type item)
    {
        // "red fox, owl" gives two texts; "red fox" alone gives two as well, one a word.
        if (item == typeof(string) && text.Contains(',')) return text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        // In a list a Vector3 takes three numbers, so the depth that Place lets one leave out must
        // be written: six numbers are two places, not three.
        var size = item == typeof(Vector2) ? 2 : item == typeof(Vector3) ? 3 : item == typeof(Bounds) ? 4 : 1;
        return Numbers.Words(text).Chunk(size).Select(words => string.Join(' ', words));
    }
}
