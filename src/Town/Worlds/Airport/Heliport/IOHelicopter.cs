namespace Wuvi.Worlds.Airport.Heliport;

/// <summary>The helicopter of the hangar, which its button sends off. No finger moves it.</summary>
public sealed class IOHelicopter : IOTapTarget
{
    const string PartsKey = "children";

    readonly Links<IEntity> parts = new();

    /// <summary>What carries it through the air.</summary>
    public Airborne Flight => Node.GetOrAddComponent<Airborne>();

    public override bool SavesItsParts => true;

    public override void Init()
    {
        (id, isStatic) = (ID.HELICOPTER, true);
        foreach (var part in Node.EntityParts()) parts.Add(part);
    }

    /// <summary>A tap on it does what one on its button does.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        iSystem.Node.First<IOHangerButton>()?.OnTap(point, pointerId);
        return true;
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        node?[PartsKey] = new JsonArray([.. parts.Select(part => part.ToJSONSafely()).OfType<JsonNode>()]);
        return node;
    }

    /// <summary>Parts are found by name, for those that had nothing to say are not in the list.</summary>
    public override void FromJSON(JsonNode? node)
    {
        var saved = node.Items(PartsKey).ToList();
        foreach (var part in parts)
        {
            part.SetISystem(iSystem);
            if (saved.Find(item => item.Text("name") == part.Name) is { } item) Log.Guard(part, part => part.FromJSON(item));
        }
    }
}
