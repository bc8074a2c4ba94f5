using Wuvi.Shell.Travel;

namespace Wuvi.Tests;

/// <summary>For tests that make up a world under one of the forty names, which somebody may build for real.</summary>
static class LaterWorlds
{
    public const string SceneOnNoBoard = """{ "width": 2048, "backdrop": "apartment/kitchen" }""";

    /// <summary>Files that take all worlds but the apartment and the own rooms off the boards, the drawer and the gifts.</summary>
    public static IEnumerable<(string Path, string Text)> Hidden =>
    [
        .. Playtime.SharedContent.Files.All(AssetKind.Scene).Where(scene => GameSceneDataScriptable.WorldOf(scene.ReadJson())
            is not (IslandNames.None or IslandNames.Apartment or IslandNames.SceneCreator)).Select(scene => (scene.Path, SceneOnNoBoard)),
        .. Playtime.SharedContent.Files.InEveryPackage(AssetKind.Template, "people").Where(list => list.Package != "apartment")
            .Select(list => (list.Path, "{}")),
        .. Playtime.SharedContent.Files.InEveryPackage(AssetKind.Template, "rewards").Where(list => list.Package != "gifts")
            .Select(list => (list.Path, "{}")),
    ];

    public static ContentLibrary LeftOut(params (string Path, string Text)[] files) => Fixtures.Content([.. Hidden, .. files]);
}
