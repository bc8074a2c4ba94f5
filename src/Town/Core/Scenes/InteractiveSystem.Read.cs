namespace Wuvi.Core.Scenes;

// Reading the scene's file. Nothing in it is ever dropped: what cannot be rebuilt is kept, and written back.
public partial class InteractiveSystem
{
    const int ItemsPerTick = 16;

    readonly List<JsonNode> keptItems = [];
    readonly HashSet<JsonNode> handledItems = [];
    readonly List<string> seen = [];

    /// <summary>Older files hold people like things. The palette takes them over.</summary>
    readonly List<JsonNode> peopleAmongItems = [];

    /// <summary>While true, a release only settles.</summary>
    public bool IsRestoring { get; private set; }

    /// <summary>
    /// Makes a saved item's object at its place and lets it settle. The caller then gives it the item through <c>FromJSON</c>.
    /// </summary>
    public IObject? GenerateIObject(JsonNode item)
    {
        var thing = Make(item);
        thing?.OnReleased();
        return thing;
    }

    /// <summary>For holders: makes a saved child, lets <paramref name="putBack"/> take it, and restores what it holds in turn.</summary>
    public IObject? RestoreHeld(JsonNode item, Action<IObject> putBack)
    {
        if (Make(item) is not { } thing) return null;
        putBack(thing);
        Log.Guard(thing, thing => thing.FromJSON(item));
        return thing;
    }

    Steps LoadAll(JsonNode configData, JsonNode sceneFile)
    {
        IsRestoring = true;
        var restored = new Links<IObject>();
        foreach (var some in sceneFile.Items("items").Chunk(ItemsPerTick))
        {
            foreach (var item in some) Restore(item, restored);
            yield return Wait.Frame;
        }
        foreach (var item in sceneFile.Items("items")) RescueOrphans(item, restored);
        handledItems.Clear();
        StartIObjects(restored.Where(thing => thing.Parent == null));

        if (ISystemHandler != null) yield return Wait.For(gameplay.OnSceneLoaded(configData, sceneFile));
        foreach (var item in peopleAmongItems)
            if (gameplay.palette?.MoveIn(item.Text("guid")!) is { } someone)
            {
                someone.PlaceInsideScene(item);
                someone.ResumeInScene(item);
            }
        seen.AddRange(sceneFile.Items("seen").Select(id => id.ToString()));
        if (Layout != null) new Newcomers(this, Layout).LetIn(seen);
        IsRestoring = false;

        yield return Wait.For(creator.OnSceneLoaded(configData, sceneFile));
        (isWhole, lastSaveFrame) = (true, Stage.Frame);
    }

    void Restore(JsonNode item, Links<IObject> restored)
    {
        if (FindFixed(item) is { } wrapper)
        {
            handledItems.Add(item);
            wrapper.FromJSON(item);
        }
        else if (RestoreHeld(item, thing => thing.OnReleased()) is { } thing) restored.Add(thing);
        else if (keptItems.Contains(item)) Log.Warning($"{item.Text("guid")} not found");
    }

    /// <summary>Things whose holder no longer has a place for them come back loose.</summary>
    void RescueOrphans(JsonNode? node, Links<IObject> restored)
    {
        if (node != null && node.Text("guid") is { Length: > 0 } && node.Position() != null && !handledItems.Contains(node))
            Restore(node, restored);
        if (node == null || keptItems.Contains(node)) return;
        RescueOrphans(node.Entry("child"), restored);
        foreach (var child in node.Items("children")) RescueOrphans(child, restored);
    }

    public IOWrapper? FindFixed(string? placementId) =>
        Node.Children.Select(child => child.Get<IOWrapper>())
            .FirstOrDefault(wrapper => wrapper != null && wrapper.placementId == placementId);

    IOWrapper? FindFixed(JsonNode item) => item.Text("id") is { Length: > 0 } id ? FindFixed(id) : null;

    IObject? Make(JsonNode item)
    {
        if (IsRestoring) handledItems.Add(item);
        string guid = item.Text("guid") ?? "";
        var template = AssetLoader.instance.LoadAssetByGUID<Template>(guid);
        if (template?.Get<PaletteObject>() != null)
        {
            peopleAmongItems.Add(item);
            return null;
        }
        // Furniture that its scene no longer lists comes back as it stood, with all that is in it.
        var original = template != null && item.Text("id") is { } id ? IOWrapper.Around(template, id) : template?.Get<IObject>();
        if (original != null && item.Position() is { } position) return Spawn(original, position, item.Turn("rot"));

        Log.Warning($"{guid} Not found \n JSON : {item.ToJsonString()}");
        keptItems.Add(item);
        return null;
    }

    /// <summary>A file that makes no sense is set aside, never overwritten.</summary>
    JsonObject ReadSceneFile() => sceneId == null ? [] : SceneFile.Read(file => file.Entry("items") is null or JsonArray);
}
