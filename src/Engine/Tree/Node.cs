namespace Wuvi.Engine.Tree;

/// <summary>A named place in the tree, with components and ordered children. Without a stage it is a lifeless template.</summary>
public sealed partial class Node : IMortal
{
    readonly List<Node> children = [];
    readonly List<Component> components = [];

    public Node(string name, Node? parent = null)
    {
        Name = name;
        if (parent != null) SetParent(parent, keepPlace: false);
    }

    public string Name { get; set; }

    public string Tag { get; set; } = "";

    public Stage? Stage { get; private set; }

    public Node? Parent { get; private set; }

    public IReadOnlyList<Node> Children => children;

    public IReadOnlyList<Component> Components => components;

    public bool ActiveSelf { get; private set; } = true;

    public bool ActiveInTree { get; private set; } = true;

    /// <summary>An invisible node lives on; only it and its descendants are not drawn.</summary>
    public bool Visible { get; set; } = true;

    /// <summary>A group is drawn in one piece at its own depth: nothing from outside comes between its parts.</summary>
    public bool IsGroup { get; set; }

    /// <summary>Of a group only what lies inside this is shown, whatever comes to hang under it. A copy is whole.</summary>
    public SpriteMask? Mask { get; set; }

    /// <summary>It and its descendants are as bright at night as by day.</summary>
    public bool Shines { get; set; }

    public bool IsDestroyed { get; private set; }

    /// <summary>It is removed at the end of this tick.</summary>
    public bool IsDoomed { get; private set; }

    internal List<TimedTask>? Tasks { get; set; }

    public T Add<T>() where T : Component, new() => Add(new T());

    public T Add<T>(T component) where T : Component
    {
        component.Node = this;
        components.Add(component);
        TreeChanged();
        if (Stage != null)
        {
            component.Wake();
            component.RefreshLife();
        }
        return component;
    }

    /// <summary>An inactive node and its descendants are not drawn, their components rest and their tasks end.</summary>
    public void SetActive(bool active)
    {
        if (ActiveSelf == active) return;
        ActiveSelf = active;
        RefreshActivity();
    }

    /// <summary>Switches a look on or off, also one that its drawing hides at first.</summary>
    public void Show(bool shown)
    {
        Visible = shown;
        SetActive(shown);
    }

    /// <summary>
    /// Becomes the last child of <paramref name="parent"/>. A lifeless tree comes to life under a node that is on a stage.
    /// </summary>
    public void SetParent(Node parent, bool keepPlace = true)
    {
        if (parent.IsWithin(this)) throw new InvalidOperationException($"{Name} cannot be put inside itself");
        var (position, turn, scale) = (Position, Turn, Scale);
        Parent?.children.Remove(this);
        Parent?.TreeChanged();
        Parent = parent;
        parent.children.Add(this);
        parent.TreeChanged();
        Moved();
        if (keepPlace) (Position, Turn, Scale) = (position, turn, scale);

        if (Stage == null && parent.Stage != null) Enter(parent.Stage);
        else if (ActiveInTree != ShouldBeActive) RefreshActivity();
    }

    /// <summary>Becomes the child right before that one of the same parent.</summary>
    public void MoveBefore(Node sibling)
    {
        Parent!.children.Remove(this);
        Parent.children.Insert(Parent.children.IndexOf(sibling), this);
        Parent.TreeChanged();
    }

    /// <summary>Starts a timed task; its first stretch runs inside this call. On an inactive node nothing starts.</summary>
    public TimedTask Run(Steps steps) => TimedTask.Start(this, steps);

    public void StopTasks()
    {
        while (Tasks is [.., var task]) task.Stop();
    }

    /// <summary>Removes the node and its descendants at the end of this tick.</summary>
    public void Destroy()
    {
        if (Stage == null) return;
        IsDoomed = true;
        Stage.Doom(this);
    }

    public override string ToString() => Parent == null ? Name : $"{Parent}/{Name}";

    internal void Enter(Stage stage)
    {
        var tree = SelfAndDescendants();
        foreach (var node in tree) node.Stage = stage;
        SpreadActivity();
        foreach (var node in tree)
            for (int i = 0; i < node.components.Count; i++) node.components[i].Wake();
        TellActivity();
    }

    internal void Remove()
    {
        if (IsDestroyed) return;
        SetActive(false);
        foreach (var node in SelfAndDescendants()) node.IsDestroyed = true;
        Parent?.children.Remove(this);
        Parent?.TreeChanged();
        Parent = null;
    }

    bool ShouldBeActive => ActiveSelf && (Parent?.ActiveInTree ?? true);

    void RefreshActivity()
    {
        TreeChanged();
        SpreadActivity();
        TellActivity();
    }

    void SpreadActivity()
    {
        ActiveInTree = ShouldBeActive;
        treeVersion++;
        foreach (var child in children) child.SpreadActivity();
    }

    void TellActivity()
    {
        if (!ActiveInTree) StopTasks();
        for (int i = 0; i < components.Count; i++) components[i].RefreshLife();
        for (int i = 0; i < children.Count; i++)
        {
            var child = children[i];
            child.TellActivity();
            bool movedAway = i < children.Count && children[i] != child;
            if (movedAway) i--;
        }
    }
}
