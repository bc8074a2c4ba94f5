using Wuvi.Characters;

namespace Wuvi.Kit.Sewing;

/// <summary>What a mannequin wears at one time.</summary>
[Settings]
public sealed class WearableSet
{
    /// <summary>An outfit, shoes, a hat: each goes into the slot for its kind.</summary>
    public List<Template> wears = [];
}

/// <summary>A shop-window doll that changes its clothes when its button is pressed. What a child has put on it, it gives back then.</summary>
public class IOMannequin : CharacterBehaviour
{
    /// <summary>Its own clothes.</summary>
    public List<WearableSet> WearableSets = [];

    /// <summary>It belongs to its room, and is nobody whom the drawer knows.</summary>
    public override bool IsSavedByPalette => false;

    public override bool SavesItsParts => true;

    public override void Init()
    {
        base.Init();
        isStatic = true;
    }

    /// <summary>It is a doll: it wobbles.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash();
        return true;
    }

    /// <summary>For its button.</summary>
    public void switchClothSet()
    {
        var own = WearableSets.SelectMany(set => set.wears).Select(template => template.Guid).ToHashSet();
        foreach (var item in Node.GetAllBelow<IOSimple>(includeInactive: true))
            if (wearablesData.SlotHolding(item) != null && !own.Contains(item.PrefabGuid)) Shed(item);

        var bare = wearablesData.ToJSON();
        foreach (var (_, slot) in bare) slot!["guid"] = "none";
        wearablesData.FromJSON(bare);
        wearablesData.Wearing(WearableSets.GetRandomElement().wears).UpdateHandlers();
        Squash(-2);
    }

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        var saved = base.ToJSON(node);
        saved["name"] = Name;
        return saved;
    }

    /// <summary>Its room is read when it stands there already, dressed.</summary>
    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        if (parts.Count == 0) return;
        wearablesData.UpdateHandlers();
        RestoreParts();
    }
}
