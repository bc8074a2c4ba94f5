using Wuvi.Palette;
using Wuvi.Shell.Travel;

namespace Wuvi.Core.Scenes;

// Reading the scene's file. Nothing in it is ever dropped: what cannot be rebuilt is kept, and written back.
public partial class InteractiveSystem
{
    const int ItemsPerTick = 16;

    /// <summary>How far outside the scene a place may lie: that of a tall thing whose foot is inside.</summary>
    const float Overhang = 6;

    readonly List<JsonNode> keptItems = [];
    readonly HashSet<JsonNode> handledItems = [];
    readonly List<string> seen = [];

    /// <summary>Older files hold people like things. The palette takes them over.</summary>
    readonly List<JsonNode> peopleAmongItems = [];

    /// <summary>While true, a release only settles.</summary>
    public bool IsRestoring { get; private set; }

    public static bool IsSceneFile(JsonNode file) => file.Entry("items") is JsonArray;

    /// <summary>
    /// Whether the disk gives all that a room is restored from. Entered without it, the room would begin anew and replace good files.
    /// </summary>
    public static bool CanBeRestored(string sceneId)
    {
        try
        {
            HashSet<string> records = [];
            CustomAssetManager.ReadAhead(ReadSceneFile(sceneId), records);
            foreach (string file in CharacterDatabase.Files) CustomAssetManager.ReadAhead(StorageManager.ReadJson(file), records);
            return true;
        }
        catch (Exception failure) when (Disk.IsRefusal(failure))
        {
            Log.Warning(failure.Message);
            return false;
        }
    }

    /// <summary>
    /// Nobody calls this (see <see cref="RestoreHeld"/>): it makes a saved item's object at its place and lets it settle. The caller then
    /// gives it the item through <c>FromJSON</c>.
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
        bool isWithinAnother = isMakingHeld;
        isMakingHeld = true;
        try
        {
            if (Make(item) is not { } thing) return null;
            Log.Guard(thing, putBack);
            Log.Guard(thing, thing => thing.FromJSON(item));
            return thing;
        }
        finally
        {
            isMakingHeld = isWithinAnother;
            if (!isMakingHeld) TellLatecomers();
        }
    }

    void TellLatecomers()
    {
        var news = latecomers.ToList();
        latecomers.Clear();
        if (IsReady) news.ForEach(entity => entity.TellOfReadyRoom());
    }

    /// <summary>
    /// Things in these saved forms that were not made again come back loose: their holder no longer has a place for them, or no longer
    /// knows the key they are under.
    /// </summary>
    public void RescueOrphans(List<JsonNode> saved, Links<IObject> restored)
    {
        foreach (var node in saved) RescueOrphans(node, restored);
        // Somebody may come with her things while the room's own are still being made, and these would be made twice.
        if (!IsRestoring) handledItems.Clear();
    }

    /// <summary>A saved place that is far from all that can be seen is damaged, and gives way to the middle of the view.</summary>
    public Vector3 WithinScene(Vector3? saved)
    {
        var extent = Get<Collider>()!.Bounds;
        var sound = new Bounds(extent.Min - new Vector2(Overhang), extent.Max + new Vector2(Overhang));
        return saved is { } place && sound.Contains(place.AsVector2()) ? place : new(CameraPosition, 0);
    }

    Steps LoadAll(JsonNode configData, JsonNode sceneFile)
    {
        IsRestoring = true;
        Conductor.Tunes = sceneFile.Items("music").Select(tune => $"{tune}");
        var restored = new Links<IObject>();
        foreach (var some in sceneFile.Items("items").Chunk(ItemsPerTick))
        {
            foreach (var item in some.Where(item => !IsPartOfFurniture(item))) Restore(item, restored);
            yield return Wait.Frame;
        }
        RescueOrphans(sceneFile.Items("items"), restored);
        StartIObjects(restored.Where(thing => thing is { Parent: null, IsComingBack: false }));

        if (ISystemHandler != null) yield return Wait.For(gameplay.OnSceneLoaded(configData, sceneFile));
        foreach (var item in peopleAmongItems)
            if (gameplay.palette?.MoveIn(item.Text("guid")!) is { } someone)
            {
                someone.PlaceInsideScene(item);
                someone.ResumeInScene(item);
            }
        // A null is a stranger too.
        seen.AddRange((sceneFile.Entry("seen") as JsonArray ?? []).Select(id => $"{id}"));
        if (Layout != null) new Newcomers(this, Layout).LetIn(seen, isFirstVisit: sceneFile.Entry("items") == null);
        IsRestoring = false;
        handledItems.Clear();
        // What was used up and on its way back when the child left is back now, and its hook or bowl has it again.
        StartIObjects(restored.Where(thing => thing is { Parent: null, IsComingBack: true }));

        yield return Wait.For(creator.OnSceneLoaded(configData, sceneFile));
        (isWhole, lastSaveFrame) = (true, Stage.Frame);
    }

    void Restore(JsonNode item, Links<IObject> restored)
    {
        if (FindFixed(item) is { } wrapper)
        {
            handledItems.Add(item);
            if (item.Text("guid") == wrapper.PrefabGuid && item.Position() is { } before)
                MoveAlong(item, new((wrapper.Position - before).AsVector2(), 0));
            wrapper.FromJSON(item);
        }
        else if (RestoreHeld(item, PutDown) is { } thing) restored.Add(thing);
        else if (keptItems.Contains(item)) Log.Warning($"{item.Text("guid")} not found");
    }

    /// <summary>The scene may have another place for its furniture by now: then that of all it holds is as far from the old one.</summary>
    static void MoveAlong(JsonNode saved, Vector3 way)
    {
        foreach (var inner in way.Length() > Collider.Slack ? saved.Below().ToList() : [])
        {
            if (inner.Position() is { } place) inner.SetPosition(place + way);
            MoveAlong(inner, way);
        }
    }

    void PutDown(IObject thing)
    {
        thing.Node.Position = thing.StartPosition = WithinScene(thing.Position);
        if (!thing.IsComingBack) thing.OnReleased();
    }

    void RescueOrphans(JsonNode node, Links<IObject> restored)
    {
        if (IsItem(node) && !handledItems.Contains(node))
        {
            // It is the room's from now on, and must not be found here a second time.
            node.ReplaceWith<JsonNode?>(null);
            Restore(node, restored);
        }
        if (keptItems.Contains(node) || peopleAmongItems.Contains(node)) return;
        foreach (var inner in node.Below().ToList()) RescueOrphans(inner, restored);
    }

    static bool IsItem(JsonNode node) =>
        node.Text("guid") is { Length: > 0 } && (node.Entry("pos_x") ?? node.Entry("pos_y")) != null && !IsPartOfFurniture(node);

    /// <summary>A boat's seats have the boat's GUID, and are no boats.</summary>
    static bool IsPartOfFurniture(JsonNode item) => item.Text("path") == ""
        && TemplateOf(item)?.Root.FindDeepChild(item.Text("name") ?? "") is { Parent: not null } part && part.Get<IEntity>() != null;

    static Template? TemplateOf(JsonNode item) => AssetLoader.instance.LoadAssetByGUID<Template>(item.Text("guid") ?? "");

    public IOWrapper? FindFixed(string? placementId) =>
        Node.Children.Select(child => child.Get<IOWrapper>())
            .FirstOrDefault(wrapper => wrapper != null && wrapper.placementId == placementId);

    /// <summary>
    /// In a damaged file the id may be lost. Then the piece is known by its name, and by its parts, which have no GUID as things in a
    /// basket have.
    /// </summary>
    IOWrapper? FindFixed(JsonNode item)
    {
        if (item.Text("id") is { } id) return id == "" ? null : FindFixed(id);
        return item.Entry("children") is JsonArray parts && parts.Any(part => part.Text("guid") is null or "")
            && FindFixed(item.Text("name")) is { } piece && piece.PrefabGuid == item.Text("guid") ? piece : null;
    }

    IObject? Make(JsonNode item)
    {
        handledItems.Add(item);
        var template = TemplateOf(item);
        if (template?.Get<IInhabitant>() != null)
        {
            peopleAmongItems.Add(item);
            return null;
        }
        // Furniture that its scene no longer lists comes back as it stood, with all that is in it.
        var original = template != null && item.Text("id") is { } id ? IOWrapper.Around(template, id) : template?.Get<IObject>();
        if (original != null)
        {
            var thing = Spawn(original, item.Position() ?? WithinScene(null), item.Turn("rot"));
            if (thing is IOSimple simple)
            {
                if (item.Flag("made")) simple.MarkAsMade();
                simple.IsFresh = item.Flag(IOSimple.FreshKey);
                simple.IsComingBack = item.Flag(IOSimple.AwayKey);
            }
            thing.RestoreExtraDropKinds(item);
            return thing;
        }

        Log.Warning($"{item.Text("guid")} Not found \n JSON : {item.ToJsonString()}");
        keptItems.Add(item);
        return null;
    }

    /// <summary>
    /// A file that makes no sense is set aside, never overwritten. A scene that has moved begins as it was left in its old place.
    /// </summary>
    static JsonObject ReadSceneFile(string? sceneId)
    {
        if (sceneId == null) return [];
        string? former = StorageManager.IsFileExist(sceneId + ".json") ? null
            : GameSceneDataScriptable.FormerIdsOf(sceneId).FirstOrDefault(id => StorageManager.IsFileExist(id + ".json"));
        return FileOf(former ?? sceneId).Read(IsSceneFile);
    }

    static SavedFile FileOf(string? sceneId) => new(sceneId + ".json");
}
