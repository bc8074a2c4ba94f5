/*
 * Turns a content entry into field values by recursion: the fields of a component are looked up by
 * name, and the declared type of each field decides how its value is read. Nested settings and
 * lists come back through the same reading, with the attributes of the outermost field still
 * deciding the units of list elements. Names are resolved against the root, the scene's objects or
 * the library, and drawn points pass through the root into the space of the component's node. The
 * settings check relies on the Origin that filling leaves on a component, so it has to run after
 * the filling.
 */
using System.Collections;
using System.Reflection;

namespace Wuvi.Engine.Content;

/// <summary>Fills components' public fields from content, turning drawing units into places and names into objects.</summary>
/// <param name="root">The template's root, or a copy of it that a scene has placed.</param>
/// <param name="placed">Finds the scene's objects, which "/id" names.</param>
public sealed class FieldReader(ContentLibrary library, Template template, Node root, Func<string, Node?>? placed = null)
{
    /// <summary>
    /// Serves fields that hold a template as well as references into another template's root, so a
    /// replacement changes both.
    /// </summary>
    internal Func<Value, Template> TemplateNamed { get; init; } = name => library.Template(name);

    /// <summary>Applies the capitalised entries to the components that the node has.</summary>
    public void FillComponents(Node node, Value entry)
    {
        foreach (var (name, fields) in entry.Entries.Where(pair => Value.IsComponent(pair.Key)))
        {
            var component = library.Components.On(node, name, fields);
            // Goes before the written fields, so that what content says outright replaces a match
            // by name.
            FillByOwnName(component);
            Fill(component, fields);
        }
    }

    public void Fill(Component component, Value fields)
    {
        Fill(component, fields, component.Node);
        // Joins the new fields with the entry from an earlier filling. It is a new record because
        // copies share the old one, and it starts without mistakes.
        component.Origin = new(template.Guid, fields.Over(component.Origin?.Entry));
    }

    /// <summary>When all is filled: notes on each component what is missing or does not fit.</summary>
    /// <param name="placement">The scene's entry, for a copy that a scene has placed.</param>
    public void CheckSettings(Value? placement = null)
    {
        // Components without an Origin, which content never filled, are passed over by the check.
        foreach (var component in root.SelfAndDescendants().SelectMany(node => node.Components)) SettingsCheck.Run(component, placement);
    }

    public Node NodeNamed(Value name) => NodeNamed(name.Text, name);

    internal Node NodeNamed(string name, Value where)
    {
        // "door" is sought in this tree, while "/lift/door" first asks for the placed object
        // "lift" and then seeks "door" in it; "/lift" alone gives the object itself. Without a
        // finder, a name with a leading slash is refused.
        if (name is not ['/', .. var path]) return Search(root, name) ?? throw where.Mistake($"{template.Guid} has no node \"{name}\"");
        string[] steps = path.Split('/', 2);
        var thing = placed?.Invoke(steps[0]) ?? throw where.Mistake($"nothing is placed as \"{steps[0]}\"");
        return steps is [_, var part] ? Search(thing, part) ?? throw where.Mistake($"\"{steps[0]}\" has no node \"{part}\"") : thing;
    }

    /// <summary>
    /// The pivot is in drawing units, so it is taken off before the conversion. Going through the
    /// root lets a placed copy's own position count.
    /// </summary>
    internal Vector3 InWorld(Vector2 drawn) => root.ToWorld(new(Units.ToWorld(drawn - (template.Drawing?.Pivot ?? default)), 0));

    /// <summary>[x, y, width, height], {"circle": [x, y, radius]} or {"polygon": [[x, y], ...]}.</summary>
    internal Shape ReadShape(Value value, Node node)
    {
        if (!value.IsObject)
        {
            float[] box = value.Numbers(4);
            // Two opposite corners are converted as points: [10, 20, 30, 40] gives (10, 20) and
            // (40, 60).
            return Shape.Box(Bounds.Of([InNode(new(box[0], box[1]), node), InNode(new(box[0] + box[2], box[1] + box[3]), node)]));
        }
        value.AllowOnly(["circle", "polygon"]);
        if (value["circle"]?.Numbers(3) is { } circle)
            return Shape.Circle(InNode(new(circle[0], circle[1]), node), circle[2] / Units.PerWorldUnit);
        var corners = value.Required("polygon").Items;
        return corners.Count >= 3
            ? Shape.Polygon(corners.Select(corner => InNode(corner.Pair, node)))
            : throw value.Mistake("a polygon needs three corners");
    }

    internal static Tint ReadTint(Value value) =>
        Tint.Parse(value.Text) ?? throw value.Mistake($"\"{value.Text}\" is no colour; write #RRGGBB");

    /// <summary>
    /// "root" means the top whatever its real name is, and the top is not found by that real name.
    /// Among nodes of the same name the first in tree order wins.
    /// </summary>
    static Node? Search(Node top, string name) =>
        name == "root" ? top : top.SelfAndDescendants().Skip(1).FirstOrDefault(node => node.Name == name);

    Vector2 InNode(Vector2 drawn, Node node) => node.ToLocal(InWorld(drawn)).AsVector2();

    /// <summary>A field for a node or a sprite that content leaves out takes the node of its own name.</summary>
    void FillByOwnName(Component component)
    {
        foreach (var field in SettingsAttribute.Of(component.GetType()))
        {
            // A field that already has a value is kept, which passes over value types too, as
            // their boxed value is not null.
            if (field.GetValue(component) != null || Search(root, field.Name) is not { } node) continue;
            if (field.FieldType == typeof(Sprite)) field.SetValue(component, node.Get<SpriteRenderer>()?.sprite);
            else if (field.FieldType == typeof(Node)) field.SetValue(component, node);
            else if (field.FieldType.IsSubclassOf(typeof(Component)))
                field.SetValue(component, node.Components.FirstOrDefault(field.FieldType.IsInstanceOfType));
        }
    }

    object Fill(object target, Value values, Node node)
    {
        var settings = SettingsAttribute.Of(target.GetType());
        foreach (var (name, value) in values.Entries)
        {
            var field = Array.Find(settings, candidate => candidate.Name == name)
                ?? throw value.Mistake($"{target.GetType().Name} has no field \"{name}\"; it has: {KnownNames()}");
            // Handing over the present value lets nested settings keep the fields that content
            // does not mention, and a Vector3 its depth.
            field.SetValue(target, Read(field.FieldType, value, field, field.GetValue(target), node));
        }
        // A struct is filled as a box, so the caller must store the returned object back into its
        // field.
        return target;

        string KnownNames() => string.Join(", ", settings.Select(known => known.Name));
    }

    object Read(Type type, Value value, FieldInfo field, object? before, Node node)
    {
        bool Is<T>() where T : Attribute => field.IsDefined(typeof(T));
        Vector2 Measured(Vector2 pair) => Is<PlaceAttribute>() ? InNode(pair, node)
            : Is<SpanAttribute>() ? Units.ToWorld(pair)
            : Is<SizeAttribute>() ? pair / Units.PerWorldUnit
            : pair;

        // Text in a list is checked too, since each element comes through here with the list's
        // field.
        if (type == typeof(string)) field.GetCustomAttribute<ConstantOfAttribute>()?.Check(value);
        if (type == typeof(bool)) return value.Flag;
        if (type == typeof(int))
            return float.IsInteger(value.Number) ? (int)value.Number : throw value.Mistake("a whole number is expected here");
        // A height travels as y and is read back from Y; any other number travels as x, clear of
        // the axis that drawings count downwards.
        if (type == typeof(float)) return Is<PlaceAttribute>() ? Measured(new(0, value.Number)).Y : Measured(new(value.Number, 0)).X;
        if (type == typeof(Vector2)) return Measured(value.Pair);
        // The first two numbers are measured and the third is taken as written. A pair keeps the
        // earlier Z, or 0 where there is none, as in a list.
        if (type == typeof(Vector3))
            return value.Items.Count == 3
                ? new Vector3(Measured(new(value.Numbers(3))), value.Items[2].Number)
                : new Vector3(Measured(value.Pair), (before as Vector3?)?.Z ?? 0);
        if (type == typeof(string))
            return Is<SoundKeyAttribute>() && value.Text is not ("" or SoundClip.Silence) ? library.Sounds.WholeKey(value) : value.Text;
        // Enum.Parse would also accept numbers and comma lists; comparing with the names first
        // refuses these, and differences of case.
        if (type.IsEnum)
            return Enum.GetNames(type).Contains(value.Text)
                ? Enum.Parse(type, value.Text)
                : throw value.Mistake($"\"{value.Text}\" is no {type.Name}");
        if (type == typeof(Tint)) return ReadTint(value);
        if (type == typeof(Call)) return Call.Read(value, node, name => NodeNamed(name, value));
        if (type == typeof(Shape)) return ReadShape(value, node);
        if (type == typeof(SoundClip)) return library.Sound(value);
        if (type == typeof(Template)) return TemplateNamed(value);
        if (type == typeof(Skeleton)) return library.Skeleton(value);
        if (type == typeof(SvgDrawing)) return library.Drawing(value);
        // A node of this tree that shows a sprite goes before a library sprite of the same name.
        if (type == typeof(Sprite)) return Search(root, value.Text)?.Get<SpriteRenderer>()?.sprite ?? library.Sprite(value);
        if (type.IsAssignableTo(typeof(IMortal))) return Reference(type, value);
        if (type.IsDefined(typeof(SettingsAttribute))) return Fill(before ?? Activator.CreateInstance(type)!, value, node);

        if ((type.GetElementType() ?? type.GenericTypeArguments.FirstOrDefault()) is not { } element)
            throw value.Mistake($"content cannot set \"{field.Name}\"");
        // A generic type that is no collection wraps one value: for int? the number is read as an
        // int and handed to the constructor.
        if (!type.IsAssignableTo(typeof(IEnumerable))) return Activator.CreateInstance(type, Read(element, value, field, null, node))!;
        var items = Array.CreateInstance(element, value.Items.Count);
        for (int i = 0; i < items.Length; i++) items.SetValue(Read(element, value.Items[i], field, null, node), i);
        // The brackets pass the array as one constructor argument; a bare string[] would be spread
        // out into several.
        return type.IsArray ? items : Activator.CreateInstance(type, [items])!;
    }

    /// <summary>A node of this template, an object of the scene, or another template by its full GUID.</summary>
    object Reference(Type type, Value name)
    {
        // A slash after the first character marks a template's GUID; "/id" has it at 0 and a plain
        // name gives -1, so both go to NodeNamed.
        var node = name.Text.IndexOf('/') > 0 ? TemplateNamed(name).Root : NodeNamed(name);
        return type == typeof(Node)
            ? node
            : node.Components.FirstOrDefault(type.IsInstanceOfType) ?? throw name.Mistake($"\"{name.Text}\" has no {type.Name}");
    }
}
