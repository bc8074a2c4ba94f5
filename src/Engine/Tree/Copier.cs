using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Wuvi.Engine.Tree;

/// <summary>Marks a plain class whose public fields are settings like a component's: read from content, copied with their owner.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SettingsAttribute : Attribute
{
    static readonly ConcurrentDictionary<Type, FieldInfo[]> fields = new();

    /// <summary>
    /// Hundreds of kinds share the dozens of fields that they inherit, so those are described once, where they are declared.
    /// </summary>
    internal static FieldInfo[] Of(Type type) => fields.GetOrAdd(type, static type =>
    [
        .. CodeTables.OwnFields(type),
        .. type.BaseType is { } parent && parent != typeof(object) ? Of(parent) : [],
    ]);
}

/// <summary>Copies a template or a live tree. References to something inside the tree point at the copy's own part afterwards.</summary>
public sealed class Copier
{
    readonly Dictionary<object, object> counterparts = new(ReferenceEqualityComparer.Instance);

    /// <summary>A lifeless copy without a parent.</summary>
    public static Node Copy(Node original)
    {
        var copier = new Copier();
        var copy = copier.CopyTree(original, null);
        foreach (var (from, to) in copier.counterparts)
            if (from is Component) copier.CopySettings(from, to);
        return copy;
    }

    /// <summary>A copy that comes to life under <paramref name="parent"/>, already at its place when its creation hooks run.</summary>
    public static Node Instantiate(Node original, Node parent, Vector3 position, float turn = 0)
    {
        var copy = Copy(original);
        (copy.LocalPosition, copy.LocalTurn) = (position, turn);
        copy.SetParent(parent);
        return copy;
    }

    Node CopyTree(Node original, Node? parent)
    {
        var copy = new Node(original.Name, parent)
        {
            Tag = original.Tag,
            Visible = original.Visible,
            IsGroup = original.IsGroup,
            Shines = original.Shines,
            LocalPosition = original.LocalPosition,
            LocalTurn = original.LocalTurn,
            LocalScale = original.LocalScale,
        };
        copy.SetActive(original.ActiveSelf);
        counterparts[original] = copy;
        foreach (var component in original.Components)
        {
            var twin = copy.Add((Component)Activator.CreateInstance(component.GetType())!);
            (twin.Enabled, twin.Origin) = (component.Enabled, component.Origin);
            counterparts[component] = twin;
        }
        foreach (var child in original.Children) CopyTree(child, copy);
        return copy;
    }

    object CopySettings(object from, object to)
    {
        foreach (var field in SettingsAttribute.Of(from.GetType())) field.SetValue(to, Counterpart(field.GetValue(from)));
        return to;
    }

    object? Counterpart(object? value) => value switch
    {
        null => null,
        IMortal => counterparts.GetValueOrDefault(value, value),
        IRewirable links => links.Rewired(Counterpart),
        IList list => CopyList(list),
        string or ValueType => value,
        _ when value.GetType().IsDefined(typeof(SettingsAttribute)) => CopySettings(value, Activator.CreateInstance(value.GetType())!),
        _ => value,
    };

    IList CopyList(IList list)
    {
        var copy = list is Array array ? (IList)array.Clone() : (IList)Activator.CreateInstance(list.GetType(), list)!;
        for (int i = 0; i < copy.Count; i++) copy[i] = Counterpart(copy[i]);
        return copy;
    }
}
