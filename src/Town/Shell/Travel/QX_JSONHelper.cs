/*
 * Builds and reads the JSON configuration that travels with a scene change. PlayScene and
 * SceneBoard fill a new object through the setters, and GameManager_2 and SceneBuilder later read
 * it back through the getters. Worlds and scene types are stored as enum member names, so renaming
 * a member changes the stored text too.
 */
namespace Wuvi.Shell.Travel;

/// <summary>The keys of the configuration that goes with every change of scene.</summary>
public static class QX_JSONHelper
{
    public const string sceneId = "sceneId", worldName = "worldName", bundleName = "bundleName", nextSceneType = "nextSceneType";

    /// <summary>The configuration of a scene to play in.</summary>
    public static JsonObject PlayScene(IslandNames world, string id, string bundle)
    {
        var config = new JsonObject { ["playMode"] = true };
        config.SetSceneIDName(id);
        config.SetWorldName(world);
        config.SetBundleName(bundle);
        config.SetNextSceneType(SceneType.GAME_SCENE);
        // SceneBuilder reads this flag after the load and then leaves the snow untouched.
        if (world == IslandNames.CharacterCreator) config[nameof(IslandNames.CharacterCreator)] = true;
        return config;
    }

    /// <summary>The configuration of a world's own board.</summary>
    public static JsonObject SceneBoard(IslandNames world, string bundle)
    {
        // No scene id is set, so opening a board keeps currentSceneData on the last room and
        // SceneBuilder awaits no room files.
        var config = new JsonObject();
        config.SetNextSceneType(SceneType.SCENE_SELECTION);
        config.SetWorldName(world);
        config.SetBundleName(bundle);
        return config;
    }

    /// <summary>
    /// Stored "Farm" gives Farm; text that cannot be parsed gives None, for which StartAt puts no
    /// board into the history.
    /// </summary>
    public static IslandNames GetWorldName(this JsonNode? config) =>
        Enum.TryParse(config.Text(worldName), out IslandNames world) ? world : IslandNames.None;

    public static void SetWorldName(this JsonNode config, IslandNames world) => config.SetLast(worldName, world.ToString());

    public static string? GetBundleName(this JsonNode? config) => config.Text(bundleName);

    public static void SetBundleName(this JsonNode config, string name) => config.SetLast(bundleName, name);

    public static string? GetSceneIDName(this JsonNode? config) => config.Text(sceneId);

    public static void SetSceneIDName(this JsonNode config, string id) => config.SetLast(sceneId, id);

    /// <summary>
    /// The match is case-sensitive; other text gives NONE, which SceneBuilder handles as not being
    /// play.
    /// </summary>
    public static SceneType GetNextSceneType(this JsonNode? config) => config.Text(nextSceneType) switch
    {
        nameof(SceneType.GAME_SCENE) => SceneType.GAME_SCENE,
        nameof(SceneType.SCENE_SELECTION) => SceneType.SCENE_SELECTION,
        _ => SceneType.NONE,
    };

    public static void SetNextSceneType(this JsonNode config, SceneType type) => config.SetLast(nextSceneType, type.ToString());
}
