using System.Collections.Immutable;
using System.Runtime.InteropServices;

namespace Wuvi.Engine.Tree;

// Finding by class, cheaply enough for every tick: a node keeps its answers until something below it comes, goes, hides or shows.
public sealed partial class Node
{
    Dictionary<(Type, bool), object>? answers;
    int treeVersion;

    /// <summary>All such components on this node and below, in the tree's order. The tree may change while they are walked.</summary>
    public ImmutableArray<T> All<T>(bool includeInactive = false) where T : class
    {
        ref object? kept = ref CollectionsMarshal.GetValueRefOrAddDefault(answers ??= [], (typeof(T), includeInactive), out _);
        return ((Answer<T>)(kept ??= new Answer<T>())).For(this, includeInactive);
    }

    /// <summary>The first such component on this node and below, in the tree's order.</summary>
    public T? First<T>(bool includeInactive = false) where T : class => All<T>(includeInactive) is [var first, ..] ? first : null;

    void TreeChanged()
    {
        for (var node = this; node != null; node = node.Parent) node.treeVersion++;
    }

    sealed class Answer<T> where T : class
    {
        readonly List<T> met = [];
        ImmutableArray<T> found = [];
        int? version;

        public ImmutableArray<T> For(Node top, bool includeInactive)
        {
            if (version == top.treeVersion) return found;
            version = top.treeVersion;
            Meet(top, includeInactive);
            if (!found.AsSpan().SequenceEqual(CollectionsMarshal.AsSpan(met))) found = [.. met];
            met.Clear();
            return found;
        }

        void Meet(Node node, bool includeInactive)
        {
            if (!includeInactive && !node.ActiveInTree) return;
            foreach (var component in node.components)
                if (component is T wanted) met.Add(wanted);
            foreach (var child in node.children) Meet(child, includeInactive);
        }
    }
}
