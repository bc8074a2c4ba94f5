using System.Reflection;

namespace Wuvi.Engine.Content;

/// <summary>
/// Which class a name in content means: that of the file's own package, else the shared one. Another package's class is found only with
/// its folder before it, "Airport.IOGate", so that no new class changes what anybody else has written.
/// </summary>
public sealed class ComponentNames(IEnumerable<Assembly> assemblies, string ownCodeIn)
{
    readonly ILookup<string, Type> types = assemblies.SelectMany(assembly => assembly.GetExportedTypes())
        .Where(type => type.IsSubclassOf(typeof(Component)) && !type.IsAbstract).ToLookup(type => type.Name);

    /// <summary>All that content can name.</summary>
    public IEnumerable<Type> All => types.SelectMany(sameName => sameName);

    /// <summary>Every class of that name, whosever it is.</summary>
    public IEnumerable<Type> Named(string name) => types[name[(name.LastIndexOf('.') + 1)..]].Where(type => IsCalled(type, name));

    /// <summary>"IOGate" is any class of that name, "Airport.IOGate" one that is anywhere in that folder.</summary>
    public static bool IsCalled(Type type, string name) =>
        name.LastIndexOf('.') is var dot and >= 0
            ? type.Name == name[(dot + 1)..] && $".{type.Namespace}.".Contains($".{name[..dot]}.", StringComparison.Ordinal)
            : type.Name == name;

    /// <summary>The class for a new component.</summary>
    public Type Find(string name, Value where) => Meant(name, where) switch
    {
        [var type] => type,
        [] => throw where.Mistake(Named(name).Any()
            ? $"\"{name}\" is another package's: write {string.Join(" or ", Named(name).Select(type => $"\"{OwnerOf(type)}.{name}\""))}"
            : $"there is no component \"{name}\""),
        var several => throw where.Mistake($"\"{name}\" may be {string.Join(" or ", several)}: put its folder before it"),
    };

    /// <summary>A thing that is there already keeps its class, also where its name means another one.</summary>
    public Component On(Node node, string name, Value where) =>
        Meant(name, where).Concat(Named(name)).SelectMany(type => node.Components.Where(type.IsInstanceOfType)).FirstOrDefault()
        ?? throw where.Mistake(Named(name).Any() ? $"\"{node.Name}\" has no {name}" : $"there is no component \"{name}\"");

    /// <summary>The folder of the package whose own the class is; none for a shared one.</summary>
    public string? OwnerOf(Type type) => type.Namespace?.Split('.').SkipWhile(folder => folder != ownCodeIn).ElementAtOrDefault(1);

    public bool IsOwn(Type type, string package) =>
        string.Equals(OwnerOf(type)?.Replace("_", ""), package.Replace("-", ""), StringComparison.OrdinalIgnoreCase);

    /// <summary>Where a file and the one that it is like both write the name, an own class of either goes before the shared one.</summary>
    List<Type> Meant(string name, Value where)
    {
        if (name.Contains('.')) return [.. Named(name)];
        for (var written = where; written != null; written = written.Beneath)
            if (types[name].Where(type => IsOwn(type, written.Package)).ToList() is [_, ..] own) return own;
        return [.. types[name].Where(type => OwnerOf(type) == null)];
    }
}
