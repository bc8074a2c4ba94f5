using Wuvi.Services;

namespace Wuvi.Shell.Boards;

/// <summary>Collects things, and hands them all at once to another scene that is on the stage beside its own.</summary>
public sealed class IOSceneSwitch : IObject
{
    const int Scatter = 2;

    /// <summary>The scene that gets the things.</summary>
    public Link<InteractiveSystem> targetScene;

    /// <summary>The place in the other scene around which the things arrive.</summary>
    public Link<Node> spawnPoint;

    readonly Links<IObject> parcels = new();

    public override void Init() => isStatic = true;

    public void SendParcel(IObject parcel) => parcels.Add(parcel);

    /// <summary>While the other scene is not there, the parcels go on waiting.</summary>
    public void Switch()
    {
        if (targetScene.Value is not { } target || spawnPoint.Value is not { } door) return;
        new AnalyticsManager.Builder("Switch Scene").Add("Scene", target.Name).Send();
        foreach (var parcel in parcels.ToList())
        {
            parcels.Remove(parcel);
            parcel.SetParent(null);
            parcel.Node.SetParent(target.Node);
            var aside = new Vector2(Stage.Random.Next(-Scatter, 1), Stage.RandomBetween(-Scatter, Scatter));
            parcel.Node.Position = new(door.Position.AsVector2() + aside, 0);
            foreach (var entity in parcel.Node.GetAllBelow<IEntity>(includeInactive: true)) entity.SetISystem();
            parcel.OnReleased();
        }
    }
}
