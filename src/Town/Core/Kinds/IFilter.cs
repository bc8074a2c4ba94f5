namespace Wuvi.Core.Kinds;

/// <summary>The kinds of entity that may take an object when it is let go.</summary>
public sealed class IFilter
{
    readonly HashSet<int> interactors = [];

    public void AddInteractors(params int[] ids) => interactors.UnionWith(ids);

    public void RemoveInteractors(params int[] ids) => interactors.ExceptWith(ids);

    public void Reset() => interactors.Clear();

    public bool IsMatch(int id) => interactors.Contains(id);
}
