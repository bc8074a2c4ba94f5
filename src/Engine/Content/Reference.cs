using System.Reflection;
using System.Text.RegularExpressions;

namespace Wuvi.Engine.Content;

/// <summary>
/// The components that content can name and the fields that it can set, told by their summaries, and templates that have them.
/// </summary>
/// <param name="program">Brings the summaries along.</param>
public sealed class Reference(ContentLibrary content, Assembly program)
{
    const int MostExamples = 4;

    readonly Summaries summaries = new(program);

    readonly Lazy<ILookup<Type, string>> examples = new(() => content.Files.All(AssetKind.Template)
        .SelectMany(template => ComponentsIn(template.ReadJson(), content).Distinct(), (template, type) => (template.Guid, type))
        .ToLookup(example => example.type, example => example.Guid));

    /// <summary>The components, what they derive from, and the classes of their settings.</summary>
    IEnumerable<Type> Everything => WithAllTheyUse(content.Components.All).OrderBy(type => type.FullName, StringComparer.Ordinal);

    /// <summary>The classes and fields that lack a summary.</summary>
    public IEnumerable<string> Gaps =>
    [
        .. Everything.Where(type => summaries.Of(type) == null).Select(type => $"{type}"),
        .. Everything.SelectMany(FieldsOf).Where(one => summaries.Of(one) == null).Select(one => $"{one.DeclaringType}.{one.Name}"),
    ];

    /// <summary>
    /// A class with all that it inherits; the classes of a folder; for "", all. Any other word, such as "umbrella", finds those that have
    /// it in their name, their summary or a template's name, and leaves out their fields. None when there are none.
    /// </summary>
    public string? Of(string name)
    {
        List<Type> named = [.. Everything.Where(type => ComponentNames.IsCalled(type, name))];
        var shown = named.Count > 0
            ? WithAllTheyUse(named)
            : Everything.Where(type => name == "" || $"{type.Namespace}.".Contains($".{name}.", StringComparison.Ordinal));
        return Joined(shown.Select(Describe)) ?? Joined(Mentioning(name));
    }

    static string? Joined(IEnumerable<string> texts) => string.Join('\n', texts) is not "" and var text ? text : null;

    static IEnumerable<Type> ComponentsIn(Value entry, ContentLibrary content) =>
        entry.Entries.Where(part => Value.IsComponent(part.Key)).Select(part => content.ComponentType(part.Key, part.Value))
            .Concat(entry["nodes"]?.Entries.Values.SelectMany(node => ComponentsIn(node, content)) ?? []);

    IEnumerable<string> Mentioning(string word)
    {
        var whole = new Regex($"(?<![a-z]){Regex.Escape(word)}(s|es)?(?![a-z])", RegexOptions.IgnoreCase);
        return
            from type in Everything
            let named = examples.Value[type].Where(guid => whole.IsMatch(guid)).ToList()
            where named.Count > 0 || whole.IsMatch(summaries.Of(type) ?? "") || type.Name.Contains(word, StringComparison.OrdinalIgnoreCase)
            select Heading(type, named);
    }

    static IEnumerable<FieldInfo> FieldsOf(Type type) => SettingsAttribute.Of(type).Where(field => field.DeclaringType == type);

    static Type? BaseOf(Type type) => type.BaseType == typeof(Component) || type.BaseType == typeof(object) ? null : type.BaseType;

    static List<Type> WithAllTheyUse(IEnumerable<Type> types)
    {
        List<Type> all = [.. types];
        for (int i = 0; i < all.Count; i++)
        {
            var settings = FieldsOf(all[i]).Select(field => field.FieldType)
                .Select(type => type.GetElementType() ?? type.GenericTypeArguments.FirstOrDefault() ?? type)
                .Where(type => type.IsDefined(typeof(SettingsAttribute)) && type != typeof(Call));
            all.AddRange([.. settings.Prepend(BaseOf(all[i])).OfType<Type>().Except(all)]);
        }
        return all;
    }

    string Describe(Type type)
    {
        object? fresh = type.IsAbstract ? null : Activator.CreateInstance(type);
        var fields = FieldsOf(type).Select(field => $"    {Describe(field, fresh),-52} {summaries.Of(field)}\n");
        return Heading(type, []) + string.Concat(fields);
    }

    /// <param name="best">Examples that go before others.</param>
    string Heading(Type type, List<string> best)
    {
        string examples = string.Join(", ", best.Union(this.examples.Value[type]).Take(MostExamples));
        return $"{NameOf(type)}{(BaseOf(type) is { } parent ? " : " + NameOf(parent) : "")}  ({type.Namespace})\n  {summaries.Of(type)}\n"
            + (examples == "" ? "" : $"  As in {examples}\n");
    }

    static string Describe(FieldInfo field, object? fresh)
    {
        var marks = field.GetCustomAttributes().Select(mark => mark.GetType()).Where(mark => mark.Namespace == typeof(Reference).Namespace)
            .Select(mark => $" [{mark.Name.Replace("Attribute", "")}]");
        // A measured field holds world units, which are not what content writes.
        string usual = (fresh == null ? null : field.GetValue(fresh)) switch
        {
            string text and not "" => $" = \"{text}\"",
            true => " = true",
            (int and not 0) or (float and not 0) or Enum when !marks.Any() => $" = {field.GetValue(fresh)}",
            _ => "",
        };
        return $"{field.Name}: {NameOf(field.FieldType)}{string.Concat(marks)}{usual}";
    }

    static string NameOf(Type type) =>
        type == typeof(float) ? "number"
        : type == typeof(int) ? "whole number"
        : type == typeof(bool) ? "flag"
        : type == typeof(string) ? "text"
        : type.IsArray ? $"[{NameOf(type.GetElementType()!)}]"
        : type.GenericTypeArguments is not [var element] || type.IsSubclassOf(typeof(Component)) ? type.Name.Split('`')[0]
        : type.IsAssignableTo(typeof(System.Collections.IEnumerable)) ? $"[{NameOf(element)}]"
        : NameOf(element);
}
