namespace Wuvi.Engine.Tree;

// Finding nodes and components. Walks go depth first, parents before children.
public sealed partial class Node
{
    /// <summary>The direct child of that name, or the node at a path such as "arm/hand"; active or not.</summary>
    public Node? Find(string path)
    {
        int slash = path.IndexOf('/');
        var name = slash < 0 ? path : path.AsSpan(0, slash);
        foreach (var child in children)
            if (name.SequenceEqual(child.Name)) return slash < 0 ? child : child.Find(path[(slash + 1)..]);
        return null;
    }

    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T wanted) return wanted;
        return null;
    }

    /// <summary>The nearest such component on this node or an ancestor.</summary>
    public T? GetAbove<T>() where T : class => Get<T>() ?? Parent?.GetAbove<T>();

    /// <summary>The first such component on this node or a descendant.</summary>
    public T? GetBelow<T>(bool includeInactive = false) where T : class => GetAllBelow<T>(includeInactive).FirstOrDefault();

    /// <summary>All such components on this node and its descendants, as they are now.</summary>
    public List<T> GetAllBelow<T>(bool includeInactive = false) where T : class =>
        [.. SelfAndDescendants().Where(node => includeInactive || node.ActiveInTree).SelectMany(node => node.components).OfType<T>()];

    public List<Node> SelfAndDescendants()
    {
        var nodes = new List<Node>();
        Collect(nodes);
        return nodes;
    }

    public IEnumerable<Node> SelfAndAncestors() => Parent == null ? [this] : Parent.SelfAndAncestors().Prepend(this);

    /// <summary>Whether this is <paramref name="other"/> or lies below it.</summary>
    public bool IsWithin(Node other) => this == other || (Parent?.IsWithin(other) ?? false);

    /// <summary>The outermost group around it, which is drawn as a whole, or itself.</summary>
    public Node DrawnWith => Parent?.DrawnWith is { IsGroup: true } group ? group : this;

    /// <summary>How far behind its parent it is drawn: a pose may bring an arm before the face, with all that it holds.</summary>
    internal float DrawnDepthInParent => LocalPosition.Z + Pose.Depth + Flourish.Depth;

    float DrawnDepth => DrawnDepthInParent + (Parent?.DrawnDepth ?? 0);

    /// <summary>Whether this is drawn over <paramref name="other"/>.</summary>
    public bool IsDrawnBefore(Node other) => CompareAsDrawn(this, other) < 0;

    /// <summary>The foremost first. Groups are drawn as a whole: whoever sits on a chair is behind all that is before the chair.</summary>
    internal static int CompareAsDrawn(Node a, Node b)
    {
        var (one, other) = (WholeWithout(a, b), WholeWithout(b, a));
        return DepthStep.Of(one.DrawnDepth).CompareTo(DepthStep.Of(other.DrawnDepth)) is not 0 and var order
            ? order : CompareInTree(other, one);

        // The outermost group around it in which the other one is not. Called often, so it gathers nothing.
        static Node WholeWithout(Node node, Node other)
        {
            var whole = node;
            for (var above = node; above != null; above = above.Parent)
                if (above.IsGroup)
                {
                    if (other.IsWithin(above)) break;
                    whole = above;
                }
            return whole;
        }
    }

    /// <summary>Negative when a walk of the tree meets <paramref name="a"/> before <paramref name="b"/>.</summary>
    internal static int CompareInTree(Node a, Node b)
    {
        if (a == b) return 0;
        if (b.IsWithin(a)) return -1;
        if (a.IsWithin(b)) return 1;
        while (a.Parent != null && !b.IsWithin(a.Parent)) a = a.Parent;
        while (b.Parent != null && b.Parent != a.Parent) b = b.Parent;
        if (a.Parent == null) return 0;
        foreach (var child in a.Parent.children)
            if (child == a || child == b) return child == a ? -1 : 1;
        return 0;
    }

    void Collect(List<Node> nodes)
    {
        nodes.Add(this);
        foreach (var child in children) child.Collect(nodes);
    }
}
