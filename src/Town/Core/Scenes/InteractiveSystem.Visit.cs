using Wuvi.Services;
using Wuvi.Shell.Travel;

namespace Wuvi.Core.Scenes;

// One visit: the scene builder runs the load when the scene has been made, and the unload before it is destroyed.
public partial class InteractiveSystem
{
    JsonNode _configData = new JsonObject();
    DateTime gameStartTime;

    /// <summary>Names the scene's file; without one nothing is restored or saved.</summary>
    public string? sceneId { get; private set; }

    /// <summary>What the scene was made from; set by whoever makes it.</summary>
    public SceneLayout? Layout { get; set; }

    public virtual Steps OnSceneLoaded(JsonNode configData)
    {
        Log.Info("Scene Loaded ");
        _configData = configData;
        bool isScreen = Layout is { IsScreen: true };
        sceneId = isScreen ? null : configData.GetSceneIDName()?.Trim();
        if (configData.AsObject().ContainsKey("export")) Node.Find("Scene")?.SetActive(true);
        gameplay.iSystem = creator.iSystem = this;
        if (configData.Flag("createMode")) ISystemHandler = creator;
        else if (isScreen || configData.Flag("playMode")) ISystemHandler = gameplay;

        var sceneFile = ReadSceneFile(sceneId);
        scrollingListner.InitializeCameraPosition(configData, sceneFile);
        Adopt(Node);
        StartIObjects(iObjects.ToList());
        if (sceneId != null) yield return Wait.For(LoadAll(configData, sceneFile));
        if (ISystemHandler != null) yield return Wait.For(ISystemHandler.OnEnter(null));

        bubbleSpawner = FindFixed(nameof(bubbleSpawner))?.Node.GetBelow<Particles>();
        gameStartTime = Town.Current.Now;
    }

    public virtual Steps OnSceneUnload()
    {
        Log.Info("Scene OnSceneUnload");
        scrollingListner.SaveCameraPosition(_configData);
        if (CanBeSaved)
        {
            var data = ExportJSON();
            yield return Wait.For(gameplay.OnSceneUnload(data));
            SaveAll(data);
        }
        isWhole = false;
        new AnalyticsManager.Builder("Scene_Closed")
            .Add("scene_id", $"{_configData.GetWorldName()}_{_configData.GetSceneIDName()}")
            .Add("Time_Played_in_mins", (Town.Current.Now - gameStartTime).TotalMinutes).Send();
    }

    /// <summary>Lets everything come to rest on what is under it, the farthest first.</summary>
    static void StartIObjects(IEnumerable<IObject> things)
    {
        foreach (var thing in things.Order()) Log.Guard(thing, static thing => thing.OnReleased());
    }
}
