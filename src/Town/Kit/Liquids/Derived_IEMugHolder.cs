namespace Wuvi.Kit.Liquids;

/// <summary>The place for a glass or an ice cream in machines that serve both.</summary>
public class Derived_IEMugHolder : IEMugHolder
{
    Link<IObject> found;

    /// <summary>What <see cref="IsOccupied"/> has found in it last.</summary>
    public IObject? iObj => found;

    public override bool Suits(IObject thing) => thing.id == ID.ICECREAM || base.Suits(thing);

    public override bool IsOccupied()
    {
        if (Held is { } thing) found = thing;
        return Held != null;
    }

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        JsonObject saved = new() { ["name"] = Name, ["pos"] = Json.Vector(Node.Position), ["rot"] = Json.Rotation(Node.Turn) };
        if (Held is { AsLoosePart: null } thing) saved["IOGlass"] = thing.ToJSONSafely();
        return saved;
    }

    public override void FromJSON(JsonNode? node)
    {
        if (node.Entry("IOGlass") is { } item) iSystem.RestoreHeld(item, PutBack);
    }
}
