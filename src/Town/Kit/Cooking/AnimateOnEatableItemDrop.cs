using Wuvi.Kit.Shows;

namespace Wuvi.Kit.Cooking;

/// <summary>A feeding spot: it swallows the food that a child gives it, and shows what has been hidden until then.</summary>
public sealed class AnimateOnEatableItemDrop : IEGroundSurface
{
    const float SlotDelay = 0.01f;

    /// <summary>What shows itself after the first food.</summary>
    [Own] public List<Node> slot = [];

    /// <summary>The prop that eats, and plays its clip for that.</summary>
    [Own] public IOOnTapPlayAnimation tapanimplay = null!;

    TimedTask? hiding;

    /// <summary>Nothing stays on it.</summary>
    public override bool IsHolder => false;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        id = ID.EATABLE;
        onReleaseFilter.AddInteractors(ID.EATABLE);
        SlotInit(false);
    }

    public override bool Suits(IObject thing) => thing.id == ID.EATABLE;

    public override bool Accepts(IObject thing) => thing.HeldAt != null;

    /// <summary>It takes food from below, too.</summary>
    public override float LowestFootOf(IObject thing) => float.NegativeInfinity;

    protected override void Receive(IObject thing)
    {
        (thing as IOSimple)?.DumpGoal = MainCollider.Bounds.Centre;
        iSystem.Trash.Dump(thing);
        HandleSlotObj(true);
        Ontap();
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

    public void SlotInit(bool state)
    {
        hiding?.Stop();
        hiding = this.After(Wait.Seconds(SlotDelay), () => HandleSlotObj(state));
    }

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        node["shown"] = new JsonArray([.. slot.FindAll(part => part.ActiveSelf).Select(part => JsonValue.Create(part.Name))]);
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        if (node.Entry("shown") is not JsonArray names) return;
        hiding?.Stop();
        foreach (var part in slot) part.Show(names.Any(name => $"{name}" == part.Name));
    }
}
