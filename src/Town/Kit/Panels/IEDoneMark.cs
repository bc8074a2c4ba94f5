namespace Wuvi.Kit.Panels;

/// <summary>On a hidden layer: the trace that a solved puzzle or a won game leaves in the room. Once shown, it is found so again.</summary>
public sealed class IEDoneMark : IEntity
{
    const string DoneKey = "done";

    public override void Init() => MainCollider.Enabled = false;

    public void MarkDone() => Node.Visible = true;

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = node.WithName(this);
        node[DoneKey] = Node.Visible;
        return node;
    }

    public override void FromJSON(JsonNode? node) => Node.Visible = node.Flag(DoneKey);
}
