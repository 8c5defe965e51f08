/*
 * Turns a template's markup into a Node tree. Build applies the file to a new root; Apply first
 * lays down what `from` names, then sets the node's attributes, then goes through child nodes and
 * components, calling itself for the children. References to other objects are only noted on the
 * way and looked up once the whole tree stands. Guard turns a maker's mistake into a log line, so
 * the rest is still built. The notes are not cleared, so a builder serves for one Build.
 */
using System.Collections;
using System.Reflection;
using System.Xml;
using System.Xml.Linq;

namespace Mossmere.Stage;

/// Builds the object of a template: first what the template builds on, then its own words over it.
/// What is wrong is logged with file and line, and left out.
sealed class TemplateBuilder
{
    /// Where markup is applied: its file, and the object that its references are searched from.
    readonly record struct Place(string File, Node Root);

    /// <summary>
    /// Keeps the text with its origin, so that a lookup after the build still searches from the
    /// right root and reports the right line.
    /// </summary>
    readonly record struct Reference(string Text, XObject At, Place Place);

    /// <summary>
    /// One entry per field: when a base file and the file built on it both set it, the later words
    /// replace the earlier, and only those are looked up.
    /// </summary>
    readonly Dictionary<(Component Component, TemplateField Field), Reference> _references = [];
    readonly List<(Component Component, ComponentClass Class, XObject At, Place Place)> _added = [];
    /// <summary>
    /// The files being applied at this moment, outermost first in; BuildOn finds loops with it.
    /// </summary>
    readonly Stack<string> _files = [];

    public Node Build(Template template)
    {
        // Without a name of its own, a template at `props/apple` gives a node called `apple`.
        var root = Node.Prototype((string?)template.Markup.Attribute("name") ?? Path.GetFileName(template.Address));
        ApplyFile(template, root);
        // Has to wait until here: a target may stand further down, or be added or taken out by the
        // outer file.
        foreach (var ((component, field), reference) in _references)
            if (IsThere(component)) Guard(reference.At, reference.Place, () => field.Set(component, Find(reference, field.Type)));
        if (Assets.IsThorough) CheckNeeds();
        return root;
    }

    void ApplyFile(Template template, Node node)
    {
        _files.Push(template.Address);
        // The node becomes the root for this file's references. When a child Lid builds on another
        // file, `#` in that file means Lid, not the outer object.
        Apply(template.Markup, node, new(template.File, node));
        _files.Pop();
    }

    void Apply(XElement element, Node node, Place place)
    {
        // Must come before the two lists are taken, so that they hold what the base brought and
        // the words below can alter it.
        if (element.Attribute("from") is { } from) Guard(from, place, () => BuildOn(from.Value, node));
        var (children, components) = (node.Children.ToList(), node.Components.ToList());
        // Guarded one by one: a bad `turn` is left out, and `at` still counts.
        foreach (var attribute in element.Attributes()) Guard(attribute, place, () => SetNode(node, attribute));
        foreach (var part in element.Elements())
            if (part.Name.LocalName == "Node") ApplyChild(part, node, place, children);
            else Guard(part, place, () => ApplyComponent(part, node, place, components));
    }

    void BuildOn(string address, Node node)
    {
        // If a builds on b and b on a, the stack holds a and b when a is asked for again. Using
        // one base twice side by side is fine, as ApplyFile takes it off again.
        if (_files.Contains(address)) throw new FormatException($"{address} builds on itself");
        if (!Assets.Exists(address + ".xml")) throw new FormatException(AssetNames.Fault(AssetKind.Template, address));
        ApplyFile(Template.Read(address), node);
    }

    static void SetNode(Node node, XAttribute attribute)
    {
        var text = attribute.Value;
        switch (attribute.Name.LocalName)
        {
            // Both are read elsewhere, by Build or ApplyChild and by Apply. The name at the root
            // of a base file has no effect on the node.
            case "name" or "from": break;
            case "layer": node.Layer = (int)TemplateValue.Parse(text, typeof(int))!; break;
            case "at": node.LocalPosition = TemplateValue.Place(text); break;
            case "turn": node.LocalTurn = Numbers.Read(text); break;
            case "scale": node.LocalScale = TemplateValue.Scale(text); break;
            case "on": node.IsOn = (bool)TemplateValue.Parse(text, typeof(bool))!; break;
            case var other: throw new FormatException($"no `{other}` on Node{Near.Hint(other, ["name", "from", "layer", "at", "turn", "scale", "on", "gone"])}");
        }
    }

    /// A child that was there already is altered, each one once; any other is new.
    void ApplyChild(XElement element, Node parent, Place place, List<Node> inherited)
    {
        var name = (string?)element.Attribute("name") ?? "";
        if (name == "" || name.Contains('/') || name.Contains('?')) Report(element, place, $"`{name}` is no name for a child");
        var child = inherited.Find(known => known.Name == name);
        if (child is not null) inherited.Remove(child);
        // `gone` counts by being there, whatever its value; the element's other words are then not
        // applied.
        if (element.Attribute("gone") is null) Apply(element, child ?? Node.Prototype(name, parent), place);
        else if (child is null) Report(element, place, $"no child `{name}` to take out");
        else child.Remove();
    }

    void ApplyComponent(XElement element, Node node, Place place, List<Component> inherited)
    {
        var name = element.Name.LocalName;
        var known = ComponentClass.Named(name) ?? throw new FormatException($"no component `{name}`{Near.Hint(name, ComponentClass.AllNames)}");
        // Without `add`, the first inherited component of exactly this class that no earlier
        // element has claimed is altered. With one Sprite in the base, a first Sprite element
        // alters it and a second makes another.
        var component = element.Attribute("add") is null ? inherited.Find(known.Is) : null;
        if (component is not null) inherited.Remove(component);
        if (element.Attribute("gone") is not null)
        {
            if (component is null) throw new FormatException($"no {name} to take out");
            component.Remove();
            return;
        }
        if (component is null) _added.Add((component = node.Add(known.Make()), known, element, place));
        foreach (var attribute in element.Attributes().Where(attribute => attribute.Name != "add"))
            Guard(attribute, place, () => SetField(component, known, attribute, place));
    }

    void SetField(Component component, ComponentClass known, XAttribute attribute, Place place)
    {
        var name = attribute.Name.LocalName;
        var field = known.Field(name) ?? throw new FormatException($"no field `{name}` on {known.Name}{Near.Hint(name, known.FieldNames)}");
        if (IsReference(field.Type))
        {
            _references[(component, field)] = new(attribute.Value, attribute, place);
            return;
        }
        var value = TemplateValue.Parse(attribute.Value, field.Type);
        // Set before the addresses are checked: a missing asset is reported, but the field keeps
        // its value. Empty addresses are passed over.
        field.Set(component, value);
        if (field.Names is { } kind && Assets.IsThorough)
            foreach (var address in value is string one ? [one] : ((IEnumerable)value!).Cast<string>())
                if (address != "" && !AssetNames.Exists(kind, address)) Report(attribute, place, AssetNames.Fault(kind, address));
    }

    static bool IsReference(Type type) => IsObject(type) || type.IsAssignableTo(typeof(IList)) && IsObject(ItemOf(type));
    static bool IsObject(Type type) => type == typeof(Node) || type.IsAssignableTo(typeof(Component));
    /// <summary>
    /// The element type for an array, the first type argument otherwise: Node for both Node[] and
    /// List&lt;Node&gt;.
    /// </summary>
    static Type ItemOf(Type list) => list.GetElementType() ?? list.GetGenericArguments()[0];

    static object? Find(Reference reference, Type type)
    {
        // A single reference is taken whole, so its path may hold a blank. A list is split at
        // blanks and commas: `#Lid, #Cup` gives two. One word that leads nowhere leaves the whole
        // list unset.
        if (IsObject(type)) return FindOne(reference.Text.Trim(), reference.Place.Root, type);
        var item = ItemOf(type);
        return TemplateValue.List(type, item, [.. Numbers.Words(reference.Text).Select(word => FindOne(word, reference.Place.Root, item))]);
    }

    /// `#` alone is the template's root.
    static object FindOne(string text, Node root, Type type)
    {
        if (text is not ['#', .. var path]) throw new FormatException($"`{text}` should be a reference like #{text}");
        var node = path == "" ? root : root.FindChild(path)
            ?? throw new FormatException($"no object `{path}`{Near.Hint(path, NamesBelow(root))}");
        if (type == typeof(Node)) return node;
        // Derived classes fit here too, unlike in ApplyComponent, where the class must be the
        // same.
        return node.Components.FirstOrDefault(type.IsInstanceOfType) ?? throw new FormatException($"no {type.Name} on `{text}`");
    }

    static IEnumerable<string> NamesBelow(Node node) => node.Children.SelectMany(child => NamesBelow(child).Prepend(child.Name));

    /// Not taken out, and in nothing that was.
    static bool IsThere(Component component)
    {
        for (var node = component.Node; node is not null; node = node.Parent)
            if (node.IsGone) return false;
        return !component.IsGone;
    }

    void CheckNeeds()
    {
        // Covers components from base files as well; the line reported is that of the element that
        // added the component.
        foreach (var (component, known, at, place) in _added)
            if (IsThere(component))
                foreach (var need in known.Needs)
                    if (need.Missing(component) is { } missing) Report(at, place, $"{known.Name} has {missing}");
    }

    static void Guard(XObject at, Place place, Action apply)
    {
        // Reflection wraps what a setter or constructor throws, so the inner message is the one
        // that helps. Other exceptions, such as a ContentFault from a base file, go on up and end
        // the build.
        try { apply(); }
        catch (FormatException fault) { Report(at, place, fault.Message); }
        catch (TargetInvocationException fault) { Report(at, place, fault.InnerException!.Message); }
    }

    /// <summary>
    /// The fault is made only for its `file:line: what` wording and is not thrown. The line number
    /// is there because Template.Read loads with SetLineInfo.
    /// </summary>
    static void Report(XObject at, Place place, string what) =>
        Log.Error(new ContentFault(place.File, ((IXmlLineInfo)at).LineNumber, what).Message);
}
