namespace Wuvi.Core.Entities;

// The keys that every saved object has. Whoever makes the object again applies them.
public abstract partial class IObject
{
    /// <summary>The palette keeps it and all that it carries, so no scene file may.</summary>
    public virtual bool IsSavedByPalette => false;

    /// <summary>Where it is to be when the child comes back.</summary>
    protected virtual Vector3 SavedPosition => Position + (Node.GetAbove<IComesHome>()?.WayHome ?? default);

    public override JsonNode? ToJSON(JsonNode? node = null) => ToBaseJSON(node).WithSavedMembers(this);

    /// <summary>What it is and where: all that has to be known to make it again, and nothing of its state.</summary>
    internal virtual JsonNode? ToBaseJSON(JsonNode? node = null)
    {
        if (prefabGuid == "" && Node.Parent == iSystem?.Node) return node;
        iSystem?.NoteWritten(this);
        node = node.WithName(this);
        node["guid"] = prefabGuid;
        node["path"] = path;
        node.SetPosition(SavedPosition);
        node["rot"] = Json.Rotation(Node.Turn);
        if (HasDropKindsOfItsOwn()) node["extraDropKinds"] = new JsonArray([.. extraDropKinds.Select(name => JsonValue.Create(name))]);
        return node;
    }

    internal void RestoreExtraDropKinds(JsonNode item)
    {
        if (item.Entry("extraDropKinds") is JsonArray names) SetExtraDropKinds([.. names.Select(name => $"{name}")]);
    }

    /// <summary>Whether a scene's entry has given it drop kinds: tomorrow it is made from its template, which does not know them.</summary>
    bool HasDropKindsOfItsOwn() => extraDropKinds.Length > 0 && prefabGuid != ""
        && AssetLoader.instance.LoadAssetByGUID<IObject>(prefabGuid)?.extraDropKinds.SequenceEqual(extraDropKinds) == false;
}
