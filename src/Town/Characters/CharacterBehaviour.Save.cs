using Wuvi.Characters.Wearables.Clinic;

namespace Wuvi.Characters;

// What it is and wears goes with it everywhere; where it is and what it does there belongs to one scene.
public partial class CharacterBehaviour
{
    /// <summary>What was read, until the things in it are made.</summary>
    JsonNode? savedForm;

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node ??= new JsonObject();
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(Node.Turn));
        node["name"] = $"{Category}/{Name}";
        node["path"] = path;
        node["guid"] = prefabGuid;
        node["pos"] = FormattableString.Invariant($"({Position.X:F4}, {Position.Y:F4}, {Position.Z:F4})");
        node["rot"] = FormattableString.Invariant($"({turn.X:F4}, {turn.Y:F4}, {turn.Z:F4}, {turn.W:F4})");
        // One who never came out of the buffer still has what was read.
        node["parts"] = savedForm.Entry("parts")?.DeepClone()
            ?? new JsonObject(parts.Select(part => KeyValuePair.Create(part.Name, part.ToJSON())).Where(entry => entry.Value != null));
        node["wearables"] = wearablesData.ToJSON();
        node["skin"] = skinData.ToJSON();
        return node;
    }

    /// <summary>Read before <see cref="Init"/>, which makes the things that it names.</summary>
    public override void FromJSON(JsonNode? node)
    {
        savedForm = node;
        wearablesData.FromJSON(node.Entry("wearables"));
        skinData.FromJSON(node.Entry("skin"));
    }

    public override JsonObject GetSceneStateData()
    {
        var entry = base.GetSceneStateData();
        entry["CharacterState"] = State.ToJSON();
        return entry;
    }

    /// <summary>
    /// What she did leads her back to her seat or bed. Only where that finds none does the holder count that every person is saved with.
    /// </summary>
    public override void ResumeInScene(JsonNode? node)
    {
        State.FromJSON(node.Entry("CharacterState"));
        if (Parent == null) base.ResumeInScene(node);
    }

    /// <summary>What it holds stays in the scene.</summary>
    public override void PlaceInsidePalette()
    {
        foreach (var hand in Hands) hand.RemoveItemFromHand();
        base.PlaceInsidePalette();
    }

    /// <summary>A band or mask that it has only borrowed must not go with it.</summary>
    public override void UnloadObject()
    {
        foreach (var borrowed in Node.GetAllBelow<ITethered>(includeInactive: true)) borrowed.Tether?.SendHome();
        ReturnBorrowed();
        base.UnloadObject();
    }

    void RestoreParts()
    {
        foreach (var part in parts) Log.Guard(part, part => part.FromJSON(savedForm.Entry("parts").Entry(part.Name)));
        iSystem.RescueOrphans([.. savedForm.Below().Where(entry => entry != savedForm.Entry("wearables"))], new());
        savedForm = null;
    }
}
