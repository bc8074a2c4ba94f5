using System.Collections;

namespace Wuvi.Engine.Tree;

/// <summary>Something that can be destroyed: a node or a component.</summary>
public interface IMortal
{
    bool IsDestroyed { get; }
}

/// <summary>A holder of references that a copy must point at its own parts.</summary>
internal interface IRewirable
{
    object Rewired(Func<object?, object?> counterpart);
}

/// <summary>Remembers an object across ticks, and reads as null once it is destroyed.</summary>
public readonly struct Link<T>(T? target) : IRewirable where T : class, IMortal
{
    public T? Value => target is { IsDestroyed: false } ? target : null;

    public static implicit operator Link<T>(T? target) => new(target);

    public static implicit operator T?(Link<T> link) => link.Value;

    object IRewirable.Rewired(Func<object?, object?> counterpart) => new Link<T>((T?)counterpart(Value));
}

/// <summary>A list from which destroyed objects drop out. It may be changed while it is walked.</summary>
public sealed class Links<T>(IEnumerable<T> initial) : IReadOnlyList<T>, IRewirable where T : class, IMortal
{
    readonly List<T> items = [.. initial];

    public Links() : this([]) { }

    public int Count => Living.Count;

    public T this[int index] => Living[index];

    List<T> Living
    {
        get
        {
            items.RemoveAll(static item => item.IsDestroyed);
            return items;
        }
    }

    public void Add(T item) => items.Add(item);

    public void Insert(int index, T item) => Living.Insert(index, item);

    public bool Remove(T item) => items.Remove(item);

    public void Clear() => items.Clear();

    public IEnumerator<T> GetEnumerator() => Living.ToList().GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    object IRewirable.Rewired(Func<object?, object?> counterpart) => new Links<T>(items.Select(item => (T)counterpart(item)!));
}

/// <summary>
/// Allows a plain reference to a node or component, because it cannot outlive its target:
/// a part of the own template, the scene's root, or a registry that its members leave by themselves.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class OwnAttribute : Attribute;
