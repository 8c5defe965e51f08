/*
 * Looks up enumeration members by reflection and turns them into descriptions, names, numbers or
 * dictionaries.
 */
using System.ComponentModel;
using System.Reflection;

namespace Mossmere.Game;

/// What is written beside the members of an enumeration.
public static class EnumHelper
{
    /// <summary>
    /// The field is found by the member's name, so a number without a member gives null.
    /// </summary>
    public static T? GetSpecificAttrFromEnum<T>(this Enum source) where T : Attribute =>
        source.GetType().GetField(source.ToString())?.GetCustomAttribute<T>();

    /// Its description, else its name.
    public static string GetDescription(this Enum enumName) => enumName.GetSpecificAttrFromEnum<DescriptionAttribute>()?.Description ?? enumName.ToString();

    public static string? GetDescription(Type enumType, int value) =>
        Enum.GetValues(enumType).Cast<Enum>().FirstOrDefault(member => Convert.ToInt32(member) == value)?.GetDescription();

    /// <summary>
    /// Descriptions become the keys and must differ, or ToDictionary throws.
    /// </summary>
    public static Dictionary<string, int>? GetNameAndValue(Type type) =>
        GetNameAndDescriptions(type)?.ToDictionary(member => member.Value, member => Convert.ToInt32(member.Key));

    /// <summary>
    /// Distinct drops members that share a number, which would otherwise repeat a key and throw.
    /// Null for a type that is no enumeration.
    /// </summary>
    public static Dictionary<Enum, string>? GetNameAndDescriptions(Type type) =>
        type.IsEnum ? Enum.GetValues(type).Cast<Enum>().Distinct().ToDictionary(member => member, GetDescription) : null;

    public static List<string> GetEnumNamesList(Type enumType) => [.. Enum.GetNames(enumType)];
    public static List<int> GetEnumValuesList(Type enumType) => [.. Enum.GetValues(enumType).Cast<Enum>().Select(Convert.ToInt32)];
}
