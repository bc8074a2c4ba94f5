namespace Wuvi.Core.Scenes;

// Writing the scene's file. Every movable thing is written exactly once: by its holder, or loose at its place.
public partial class InteractiveSystem
{
    const int TicksBetweenSaves = 30 * Stage.TicksPerSecond, TicksAfterTouch = Stage.TicksPerSecond / 2;

    [Own] readonly List<IObject> written = [];
    int lastTouchFrame, lastSaveFrame;
    bool isWhole;

    /// <summary>Whether the scene is whole: one that is only half restored must never replace its file.</summary>
    bool CanBeSaved => isWhole && ISystemHandler != null;

    SavedFile SceneFile => field ??= FileOf(sceneId);

    /// <summary>Writes the scene as it is now, in the middle of play, unless it is only half restored.</summary>
    public bool Save()
    {
        lastSaveFrame = Stage.Frame;
        if (CanBeSaved) SaveAll(ExportJSON());
        return CanBeSaved;
    }

    public JsonObject ExportJSON()
    {
        written.Clear();
        var items = new JsonArray();
        SerializeChildren(Node, items);
        AddLooseItems(Node, items);
        written.Clear();
        foreach (var item in keptItems) items.Add(item.DeepClone());
        JsonObject data = new()
        {
            ["items"] = items,
            ["cameraPosition"] = scrollingListner.camPosition.X,
            ["seen"] = new JsonArray([.. seen.Select(id => JsonValue.Create(id))]),
        };
        if (scrollingListner is { lockY: false, MultiTrackIndex: > 0 and var level }) data[IOScrollingObject.LevelKey] = level;
        if (Conductor.HasMusic) data["music"] = new JsonArray([.. Conductor.Tunes.Select(tune => JsonValue.Create(tune))]);
        creator.AddSkins(data);
        return data;
    }

    public static void SerializeChildren(Node parent, JsonArray items)
    {
        // A loose part lies about by itself, but its machine has it again at the next visit.
        foreach (var thing in parent.GetImmediateIEntities<IObject>())
            if (thing is { IsSavedByPalette: false, AsLoosePart: null } && thing.ToJSONSafely() is { } item) items.Add(item);
    }

    /// <summary>Where there are people, their database writes the room's file together with its own: all or none.</summary>
    public void SaveAll(JsonNode data)
    {
        if (gameplay.palette is { } palette) palette.SaveState((SceneFile, data));
        else SceneFile.Write(data);
        Ledger.NoteSaved();
    }

    /// <summary>Objects report here that they are in the file.</summary>
    internal void NoteWritten(IObject thing) => written.Add(thing);

    /// <summary>
    /// Writes an entity. One that fails is written in its base form; what it holds is then not in the file yet, and follows loose.
    /// </summary>
    internal JsonNode? Write(IEntity entity)
    {
        if (entity.Node.IsDoomed) return null;
        int before = written.Count;
        JsonNode? item = null;
        if (Log.Guard(entity, entity => item = entity.ToJSON())) return item;
        written.RemoveRange(before, written.Count - before);
        return entity is IObject { PrefabGuid: not "" } thing ? thing.ToBaseJSON() : null;
    }

    /// <summary>Adds whatever no holder has written.</summary>
    void AddLooseItems(Node parent, JsonArray items)
    {
        foreach (var child in parent.Children)
        {
            var thing = child.Get<IObject>();
            bool isUsedUp = child.IsDoomed || (thing is { PrefabGuid: not "" } && !child.ActiveSelf);
            if (isUsedUp) continue;
            if (thing is { IsSavedByPalette: true })
            {
                // The palette leaves a loose part out, and with it whatever lies in that.
                foreach (var part in child.GetAllBelow<IObject>().Where(part => part.AsLoosePart != null)) AddLooseItems(part.Node, items);
                continue;
            }
            if (thing is { PrefabGuid: not "" } && !written.Contains(thing) && thing.ToJSONSafely() is { } item) items.Add(item);
            AddLooseItems(child, items);
        }
    }

    /// <summary>Something changes though no finger is down: as soon as all is at rest again, the room is written.</summary>
    public void SaveSoon() => lastTouchFrame = Stage.Frame;

    /// <summary>Soon after the child's last move has come to rest, and twice a minute; never under a finger.</summary>
    void SaveWhenDue()
    {
        if (Stage.Pointers.Down.Count > 0 || Foreground.Value is { IsMoving: true })
        {
            // A finger on a joystick or a shutter never reaches the scene, and changes it all the same.
            // So does a panel that leaves a prize behind, whether a finger, a key or its own clock has closed it.
            lastTouchFrame = Stage.Frame;
            return;
        }
        bool wasTouched = lastTouchFrame > lastSaveFrame && Stage.Frame - lastTouchFrame >= TicksAfterTouch;
        if ((wasTouched && IsAtRest) || Stage.Frame - lastSaveFrame >= TicksBetweenSaves) Save();
    }
}
