namespace Wuvi.Worlds.Princess.Kitchen;

/// <summary>A plate to carry about with what lies on it. Dishes are served on plates.</summary>
public class IOPlate_Princess : IOSObject_Princess
{
    /// <summary>What the food lies on.</summary>
    [field: Own]
    public IEPlate_Princess surface => field ??= Node.GetBelow<IEPlate_Princess>(includeInactive: true)!;

    public override void Init()
    {
        base.Init();
        id = ID.PLATE;
        onReleaseFilter.AddInteractors(ID.PLATE_CONTAINER);
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        node?["surface"] = surface.ToJSONSafely();
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        surface.SetISystem(iSystem);
        surface.FromJSON(node.Entry("surface"));
    }
}
