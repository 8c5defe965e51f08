namespace Mossmere.Stage;

/// The closed table of classes that a stored file may name, and the one JSON form of all records:
/// fields (not properties), names as written, a missing one keeps its default, enums as numbers and read by name too.
public static class Records
{
    /// Everything derived from or implementing the base is stored with its class's name.
    public static void Register(Type baseClass, params IEnumerable<Type> classes) => throw new NotImplementedException();
    public static string ToText(object record, bool indented = false) => throw new NotImplementedException();
    public static T? FromText<T>(string text) => throw new NotImplementedException();
    /// Another class with the values of the fields of the same name.
    public static object Convert(object record, Type to) => throw new NotImplementedException();
}
