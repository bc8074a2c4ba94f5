using System.Reflection;

namespace Wuvi.Engine.Content;

/// <summary>The components that content can name and the fields that it can set, told by their summaries.</summary>
/// <param name="program">Brings the summaries along.</param>
public sealed class Reference(ComponentNames components, Assembly program)
{
    readonly Summaries summaries = new(program);

    /// <summary>The components, what they derive from, and the classes of their settings.</summary>
    IEnumerable<Type> Everything => WithAllTheyUse(components.All).OrderBy(type => type.FullName, StringComparer.Ordinal);

    /// <summary>The classes and fields that lack a summary.</summary>
    public IEnumerable<string> Gaps =>
    [
        .. Everything.Where(type => summaries.Of(type) == null).Select(type => $"{type}"),
        .. Everything.SelectMany(FieldsOf).Where(one => summaries.Of(one) == null).Select(one => $"{one.DeclaringType}.{one.Name}"),
    ];

    /// <summary>A class with all that it inherits; the classes of a folder; for "", all. None when the name is neither.</summary>
    public string? Of(string name)
    {
        List<Type> named = [.. Everything.Where(type => type.FullName!.EndsWith("." + name, StringComparison.OrdinalIgnoreCase))];
        var shown = named.Count > 0
            ? WithAllTheyUse(named)
            : Everything.Where(type => name == "" || $"{type.Namespace}.".Contains($".{name}.", StringComparison.OrdinalIgnoreCase));
        return string.Join('\n', shown.Select(Describe)) is not "" and var text ? text : null;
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
        string heading = NameOf(type) + (BaseOf(type) is { } parent ? " : " + NameOf(parent) : "");
        return $"{heading}  ({type.Namespace})\n  {summaries.Of(type)}\n"
            + string.Concat(FieldsOf(type).Select(field => $"    {Describe(field, fresh),-52} {summaries.Of(field)}\n"));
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
