namespace Wuvi.Kit.Stacks;

/// <summary>A bag to carry about. What is in it is there only while it is open.</summary>
public class IOBag : IOSimpleTap, IShuts
{
    /// <summary>The part that holds the contents: a basket or a shelf.</summary>
    [Own] public IEntity bagSlot = null!;

    public override bool SavesItsParts => true;

    bool IShuts.IsShut => currentState != OpenState;

    protected virtual int OpenState => 1;

    public override void Init()
    {
        bagSlot.SetISystem(iSystem);
        bagSlot.Node.GetOrAddComponent<Compartment>().Door = new(this);
        base.Init();
    }

    /// <summary>A tap on something inside is that thing's.</summary>
    public override bool OnTap(Vector2 point, int pointerId) => !bagSlot.Node.HasThingAt(point) && base.OnTap(point, pointerId);

    protected override void ShowState()
    {
        base.ShowState();
        bagSlot.Node.Get<Compartment>()!.SetOpen(currentState == OpenState);
    }

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        node["children"] = bagSlot.ToJSONSafely().Entry("children")?.DeepClone() ?? new JsonArray();
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        bagSlot.FromJSON(node);
        base.FromJSON(node);
    }
}
