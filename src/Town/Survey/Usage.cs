using System.Reflection;

namespace Wuvi.Survey;

/// <summary>
/// Which components the scenes and screens use: those of the templates that they place, of the templates that those are like or name
/// in a field, and what the code of all these loads or adds. A class is used with its heirs. Only JSON is read, no drawing.
/// </summary>
public sealed class Usage
{
    const string Workshop = "workshop", WorkshopCode = "Wuvi.Worlds.Workshop";

    static readonly Type[] Classes =
        [.. ((Assembly[])[typeof(Town).Assembly, typeof(Component).Assembly]).SelectMany(code => code.GetTypes())];
    static readonly ILookup<string, Type> ClassesByName = Classes.ToLookup(type => type.Name);

    readonly ContentLibrary content;
    readonly ILookup<string, Asset> templatesByName;
    readonly HashSet<Type> used = [], read = [];
    readonly HashSet<string> templates = [];

    public Usage(ContentLibrary content)
    {
        this.content = content;
        templatesByName = content.Files.All(AssetKind.Template).ToLookup(asset => asset.Name);
        var scenes = content.Files.All(AssetKind.Scene).ToLookup(scene => scene.Package == Workshop);
        var code = Classes.Where(type => !type.IsNested && !type.IsAssignableTo(typeof(Component)) && !IsForBuilders(type))
            .ToLookup(type => type.Namespace == WorkshopCode);
        List<Type> all = [.. Classes.Where(type => type is { IsVisible: true, IsAbstract: false } && type.IsSubclassOf(typeof(Component)))
            .OrderBy(type => type.FullName, StringComparer.Ordinal)];

        // A list that is gathered from the packages says what its files are called.
        foreach (var type in all)
            if (type.GetField("FileName") is { IsLiteral: true } file) FollowInEveryPackage((string)file.GetRawConstantValue()!);
        Follow(scenes[false], code[false]);
        var beyondTheTown = all.FindAll(type => !used.Contains(type));
        Follow(scenes[true], code[true]);
        (OnlyInWorkshop, Unused) = (beyondTheTown.FindAll(used.Contains), beyondTheTown.FindAll(type => !used.Contains(type)));
    }

    /// <summary>Components that content could name, and that nothing does.</summary>
    public IReadOnlyList<Type> Unused { get; }

    /// <summary>Components that wait for a home in a world, or only serve the workshop.</summary>
    public IReadOnlyList<Type> OnlyInWorkshop { get; }

    static bool IsForBuilders(Type type) => type.Namespace is "Wuvi.Playing" or "Wuvi.Survey";

    void Follow(IEnumerable<Asset> scenes, IEnumerable<Type> code)
    {
        foreach (var scene in scenes) FollowEntry(scene.ReadJson());
        foreach (var type in code) FollowCode(type);
    }

    void FollowInEveryPackage(string name)
    {
        foreach (var asset in templatesByName[name]) FollowTemplate(asset.Guid);
    }

    void Use(Type type)
    {
        if (!used.Add(type)) return;
        if (type != typeof(Component)) Use(type.BaseType!);
        FollowCode(type);
    }

    void FollowCode(Type type)
    {
        if (!read.Add(type)) return;
        foreach (var asked in CompiledCode.ComponentsAskedBy(type)) FollowCode(asked);
        foreach (var made in CompiledCode.ComponentsMadeBy(type)) Use(made);
        foreach (string text in CompiledCode.TextsIn(type))
            if (text is ['/', .. var name]) FollowInEveryPackage(name);
            else FollowTemplate(text);
    }

    /// <param name="name">Any text; one that is a template's GUID or path is followed.</param>
    void FollowTemplate(string name)
    {
        if (content.Files.Find(AssetKind.Template, ContentFiles.Identify(name)?.Guid ?? name) is { } asset && templates.Add(asset.Guid))
            FollowEntry(asset.ReadJson());
    }

    /// <summary>A scene, a template, or an entry in one of them.</summary>
    /// <param name="onlyAdjusts">A scene's entry sets fields of components that its template has, whichever world's they are.</param>
    void FollowEntry(Value entry, bool onlyAdjusts = false)
    {
        onlyAdjusts |= entry["is"] != null;
        foreach (var (key, value) in entry.Entries)
        {
            if (Value.IsComponent(key) && onlyAdjusts)
                foreach (var type in ClassesByName[key.Split('.')[^1]]) FollowSetting(type, value);
            else if (Value.IsComponent(key))
            {
                var type = content.ComponentType(key, value);
                Use(type);
                FollowSetting(type, value);
            }
            else if (key is "is" or "like") FollowTemplate(value.Guid);
            else if (key == "clips") Use(typeof(Animator));
            else if (key == "nodes") value.Entries.Values.ToList().ForEach(node => FollowEntry(node, onlyAdjusts));
            else if (value.IsList) value.Items.Where(item => item.IsObject).ToList().ForEach(item => FollowEntry(item));
        }
    }

    void FollowSetting(Type type, Value value)
    {
        while ((type.GetElementType() ?? type.GenericTypeArguments.FirstOrDefault()) is { } element) type = element;
        if (value.IsList)
        {
            foreach (var item in value.Items) FollowSetting(type, item);
        }
        else if (value.IsObject)
        {
            foreach (var (name, setting) in value.Entries)
                if (type.GetField(name) is { } field) FollowSetting(field.FieldType, setting);
        }
        else if (value.IsText && type == typeof(Template)) FollowTemplate(value.Guid);
        else if (value.IsText && (type == typeof(string) || type.IsAssignableTo(typeof(IMortal)))) FollowTemplate(value.Text);
    }
}
