namespace Wuvi.Worlds.Princess.Kitchen;

/// <summary>A pot to carry about with its soup. Over a fire it steams.</summary>
public class IOCookingVessel_Princess : IOSimple
{
    /// <summary>The steam that rises from the pot over a fire.</summary>
    [Own] public Particles? steam;

    /// <summary>In which the soup is.</summary>
    [field: Own]
    public IECookingVessel_Princess inside => field ??= Node.GetBelow<IECookingVessel_Princess>(includeInactive: true)!;

    public override void Init()
    {
        base.Init();
        id = ID.COOKING_VESSEL;
        onReleaseFilter.AddInteractors(ID.TABLE_SHELF);
        steam?.playing = false;
    }

    /// <summary>What steam there is rises on when it ends.</summary>
    public void BurnerVessel(bool on) => steam?.playing = on;

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        node?["inside"] = inside.ToJSONSafely();
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        inside.SetISystem(iSystem);
        inside.FromJSON(node.Entry("inside"));
    }
}
