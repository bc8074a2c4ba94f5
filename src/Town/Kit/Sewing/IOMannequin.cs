using Wuvi.Characters;

namespace Wuvi.Kit.Sewing;

/// <summary>What a mannequin wears at one time.</summary>
[Settings]
public sealed class WearableSet
{
    /// <summary>An outfit, shoes, a hat: each goes into the slot for its kind.</summary>
    public List<Template> wears = [];
}

/// <summary>
/// A shop-window doll that changes its clothes when its button is pressed. What a child has put on it, it gives back then.
/// </summary>
public class IOMannequin : CharacterBehaviour
{
    /// <summary>The sets of clothes that belong to the mannequin.</summary>
    public List<WearableSet> WearableSets = [];

    /// <summary>It belongs to its room, and is nobody whom the drawer knows.</summary>
    public override bool IsSavedByPalette => false;

    public override bool SavesItsParts => true;

    List<IOSimple> Clothes => Node.GetAllBelow<IOSimple>(includeInactive: true).FindAll(item => wearablesData.SlotHolding(item) != null);

    public override void Init()
    {
        base.Init();
        isStatic = true;
    }

    /// <summary>It is a doll: it wobbles.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash();
        PlaySound("soft impact");
        return true;
    }

    /// <summary>For its button.</summary>
    public void switchClothSet()
    {
        var own = WearableSets.SelectMany(set => set.wears).Select(template => template.Guid).ToHashSet();
        foreach (var item in Clothes.Where(item => !own.Contains(item.PrefabGuid))) Shed(item);

        var bare = wearablesData.ToJSON();
        foreach (var (_, slot) in bare) slot!["guid"] = "none";
        wearablesData.FromJSON(bare);
        wearablesData.Wearing(WearableSets.GetRandomElement().wears).UpdateHandlers();
        foreach (var item in Clothes) iSystem.Ledger.Made(item);
        Squash(-2);
    }

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        var saved = base.ToJSON(node);
        saved["name"] = Name;
        foreach (var item in Clothes) iSystem.NoteWritten(item);
        return saved;
    }

    /// <summary>Its room is read when it stands there already, dressed.</summary>
    public override void FromJSON(JsonNode? node)
    {
        wearablesData.FromJSON(node.Entry("wearables"));
        wearablesData.UpdateHandlers();
        skinData.FromJSON(node.Entry("skin"));
        foreach (var part in parts) Log.Guard(part, part => part.FromJSON(node.Entry("parts").Entry(part.Name)));
    }
}
