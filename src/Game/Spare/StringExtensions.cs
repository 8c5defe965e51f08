/*
 * Turns text into a value of a type known only at run time. Format splits the text for an array
 * type and hands each part, or the whole text, to ConvertSimpleType, which asks the type
 * converters. A conversion that fails or does not exist ends in an InvalidOperationException that
 * names value and type.
 */
using System.ComponentModel;

namespace Mossmere.Game;

/// Texts as values of simple types; numbers are read culture-free.
public static class StringExtensions
{
    /// A list type takes the parts between semicolons.
    public static object? Format(this string? str, Type? type)
    {
        if (string.IsNullOrEmpty(str)) return null;
        if (type is null) return str;
        if (!type.IsArray) return ConvertSimpleType(str, type);
        var parts = str.Split(';');
        var array = Array.CreateInstance(type.GetElementType()!, parts.Length);
        // For int[], "1;2" gives 1 and 2. An empty part converts to null, which SetValue stores as
        // the default, so "1;;3" gives 1, 0, 3.
        for (var i = 0; i < parts.Length; i++) array.SetValue(ConvertSimpleType(parts[i], type.GetElementType()!), i);
        return array;
    }

    public static object? ConvertSimpleType(object? value, Type destinationType)
    {
        if (value is null || destinationType.IsInstanceOfType(value)) return value;
        // Comes after the type test, so "" wanted as a string stays "".
        if (value is "") return null;
        var (to, from) = (TypeDescriptor.GetConverter(destinationType), TypeDescriptor.GetConverter(value.GetType()));
        try
        {
            if (to.CanConvertFrom(value.GetType())) return to.ConvertFromInvariantString(value.ToString()!);
            if (from.CanConvertTo(destinationType)) return from.ConvertTo(value, destinationType);
        }
        catch (Exception fault) { throw new InvalidOperationException($"类型转换出错：{value}==>{destinationType}", fault); }
        throw new InvalidOperationException($"无法转换成类型：{value}==>{destinationType}");
    }
}
