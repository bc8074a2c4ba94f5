/*
 * Turns a scene's JSON into a tree of fixed nodes and a list of arrivals. Read checks the keys,
 * warms up the templates on several threads, builds the room, and then goes through the fixed
 * pieces, the furniture and the movables in that order. The maps of placed pieces and arrivals
 * grow on the way: ids are checked against them, and holders are looked up in them. An entry can
 * therefore be put only into something that was read before it, and the order of these steps
 * matters.
 */
using Wuvi.OwnRooms;
using Wuvi.Shell.Travel;

namespace Wuvi.Core.Scenes;

/// <summary>Makes a <see cref="SceneLayout"/> from a scene's file; ARCHITECTURE.md describes the format.</summary>
sealed class SceneReader(ContentLibrary content, Asset asset)
{
    /// <summary>
    /// Both are in drawing units, where y grows downwards; the depths below are used in the world
    /// as they stand.
    /// </summary>
    const float UsualFloorLine = 920, WallFurnitureAbove = 60;
    const float BackdropDepth = 100, WallDepth = 8, HangingDepth = 6, FloorDepthPerUnit = 10, Beyond = 50;

    /// <summary>
    /// How far apart two levels are in the world.
    /// </summary>
    static readonly float HeightOfLevel = Units.View.Y / Units.PerWorldUnit;

    static readonly string[] SceneKeys =
        ["screen", "world", "storey", "width", "levels", "backdrop", "floorLine", "look", "fixed", "furniture", "things", "people"];
    static readonly string[] FixedKeys = ["id", "is", "at", "z", "flip", "nodes"];
    static readonly string[] ThingKeys = ["id", "is", "at", "in", "along", "nodes"];

    readonly Value json = asset.ReadJson();
    readonly Node root = new(asset.Name);
    readonly Dictionary<string, IOWrapper> placed = [];
    readonly List<Arrival> arrivals = [];

    float FloorLine => json["floorLine"]?.Number ?? UsualFloorLine;

    /// <summary>As many views one above the other, each with a wall and a floor.</summary>
    int Levels => (int)(json["levels"]?.Number ?? 1);

    /// <summary>
    /// A screen gets neither ground nor wall, and may list neither things nor people.
    /// </summary>
    bool IsScreen => GameSceneDataScriptable.IsScreen(json);

    IEnumerable<Type> NamedComponents =>
        json.Entries.Where(pair => Value.IsComponent(pair.Key)).Select(pair => content.ComponentType(pair.Key, pair.Value));

    public SceneLayout Read()
    {
        json.AllowOnly(SceneKeys, components: true);
        GameSceneDataScriptable.WorldOf(json);
        var fixtures = json["fixed"]?.Items ?? [];
        Value[] movables = [.. json["things"]?.Items ?? [], .. json["people"]?.Items ?? []];
        if (IsScreen && movables is [var movable, ..]) throw movable.Mistake("a screen has no ground: list this under \"fixed\"");
        var furniture = json["furniture"]?.Items ?? [];
        // This must come before the first use of a template, or the threads would save no time.
        ReadTemplatesSideBySide([.. fixtures, .. furniture, .. movables]);

        BuildRoom();
        foreach (var entry in fixtures) Place(entry);
        // A second pass, because settings may name another fixed piece by its id, even one that is
        // listed later. All of them must have been placed by then.
        foreach (var entry in fixtures) Adjust(entry, placed[IdOf(entry)].Node.Children[0]);
        foreach (var entry in furniture) arrivals.Add(ReadFurniture(entry));
        foreach (var entry in movables) arrivals.Add(ReadArrival(entry));
        return new SceneLayout(asset.Guid, root, arrivals, IsScreen);
    }

    /// <summary>
    /// Parsing drawings is most of a scene's loading time. Mistakes are met again, in order, when the templates are used.
    /// </summary>
    void ReadTemplatesSideBySide(Value[] entries) => Parallel.ForEach(entries, new() { MaxDegreeOfParallelism = 4 }, entry =>
    {
        try
        {
            _ = new Needs(content, [TemplateOf(entry).Root]);
        }
        catch (ContentException) { }
    });

    Template TemplateOf(Value entry) => content.Template(entry.Required("is"));

    /// <summary>
    /// Without an "id" the template's name serves, so a second copy of the same template must bring
    /// an id of its own.
    /// </summary>
    string IdOf(Value entry) => entry["id"]?.Text ?? TemplateOf(entry).Name;

    string NewIdOf(Value entry) => IdOf(entry) is var id && (placed.ContainsKey(id) || arrivals.Exists(arrival => arrival.Id == id))
        ? throw entry.Mistake($"the id \"{id}\" is taken; give this one an \"id\" of its own")
        : id;

    void BuildRoom()
    {
        float width = json.Required("width").Number;
        // Upper levels lie at negative heights in the drawing. With two levels the room reaches
        // from -Units.View.Y to Units.View.Y, and with one it begins at 0.
        var room = Bounds.Of([SceneLayout.ToWorld(new(0, (1 - Levels) * Units.View.Y)), SceneLayout.ToWorld(new(width, Units.View.Y))]);
        root.Add<Collider>().shape = Shape.Box(room);
        var system = root.Add(NewSystem());
        // One camera height for each level, counted from the lowest: three levels give 0, one and
        // two times HeightOfLevel.
        if (Levels > 1) system.multilevelCameraTracks = [.. Enumerable.Range(0, Levels).Select(level => level * HeightOfLevel)];

        var eye = SceneLayout.ToWorld(new(json["look"]?.Number ?? Units.View.X / 2, Units.View.Y / 2));
        new Node("Camera", root) { Position = new(eye, InteractiveSystem.CameraDepth) }.Add(new Camera { isMain = true });
        new Node("backdrop", root) { Position = new(room.Left, room.Top, BackdropDepth) }
            .Add(new SpriteRenderer { sprite = content.Sprite(json.Required("backdrop")) });
        if (!IsScreen)
            for (int level = 0; level < Levels; level++) AddGroundAndWall(room, level);
        new Node("ComboSystem", root).Add<IComboSystem>();
        new Node("ScrollingObject", root)
            .Add(json[nameof(IONoScrollingObject)] == null ? new IOScrollingObject { lockY = Levels == 1 } : new IONoScrollingObject());

        // Only components made for scenes are added here. The system, the walls and the like exist
        // already, and their entries merely carry settings.
        foreach (var type in NamedComponents.Where(type => type.IsAssignableTo(typeof(IForScenes))))
            root.Add((Component)Activator.CreateInstance(type)!);
        var fields = new FieldReader(content, new Template(asset.Guid, asset.Path, root, null), root);
        // Collected only now, when the room has all its parts: settings can fill nothing that is
        // added later. The type must match exactly, so an entry for a base class does not reach a
        // subclass.
        var parts = root.GetAllBelow<Component>();
        foreach (var (name, settings) in json.Entries.Where(pair => Value.IsComponent(pair.Key)))
        {
            var type = content.ComponentType(name, settings);
            fields.Fill(parts.Find(part => part.GetType() == type) ?? throw settings.Mistake($"a scene has no {name}"), settings);
        }
        fields.CheckSettings();
    }

    /// <summary>A scene may name a kind of system among its components.</summary>
    InteractiveSystem NewSystem()
    {
        // The first subclass named in the file is taken; with none, the room gets a plain
        // InteractiveSystem.
        var named = NamedComponents.FirstOrDefault(type => type.IsSubclassOf(typeof(InteractiveSystem)));
        return (InteractiveSystem)Activator.CreateInstance(named ?? typeof(InteractiveSystem))!;
    }

    void AddGroundAndWall(Bounds room, int level)
    {
        string number = level == 0 ? "" : $"{level + 1}";
        // The ground reaches from the level's lower edge up to the floor line, and its depth
        // follows from that height: 2 world units of floor are 20 deep.
        float foot = room.Bottom + level * HeightOfLevel, floor = SceneLayout.ToWorld(new(0, FloorLine)).Y + level * HeightOfLevel;
        AddRegion("ground" + number, new(new(room.Left, foot), new(room.Right, floor)), 0,
            new IEMainGround { depth = (floor - foot) * FloorDepthPerUnit });
        var wall = json[nameof(IESkinnedWall)] == null ? new IEWall() : new IESkinnedWall();
        wall.depth = WallDepth;
        // A wall ends where the next level begins. Only the topmost goes on past the room's upper
        // edge.
        float top = level < Levels - 1 ? foot + HeightOfLevel : room.Top + Beyond;
        AddRegion("wall" + number, new(new(room.Left - Beyond, floor), new(room.Right + Beyond, top)), WallDepth, wall);
        if (json[nameof(IESkinnedFloor)] != null)
            new Node("floor", root) { Position = new(room.Left, room.Top, BackdropDepth - 1) }.Add<IESkinnedFloor>();
    }

    void AddRegion(string name, Bounds area, float z, IEntity entity)
    {
        // The node stands in the middle of the area, so its box is centred on zero.
        var node = new Node(name, root) { Position = new(area.Centre, z) };
        node.Add<Collider>().shape = Shape.Box(Vector2.Zero, area.Size);
        node.Add(entity);
    }

    void Place(Value entry)
    {
        entry.AllowOnly(FixedKeys, components: true);
        string id = NewIdOf(entry);
        var at = entry.Required("at").Pair;
        // Registered under its id at once, so that the next entry with the same id is refused.
        var node = (placed[id] = IOWrapper.Around(TemplateOf(entry), id)).Node;
        node.SetParent(root);
        node.Position = new(SceneLayout.ToWorld(at), entry["z"]?.Number ?? HangingDepth);
        if (entry["flip"]?.Flag == true) node.LocalScale = new(-1, 1);
        // With the usual floor line, what stands lower than 860 in its view is tagged for sorting:
        // 900 is, 700 keeps HangingDepth. A "z" of its own prevents this. On an upper level, -100
        // counts as Units.View.Y - 100.
        if (!IsScreen && entry["z"] == null && HeightInView(at.Y) > FloorLine - WallFurnitureAbove)
            node.Tag = InteractiveSystem.SortOnInitialize;
    }

    /// <summary>Where a height in the drawing is in the view of its level. Upper levels have places below 0.</summary>
    static float HeightInView(float y) => y < 0 ? y - MathF.Floor(y / Units.View.Y) * Units.View.Y : y;

    /// <summary>What an entry says about this one copy.</summary>
    void Adjust(Value entry, Node copy)
    {
        // Settings can refer to fixed pieces only, by id; for any other id the lookup gives null.
        var fields = new FieldReader(content, TemplateOf(entry), copy, id => placed.GetValueOrDefault(id)?.Node.Children[0]);
        fields.FillComponents(copy, entry);
        foreach (var (name, settings) in entry["nodes"]?.Entries ?? [])
        {
            settings.AllowOnly([], components: true);
            fields.FillComponents(copy.FindDeepChild(name) ?? throw settings.Mistake($"{copy.Name} has no node \"{name}\""), settings);
        }
        fields.CheckSettings(entry);
    }

    /// <summary>What an own room begins with: it comes in once, and is the child's from then on.</summary>
    Arrival ReadFurniture(Value entry)
    {
        // Furniture takes no settings, so there is nothing to adjust.
        entry.AllowOnly(["id", "is", "at"]);
        string id = NewIdOf(entry);
        return new(id, IOWrapper.Around(TemplateOf(entry), id), SceneLayout.ToWorld(entry.Required("at").Pair), In: null, Along: 0);
    }

    Arrival ReadArrival(Value entry)
    {
        entry.AllowOnly(ThingKeys, components: true);
        var template = TemplateOf(entry);
        // The entry's settings go into a copy, so that other entries with this template do not get
        // them.
        var original = Copier.Copy(template.Root).Get<IObject>()
            ?? throw entry.Mistake($"{template.Guid} cannot be carried: list it under \"fixed\"");
        Adjust(entry, original.Node);
        // The two tests are equal when both keys are missing and when both are given; either is a
        // mistake.
        if (entry["at"] == null == (entry["in"] == null)) throw entry.Mistake("a thing needs either \"at\" or \"in\"");
        // This entry is not in the list yet, so it cannot be its own holder.
        if (entry["in"] is { } holder && !IsHolder(holder.Text))
            throw holder.Mistake($"\"{holder.Text}\" is neither a fixed holder nor a thing listed earlier");
        Vector2? place = entry["at"] is { } at ? SceneLayout.ToWorld(at.Pair) : null;
        // Without "along" it sits in the middle of its holder's width.
        return new(NewIdOf(entry), original, place, entry["in"], entry["along"]?.Number ?? 0.5f);
    }

    /// <summary>
    /// For "fridge/shelf" the piece "fridge" is looked up first, and then the shelf within it.
    /// </summary>
    bool IsHolder(string name) => PieceNamed(name.Split('/')[0]) is { } piece && SceneLayout.PartOf(piece, name) != null;

    IObject? PieceNamed(string id) => placed.GetValueOrDefault(id) ?? arrivals.Find(arrival => arrival.Id == id)?.Original;
}
