/*
 * Answers the summary of a type or field from the XML documentation that lies as a resource in the
 * given program. Of builds the member's documentation ID, and In finds the dictionary of the
 * assembly that declares it. Read makes that dictionary the first time an assembly is asked for,
 * and it is kept from then on.
 */
using System.Reflection;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Wuvi.Engine.Content;

/// <summary>The summaries of classes and fields, from the files that the compiler makes of them.</summary>
/// <param name="program">Has these files in it.</param>
sealed class Summaries(Assembly program)
{
    readonly Dictionary<Assembly, Dictionary<string, string>> byAssembly = [];

    public string? Of(Type type) => In(type.Assembly).GetValueOrDefault("T:" + NameOf(type));

    public string? Of(FieldInfo field) =>
        In(field.DeclaringType!.Assembly).GetValueOrDefault($"F:{NameOf(field.DeclaringType)}.{field.Name}");

    /// <summary>
    /// Documentation IDs know only the generic definition, and write a nested class with a dot
    /// where reflection has a plus.
    /// </summary>
    static string NameOf(Type type) => (type.IsGenericType ? type.GetGenericTypeDefinition() : type).FullName!.Replace('+', '.');

    Dictionary<string, string> In(Assembly assembly) =>
        byAssembly.GetValueOrDefault(assembly) ?? (byAssembly[assembly] = Read($"{assembly.GetName().Name}.xml"));

    Dictionary<string, string> Read(string file)
    {
        var document = XDocument.Load(program.GetManifestResourceStream(file)!, LoadOptions.PreserveWhitespace);
        // White space of any length, line breaks included, becomes one space. Empty summaries are
        // dropped, so they read as null.
        return document.Descendants("summary")
            .Select(summary => (Name: (string)summary.Parent!.Attribute("name")!, Text: Regex.Replace(TextOf(summary), @"\s+", " ").Trim()))
            .Where(summary => summary.Text != "").DistinctBy(summary => summary.Name).ToDictionary();
    }

    /// <summary>A link reads as the last name in it.</summary>
    static string TextOf(XNode node) => node switch
    {
        XText text => text.Value,
        XElement { IsEmpty: true, FirstAttribute.Value: var link } => link.Split('(', '`')[0].Split('.', ':')[^1],
        XElement element => string.Concat(element.Nodes().Select(TextOf)),
        _ => "",
    };
}
