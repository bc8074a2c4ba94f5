using Wuvi.Shell.Travel;

namespace Wuvi.Core.Scenes;

/// <summary>A mode in which a scene runs. It loads and saves its own share of the scene, and has the last word on the camera.</summary>
public abstract class ISystemHandler
{
    public InteractiveSystem iSystem { get; set; } = null!;

    protected static Steps Done => Enumerable.Empty<Wait>().GetEnumerator();

    public virtual Steps OnSceneLoaded(JsonNode configData, JsonNode sceneData) => Done;

    public virtual Steps OnSceneUnload(JsonNode data) => Done;

    public virtual Steps OnEnter(ISystemHandler? previous) => Done;

    public virtual Steps OnExit(ISystemHandler? next) => Done;

    /// <summary>Leaves this mode, enters the next and tells every entity of the room.</summary>
    public Steps SwitchTo(ISystemHandler next)
    {
        yield return Wait.For(OnExit(next));
        // Furniture that became fixed in the middle of a fall would never be released again.
        yield return Wait.Until(() => iSystem.Objects.OfType<IOWrapper>().All(piece => piece.IsAtRest), SceneBuilder.SettleSeconds);
        yield return Wait.For(next.OnEnter(this));
        foreach (var entity in iSystem.Node.GetAllBelow<IEntity>(includeInactive: true))
            if (entity.GetISystem() != null && !entity.Node.IsWithin(iSystem.Camera.Node)) next.InitIEntity(entity);
    }

    public abstract Vector3 UpdateCamera(Vector3 position);

    public abstract void InitIEntity(IEntity entity);
}
