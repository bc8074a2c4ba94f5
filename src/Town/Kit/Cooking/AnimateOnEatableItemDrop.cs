using Wuvi.Kit.Shows;

namespace Wuvi.Kit.Cooking;

/// <summary>A feeding spot: it swallows a food, and shows what has been hidden until then.</summary>
public sealed class AnimateOnEatableItemDrop : IEGroundSurface
{
    const float SlotDelay = 0.01f;

    /// <summary>What shows itself after the first food.</summary>
    [Own] public List<Node> slot = [];

    /// <summary>Who eats.</summary>
    [Own] public IOOnTapPlayAnimation tapanimplay = null!;

    bool isFed;

    /// <summary>Nothing stays on it.</summary>
    public override bool IsHolder => false;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        id = ID.EATABLE;
        onReleaseFilter.AddInteractors(ID.EATABLE);
        this.Invoke(() => HandleSlotObj(isFed), SlotDelay);
    }

    public override bool OnHandleInteractee(IObject interactee)
    {
        if (interactee.id != ID.EATABLE || iSystem.IsRestoring) return false;
        (interactee as IOSimple)?.DumpGoal = MainCollider.Bounds.Centre;
        iSystem.Trash.Dump(interactee);
        isFed = true;
        HandleSlotObj(true);
        Ontap();
        return true;
    }

    public bool HandleSlotObj(bool state)
    {
        slot.ShowToChild(state);
        return slot.Count > 0;
    }

    public void Ontap() => tapanimplay.PlayAnimation();

    public void SlotDisable(bool val)
    {
        Log.Info($"{val}");
        SlotInit(val);
    }

    public void SlotInit(bool state) => this.Invoke(() => HandleSlotObj(state), SlotDelay);

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        if (isFed) node["fed"] = true;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        isFed = node.Flag("fed");
        HandleSlotObj(isFed);
    }
}
