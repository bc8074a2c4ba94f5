using Wuvi.Kit.Holders;

namespace Wuvi.Worlds.Mall.FirstFloor;

/// <summary>
/// A counter where a toy is wrapped. The child puts the toy down, chooses a paper with the arrows, which call "Increase" and "Decrese", and
/// the wrap button calls "SelectWrap".
/// </summary>
public sealed class GiftPacking_MF : IOTapTarget
{
    const int Puffs = 9;
    const float StepSeconds = 0.01f, ShrinkingPerStep = 0.05f, Smallest = 0.5f;

    /// <summary>A picture of each paper, of which one is on show.</summary>
    [Own] public List<Node> stickers = [];

    /// <summary>The parcel for each paper, in the order of <see cref="stickers"/>.</summary>
    public List<Template> giftBox = [];

    /// <summary>Where the foot of a toy stands, and where that of its parcel.</summary>
    [Own] public Node placePos = null!, tarPos = null!;

    /// <summary>Puffs while it wraps.</summary>
    [Own] public Particles? poofEffect;

    /// <summary>Heard while it wraps.</summary>
    [SoundKey] public string? PackingSound;

    Link<IObject> waiting;
    TimedTask? wrapping;

    /// <summary>The toy that waits to be wrapped. One that the child has taken away again does not.</summary>
    public IObject? toy => waiting.Value is { } thing && thing.Node.Parent == placePos ? thing : null;

    public bool empty => toy == null;

    /// <summary>The number of the chosen paper.</summary>
    public int counter { get; private set; }

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override bool IsAtRest => wrapping is not { IsRunning: true } && base.IsAtRest;

    public override void Init()
    {
        (id, isStatic) = (ID.GIFT, true);
        UpdateCounter();
    }

    public override bool Suits(IObject thing) => thing is Toy_MF;

    /// <summary>Only a child puts it down to be wrapped: one that comes out of a parcel on the counter stays where that was.</summary>
    public override bool Accepts(IObject thing) => empty && thing.HeldAt != null;

    public override bool IsReachedBy(IObject thing) => base.IsReachedBy(thing) && thing.IsAimedAt(this);

    protected override void Receive(IObject thing)
    {
        thing.SetParent(this, placePos);
        waiting = thing;
        thing.MoveTo(default, isLocal: true);
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child != waiting.Value) return;
        wrapping?.Stop();
        waiting.Value.LocalScaleLerped = Vector2.One;
        waiting = null;
    }

    public void Increase() => Choose(counter + 1);

    public void Decrese() => Choose(counter - 1);

    public void UpdateCounter()
    {
        counter = stickers.InRound(counter);
        stickers.ShowOnly(counter);
    }

    /// <summary>Wraps the toy that waits. Without one, the paper shakes its head.</summary>
    public void SelectWrap()
    {
        if (wrapping is { IsRunning: true }) return;
        if (empty) stickers[counter].SayNo();
        else wrapping = Run(Wraping());
    }

    [Saved("state")]
    int Chosen
    {
        get => counter;
        set => Choose(value);
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChild(toy);

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        if (node.Entry("child") is { } item) iSystem.RestoreHeld(item, PutBack);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (stickers.Count == 0 || stickers.Count != giftBox.Count)
            check.Mistake(nameof(giftBox), "it needs as many parcels as pictures of paper, and at least one");
        foreach (var box in giftBox)
            if (box.Get<Gift_MF>() == null) check.Mistake(nameof(giftBox), $"\"{box.Guid}\" has to be a Gift_MF");
    }

    void Choose(int paper)
    {
        counter = paper;
        UpdateCounter();
    }

    /// <summary>The toy shrinks before everybody's eyes, and is in the parcel when the smoke has gone.</summary>
    Steps Wraping()
    {
        poofEffect?.Burst(Puffs);
        iSystem.Audio.PlayOneShot(PackingSound);
        for (float size = 1; size > Smallest; size -= ShrinkingPerStep)
        {
            if (toy is not { } shrinking) yield break;
            shrinking.LocalScale = new(size);
            yield return Wait.Seconds(StepSeconds);
        }
        if (toy is not { } present) yield break;
        // Not marked as made: thrown into a bin, it comes back with the toy in it.
        var parcel = iSystem.Make(giftBox[counter].Get<Gift_MF>()!, tarPos.Position);
        waiting = null;
        parcel.Pack(present);
        tarPos.SetOut(parcel);
    }
}
