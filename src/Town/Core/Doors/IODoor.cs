namespace Wuvi.Core.Doors;

/// <summary>A door with two looks, shut and open, and a touch area for each. It saves the shelves that are built into it.</summary>
public class IODoor : IOSimpleTap
{
    /// <summary>The middle of the touch area while it is open.</summary>
    [Place] public Vector2 OpenColliderOffset;

    /// <summary>The size of the touch area while it is open.</summary>
    [Size] public Vector2 openSize;

    readonly Links<IEntity> parts = new();

    public Node? Close => States.ElementAtOrDefault(0);

    public Node? Open => States.ElementAtOrDefault(1);

    public override bool SavesItsParts => true;

    public override void Init()
    {
        if (isStatic) onReleaseFilter.AddInteractors(ID.SIMPLE);
        else onReleaseFilter.AddInteractors(ID.GROUND, ID.BOUNDARIES, ID.WALL, ID.GROUNDSURFACE, ID.CHARACTER_HAND, ID.BASKET, ID.GAP);
        if (States.Count != 2) Log.Error("Incorrect States");
        InitStates();
        foreach (var part in Node.EntityParts())
        {
            parts.Add(part);
            part.SetISystem(iSystem);
        }
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (parts.Any(part => part.Node.HasThingAt(point)) || !base.OnTap(point, pointerId)) return false;
        Squash();
        return true;
    }

    public override bool SeemsToTake(IObject thing) => currentState == 0 && parts.Count > 0 && thing.IsHeldAgainst(this);

    protected override void ShowState()
    {
        base.ShowState();
        MoveTouchArea(currentState == 1 ? Shape.Box(OpenColliderOffset, openSize) : null);
    }

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        node["children"] = new JsonArray([.. parts.Select(part => part.ToJSON()).OfType<JsonNode>()]);
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        foreach (var item in node.Items("children")) parts.FirstOrDefault(part => part.Name == item.Text("name"))?.FromJSON(item);
    }
}
