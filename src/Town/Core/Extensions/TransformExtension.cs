namespace Wuvi.Core.Extensions;

/// <summary>Searches in the tree. Inactive nodes count like active ones.</summary>
public static class TransformExtension
{
    /// <summary>Each level's direct children are tried before the search goes deeper.</summary>
    public static Node? FindDeepChild(this Node node, string name) => node.DeepChildren(name).FirstOrDefault();

    /// <summary>The node itself or a descendant; of several, the least deep.</summary>
    public static Node? FindRecursively(this Node node, string name)
    {
        for (List<Node> level = [node]; level.Count > 0; level = [.. level.SelectMany(parent => parent.Children)])
            if (level.Find(candidate => candidate.Name == name) is { } found) return found;
        return null;
    }

    public static Node[] FindAllDeepChildren(this Node node, string name) => [.. node.DeepChildren(name)];

    public static Node? FindChildIncludingInactive(this Node node, string name) =>
        node.Children.FirstOrDefault(child => child.Name == name);

    public static Node? FindByHierarchy(this Node node, params string[] names) =>
        names.Aggregate((Node?)node, (found, name) => found?.FindChildIncludingInactive(name));

    /// <summary>Makes the child and its component where they are missing, and says whether the component is new.</summary>
    public static bool FetchComponentInChild<T>(this Node node, string childName, out T component) where T : Component, new()
    {
        var child = node.Find(childName) ?? new Node(childName, node);
        bool isNew = child.Get<T>() == null;
        component = child.GetOrAddComponent<T>();
        return isNew;
    }

    public static T? GetComponentInParentRecursivly<T>(this Node node) where T : class => node.GetAbove<T>();

    /// <summary>Adds those of the descendants, without the node itself and without the excluded subtrees.</summary>
    public static void GetComponentsInChildren<T>(this Node node, Node[] excluded, List<T> found) where T : class
    {
        foreach (var child in node.Children.Except(excluded))
        {
            if (child.Get<T>() is { } component) found.Add(component);
            child.GetComponentsInChildren(excluded, found);
        }
    }

    public static JsonNode ToJSON(this Node node, JsonNode? json = null)
    {
        json ??= new JsonObject();
        json["localPosition"] = Json.Vector(node.LocalPosition);
        json["localScale"] = Json.Vector(new(node.LocalScale, 1));
        json["localRotation"] = Json.Rotation(node.LocalTurn);
        return json;
    }

    public static void FromJSON(this Node node, JsonNode json)
    {
        node.LocalPosition = json.Vector("localPosition") ?? default;
        node.LocalScale = json.Vector("localScale")?.AsVector2() ?? Vector2.One;
        node.LocalTurn = json.Turn("localRotation");
    }

    static IEnumerable<Node> DeepChildren(this Node node, string name)
    {
        var deeper = node.Children.SelectMany(child => child.DeepChildren(name));
        return node.Find(name) is { } own ? deeper.Prepend(own) : deeper;
    }
}

public static class CustomExtensions
{
    public static List<Node> GetChildObjects(this Node node) => [.. node.Children];

    /// <summary>One entry for each direct child, none for a child without the component.</summary>
    public static List<T?> GetChildComponents<T>(this Node node) where T : class => [.. node.Children.Select(child => child.Get<T>())];

    public static T GetOrAddComponent<T>(this Node node, Action<T>? initialiseNew = null) where T : Component, new()
    {
        if (node.Get<T>() is { } present) return present;
        var added = node.Add<T>();
        initialiseNew?.Invoke(added);
        return added;
    }
}

public static class ComponentExtension
{
    /// <summary>The names from the scene's root down to the component's node: "Room.Table.Cup".</summary>
    public static string GetAnalyticsName(this Component component) => PathOf(component.Node);

    static string PathOf(Node node) =>
        node.Parent is { } parent && parent != node.Stage?.Root ? $"{PathOf(parent)}.{node.Name}" : node.Name;
}
