namespace Wuvi.Shell.Travel;

public sealed record SceneNameEntry(string sceneName)
{
    public override string ToString() => "sceneName " + sceneName;
}

/// <summary>A place and its scenes, from the bottom to the top.</summary>
public sealed record SceneNamesWithIsland(IslandNames islandName, IReadOnlyList<SceneNameEntry> sceneName)
{
    public override string ToString() => "sceneName " + string.Join(", ", sceneName);
}

public sealed record GameSceneData(IslandNames islandName, string sceneID, string sceneName)
{
    public override string ToString() => $"sceneID: {sceneID} ; sceneName {sceneName}";
}

/// <summary>The catalogue of places. Nobody keeps it: a scene is in it as soon as its file names a "world" and a "storey".</summary>
public sealed class GameSceneDataScriptable(ContentLibrary content)
{
    public const string OwnRoomsFolder = "custom_rooms/";

    sealed record Floor(string Scene, IslandNames World, float Storey);

    static IReadOnlyDictionary<string, Value> Moves => Stage.Current.Content.Files.Moved;

    public string homeSceneName => SceneNames.HomeScreen;

    public IslandNames lastVisitIsland { get; set; } = IslandNames.None;

    public IReadOnlyList<SceneNamesWithIsland> scenesData => field ??=
    [
        .. ContentLibrary.Gather(content.Files.All(AssetKind.Scene), FloorOf).OrderBy(floor => floor.Storey)
            .GroupBy(floor => floor.World, floor => new SceneNameEntry(floor.Scene))
            .Select(place => new SceneNamesWithIsland(place.Key, [.. place])).OrderBy(place => place.islandName),
    ];

    /// <summary>From the lowest up; none for a world that is not built yet.</summary>
    public List<string> ScenesOf(IslandNames world) =>
        [.. scenesData.Where(place => place.islandName == world).SelectMany(place => place.sceneName).Select(entry => entry.sceneName)];

    /// <summary>The id names the saved file. It has no "/", because folders in the storage are for what a reset spares.</summary>
    public static string SceneIdOf(string sceneName) => sceneName.Replace('/', '_');

    /// <summary>The id that a scene has now, if it has moved since something was saved under this one.</summary>
    public static string CurrentIdOf(string sceneId) =>
        Moves.FirstOrDefault(move => SceneIdOf(move.Key) == sceneId).Value is { } successor ? SceneIdOf(successor.Text) : sceneId;

    /// <summary>The ids under which older files may hold that scene.</summary>
    public static IEnumerable<string> FormerIdsOf(string sceneId) =>
        Moves.Where(move => SceneIdOf(move.Value.Text) == sceneId).Select(move => SceneIdOf(move.Key));

    public static bool IsFileOfScene(string file) => Stage.Current.Content.Files.All(AssetKind.Scene)
        .Any(scene => file == SceneIdOf(scene.Guid) + ".json" || file == $"{OwnRoomsFolder}{scene.Name}.json");

    /// <summary>A screen is no room: it has no ground, no wall and nothing to carry, and it is never saved.</summary>
    public static bool IsScreen(Value scene) => scene["screen"]?.Flag == true;

    public static IslandNames WorldOf(Value scene) => scene["world"] is not { } world ? IslandNames.None
        : Enum.GetNames<IslandNames>().Contains(world.Text) ? Enum.Parse<IslandNames>(world.Text)
        : throw world.Mistake($"there is no world \"{world.Text}\"");

    /// <summary>The configuration with which a scene of the content is opened for play; a screen needs none.</summary>
    public JsonObject ConfigurationOf(string sceneName) =>
        content.Files.Find(AssetKind.Scene, sceneName) is { } scene && scene.ReadJson() is var json && !IsScreen(json)
            ? ConfigurationOf(scene, WorldOf(json))
            : [];

    static Floor? FloorOf(Asset scene) =>
        scene.ReadJson() is var json && json["storey"] is { } storey ? new(scene.Guid, WorldOf(json), storey.Number) : null;

    /// <summary>An own room opens in create mode, and its files lie where a reset spares them.</summary>
    static JsonObject ConfigurationOf(Asset room, IslandNames world)
    {
        bool isOwn = world == IslandNames.SceneCreator;
        var config = QX_JSONHelper.PlayScene(world, isOwn ? OwnRoomsFolder + room.Name : SceneIdOf(room.Guid), room.Package);
        if (isOwn) config["createMode"] = 1;
        return config;
    }
}
