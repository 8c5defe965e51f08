namespace Mossmere.Stage;

/// What makers write in other files than templates, read in the same way.
public static class Templates
{
    /// Sets a field of the first component that has it. A FormatException says what is wrong.
    public static void Set(Node node, string field, string text)
    {
        var known = node.Components.Select(component => (component, Class: ComponentClass.Of(component))).ToList();
        foreach (var (component, its) in known)
            if (its.Field(field) is { } found)
            {
                found.Set(component, TemplateValue.Parse(text, found.Type));
                return;
            }
        throw new FormatException($"no field `{field}` on {node.Name}{Near.Hint(field, known.SelectMany(one => one.Class.FieldNames))}");
    }

    public static float Number(string text) => Numbers.Read(text);
}
