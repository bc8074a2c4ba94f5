using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;

namespace Wuvi.Core.Storage;

/// <summary>
/// An entity's field or property that is written under this key, and has its value again at the next visit. A key that is missing or makes
/// no sense leaves it as it is. A property is read from an untrusted file: its setter holds the value within its limits, and shows it.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class SavedAttribute(string key) : Attribute
{
    public string Key => key;

    /// <summary>The number is written as a text.</summary>
    public bool AsText { get; init; }

    /// <summary>The key is left out while the value is false, 0 or none.</summary>
    public bool OnlyIfSet { get; init; }
}

/// <summary>
/// Writes and reads the members marked <see cref="SavedAttribute"/>: first those of the base class, and of each class its fields before its
/// properties, in the order of its code.
/// </summary>
public static class SavedMembers
{
    const BindingFlags OwnMembers = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly ConcurrentDictionary<Type, Member[]> known = new();
    static readonly ConcurrentDictionary<Assembly, ILookup<int, string>> marked = new();

    /// <summary>Looks up what these kinds mark. That takes too long for the picture in which a room is first written.</summary>
    public static void Learn(IEnumerable<Type> kinds)
    {
        foreach (var kind in kinds) known.GetOrAdd(kind, MembersOf);
    }

    /// <summary>An object that is not to be written stays without a form. Any other part is found again by its name.</summary>
    public static JsonNode? WithSavedMembers(this JsonNode? node, IEntity entity)
    {
        var members = known.GetOrAdd(entity.GetType(), MembersOf);
        if (members.Length == 0 || (node == null && entity is IObject)) return node;
        node = node.WithName(entity);
        foreach (var member in members)
            if (member.Read(entity) is var value && (!member.How.OnlyIfSet || member.IsSet(value)))
                node[member.How.Key] = ToJson(value, member.How.AsText);
        return node;
    }

    public static void RestoreSavedMembers(this IEntity entity, JsonNode? node)
    {
        foreach (var member in known.GetOrAdd(entity.GetType(), MembersOf))
            if (FromJson(node, member.How.Key, member.Type) is { } value) member.Write(entity, value);
    }

    static Member[] MembersOf(Type type) =>
    [
        .. type.BaseType is { } parent ? MembersOf(parent) : [],
        .. marked.GetOrAdd(type.Assembly, static code => CodeTables.Marked(code, nameof(SavedAttribute)))[CodeTables.TokenOf(type)]
            .Select(name => type.GetField(name, OwnMembers) ?? (MemberInfo)type.GetProperty(name, OwnMembers)!)
            .OrderBy(member => member.MetadataToken).Select(member => new Member(member, member.GetCustomAttribute<SavedAttribute>()!)),
    ];

    static JsonNode? ToJson(object? value, bool asText) => value switch
    {
        null => null,
        bool flag => flag,
        int or float when asText => ((IFormattable)value).ToString(null, CultureInfo.InvariantCulture),
        int number => number,
        float number => number,
        Vector3 place => Json.Vector(place),
        Tint colour => colour.ToHex(),
        Sprite sprite => sprite.Name,
        Template template => template.Guid,
        _ => $"{value}",
    };

    static object? FromJson(JsonNode? node, string key, Type type)
    {
        if (node.Entry(key) == null) return null;
        if (type == typeof(bool)) return node.Flag(key);
        if (type == typeof(int)) return node.Number(key) is { } number ? (int)number : null;
        if (type == typeof(float)) return node.Number(key);
        if (type == typeof(Vector3)) return node.Vector(key);
        if (type == typeof(Tint)) return Tint.Parse(node.Text(key) ?? "");
        if (type == typeof(Sprite)) return AssetLoader.instance.LoadAssetByGUID<Sprite>(node.Text(key));
        if (type == typeof(Template)) return AssetLoader.instance.LoadAssetByGUID<Template>(node.Text(key));
        if (type.IsEnum) return Enum.TryParse(type, node.Text(key), out object? value) && Enum.IsDefined(type, value) ? value : null;
        return node.Text(key);
    }

    sealed record Member(MemberInfo Info, SavedAttribute How)
    {
        public Type Type => Nullable.GetUnderlyingType(DeclaredType) ?? DeclaredType;

        Type DeclaredType => Info is FieldInfo plain ? plain.FieldType : ((PropertyInfo)Info).PropertyType;

        /// <summary>Where there may be none, 0 is a value like any other.</summary>
        public bool IsSet(object? value) =>
            Nullable.GetUnderlyingType(DeclaredType) != null ? value != null : value is not (null or false or 0 or 0f or "");

        public object? Read(IEntity entity) => Info is FieldInfo plain ? plain.GetValue(entity) : ((PropertyInfo)Info).GetValue(entity);

        public void Write(IEntity entity, object value)
        {
            if (Info is FieldInfo plain) plain.SetValue(entity, value);
            else ((PropertyInfo)Info).SetValue(entity, value);
        }
    }
}
