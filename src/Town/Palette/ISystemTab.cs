using Wuvi.Shell.Travel;

namespace Wuvi.Palette;

/// <summary>
/// Who is in one scene, or on one journey, and where. Nobody is in two tabs. The drawer offers all who are not in the room on screen;
/// whoever is taken out of it leaves the other room for this one.
/// </summary>
public sealed class ISystemTab(JsonNode? data)
{
    public const string SYSTEM_TABS_FILE = "SystemTabs.json";

    const string PortalKey = "Portal";

    /// <summary>By <see cref="PaletteObject.PreferredGuid"/>.</summary>
    public JsonObject characters { get; } = data.Entry("characters")?.DeepClone() as JsonObject ?? [];

    /// <summary>What travels along with those in the tab "Portal".</summary>
    public JsonNode portalObj { get; private set; } = data.Entry("Objects")?.DeepClone() ?? new JsonObject();

    static OrderedDictionary<string, ISystemTab> systemTabs => Town.Current.SystemTabs;

    /// <summary>Forgets all that was not saved.</summary>
    public static void Init(SavedFile file)
    {
        systemTabs.Clear();
        foreach (var (key, tab) in file.Read())
        {
            // Whoever was in a scene that has moved is where that is now.
            if (systemTabs.TryAdd(GameSceneDataScriptable.CurrentIdOf(key), new(tab))) continue;
            var known = systemTabs[GameSceneDataScriptable.CurrentIdOf(key)].characters;
            foreach (var (guid, entry) in new ISystemTab(tab).characters) known.TryAdd(guid, entry?.DeepClone());
        }
    }

    /// <summary>Whoever was left in a scene waits in the palette again. Only for a scene that is not on screen.</summary>
    public static void Vacate(string key)
    {
        var file = new SavedFile(SYSTEM_TABS_FILE);
        Init(file);
        if (systemTabs.Remove(key)) file.Write(SaveAll());
    }

    /// <summary>Without a key, a tab that is never saved.</summary>
    public static ISystemTab GetSystemTab(string? key)
    {
        if (string.IsNullOrEmpty(key)) return new(null);
        systemTabs.TryAdd(key, new(null));
        return systemTabs[key];
    }

    public static bool IsAnywhere(string guid) => systemTabs.Values.Any(tab => tab.characters.ContainsKey(guid));

    public static void AddObjectTo(PaletteObject someone, ISystemTab? tab)
    {
        if (tab == null) return;
        tab.characters[someone.PreferredGuid] = new JsonObject();
        foreach (var (key, other) in systemTabs)
            if (other != tab && other.characters.Remove(someone.PreferredGuid)) Log.Info($"Removed character {someone.Name} from {key}");
    }

    public static void RemoveObjectFrom(PaletteObject someone, ISystemTab? tab) => tab?.characters.Remove(someone.PreferredGuid);

    /// <summary>What the file of all tabs is to hold.</summary>
    public static JsonObject SaveAll()
    {
        var all = new JsonObject();
        foreach (var (key, tab) in systemTabs)
        {
            all[key] = new JsonObject { ["characters"] = tab.characters.DeepClone() };
            if (key == PortalKey) all[key]!["Objects"] = tab.portalObj.DeepClone();
        }
        return all;
    }

    public void AddPortalObj(JsonNode node) => portalObj = node;

    /// <summary>Notes where somebody of this scene is. One who is on a journey with its lift or gate belongs to that one's tab.</summary>
    public void Note(PaletteObject someone)
    {
        var tab = someone.Node.GetAbove<IPortal>() is { } portal && portal.IsTaking(someone) ? GetSystemTab(portal.TabKey) : this;
        AddObjectTo(someone, tab);
        tab.SaveObjectData(someone);
    }

    public void SaveObjectData(PaletteObject someone) => characters[someone.PreferredGuid] = someone.GetSceneStateData();

    /// <summary>
    /// Brings those of its people who are not there into the scene, one in each tick, and lets those who are on the way come out of the
    /// scene's portal. The entry of one who cannot be made stays as it is.
    /// </summary>
    public Steps ApplyPlacement(CharacterDatabase database, Links<PaletteObject> present)
    {
        var placed = new Links<PaletteObject>();
        foreach (var (guid, entry) in characters.ToList())
        {
            if (present.Any(someone => someone.PreferredGuid == guid) || database.Bring(guid) is not { } someone) continue;
            placed.Add(someone);
            present.Add(someone);
            Log.Guard(someone, someone => someone.PlaceInsideScene(entry));
            yield return Wait.Frame;
        }
        // Those on an arm first, or one who takes up an instrument could not put them away.
        foreach (var someone in placed.OrderBy(someone => characters[someone.PreferredGuid].Text("heldBy") == null)
            .ThenBy(someone => someone.CountBehind))
            Log.Guard(someone, someone => someone.ResumeInScene(characters[someone.PreferredGuid]));
        foreach (var portal in database.Portals.ToList())
            if (systemTabs.TryGetValue(portal.TabKey, out var journey)) yield return Wait.For(journey.Arrive(portal, database, present));
    }

    Steps Arrive(IPortal portal, CharacterDatabase database, Links<PaletteObject> placed)
    {
        Log.Guard(portal, portal => portal.objFromJSon(portalObj));
        var travellers = new Links<PaletteObject>();
        foreach (string guid in characters.Select(entry => entry.Key).Where(IsExpected).ToList())
        {
            if (database.Bring(guid) is not { } someone) continue;
            travellers.Add(someone);
            if (!placed.Contains(someone)) placed.Add(someone);
            yield return Wait.Frame;
        }
        // Whoever travels on an arm goes back to it first, for its carrier may have to wait out of sight.
        foreach (var someone in travellers.OrderBy(someone => !IsOnArm(someone)))
        {
            var entry = characters[someone.PreferredGuid]!.DeepClone();
            Log.Guard(someone, someone =>
            {
                if (IsOnArm(someone))
                {
                    someone.PlaceInsideScene(entry);
                    someone.ResumeInScene(entry);
                }
                if (someone.Parent == null) portal.PortalOut(someone, entry);
            });
        }
        Log.Guard(portal, portal => portal.AfterCharactersLoad());

        bool IsExpected(string guid) => !placed.Any(someone => someone.PreferredGuid == guid && someone.Node.GetAbove<IPortal>() != null)
            && portal.Expects(characters[guid]) && (CarrierOf(guid) is not { } carrier || portal.Expects(characters[carrier]));

        string? CarrierOf(string guid) =>
            characters[guid].Text("heldBy") is { } carrier && characters.ContainsKey(carrier) ? carrier : null;

        bool IsOnArm(PaletteObject someone) => CarrierOf(someone.PreferredGuid) != null;
    }
}
