namespace Wuvi.Shell.Travel;

/// <summary>The builder's link to the scene on screen.</summary>
public sealed class SceneDelegate
{
    Link<InteractiveSystem> iSystem;

    public InteractiveSystem? InteractiveSystem
    {
        get => iSystem;
        set => iSystem = value;
    }

    public GameSystemHandler? gameSystem => InteractiveSystem is { IsPlayMode: true } system ? system.gameplay : null;

    public CreatorSystemHandler? creatorSystem => InteractiveSystem is { IsCreateMode: true } system ? system.creator : null;

    /// <summary>A task of its own, so that whoever waits for it goes on even when it fails.</summary>
    public TimedTask? OnSceneLoaded(JsonNode configData) => InteractiveSystem?.Run(InteractiveSystem.OnSceneLoaded(configData));

    public TimedTask? OnSceneUnload() => InteractiveSystem?.Run(InteractiveSystem.OnSceneUnload());
}
