namespace Wuvi.Kit.Puzzles;

/// <summary>The place of the shard whose name is part of its own. To others it says no.</summary>
public sealed class PotteryVaseSlot : IOTapTarget
{
    /// <summary>Heard when the shard goes in.</summary>
    [SoundKey] public string placementSound = "jigsaw piece drop";

    bool isFilled;

    /// <summary>The vase that it is part of.</summary>
    public Link<PotteryVase> pottery { get; set; }

    public override void Init() => (id, isStatic) = (ID.POT_SLOT, true);

    public override bool Suits(IObject thing) => thing is MudPot && Name.Contains(thing.Name);

    /// <summary>It says no to any shard that it cannot take, also when it is full.</summary>
    public override bool SeemsToTake(IObject thing) => thing is MudPot;

    public override void ShowRefusal() => (pottery.Value?.mainPot.Node ?? Node).SayNo();

    public override bool Accepts(IObject thing) => !isFilled;

    protected override void Receive(IObject thing)
    {
        var shard = (MudPot)thing;
        isFilled = true;
        shard.SetParent(this);
        shard.GlideOnto(new(0, 0, -Units.LayerDepth / 2), atOnce: false);
        shard.Place();
        PlaySound(placementSound);
        pottery.Value?.Increment();
    }
}
